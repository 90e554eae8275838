#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "platform/event.h"

namespace meta {

// Reminds players who have put the game away. Each time they do, the plan is made anew.
class NotificationManager {
public:
    NotificationManager();

    static void Init();  // makes the phone's channels
    static void SetupNotifications();

    // A reminder that comes once.
    struct NotificationParams {
        std::chrono::seconds timeShift;  // from now
        std::string localizationKeyTitle;
        std::string localizationKeyBody;
    };
    static void SingleInLocalTimeShift(const NotificationParams& reminder);
    static void PeriodicalInLocalTime(std::chrono::seconds timeOfDay, const char* titleKey, const char* bodyKey,
                                      int repeatCount);  // once a day, from the next such time on

    static std::int64_t TimeToAllLivesRestore();  // in seconds; 0 when all are there

    static inline bool UseCheats = false;  // a developer tries reminders, which the plan would take away

private:
    platform::Subscription onPaused;
};

}  // namespace meta
