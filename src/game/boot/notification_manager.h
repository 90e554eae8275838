#pragma once

#include <chrono>
#include <cstdint>

namespace game {

// Reminds players who have put the game away. Each time they do, the plan is made anew.
class NotificationManager {
public:
    static void Init();  // makes the phone's channels
    static void SetupNotifications();

    static std::int64_t TimeToAllLivesRestore();  // in seconds; 0 when all are there

private:
    static void SingleInLocalTimeShift(std::chrono::seconds shift, const char* titleKey, const char* bodyKey);

    static inline int nextNotificationId = 0;  // for the life of the process
};

}  // namespace game
