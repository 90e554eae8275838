#pragma once

#include <optional>

#include "game/boot/timers_manager.h"
#include "platform/named_enum.h"

namespace game {

// Where the player can be: in a room, in a level, in a chat or talk of the story.
NAMED_ENUM(TrackTimeStateType, Meta = 0, Match3 = 1, Dialogs = 2);

// Measures how long the player stays in one place, and tells it to analytics when the player leaves. When the game was
// in the background meanwhile, only the time since it came back counts.
class TrackTimeManager {
public:
    explicit TrackTimeManager(TimersManager& tick);
    TrackTimeManager(const TrackTimeManager&) = delete;
    TrackTimeManager& operator=(const TrackTimeManager&) = delete;
    ~TrackTimeManager();

    static TrackTimeManager* Instance() { return current; }  // the one made last

    void ChangeState(TrackTimeStateType type);
    void SetActiveState(bool isCounting) { isActive = isCounting; }
    void ResetTimer() { timer = 0; }
    void SendCurrentState();  // as if the player had left and come back

private:
    static inline TrackTimeManager* current = nullptr;
    std::optional<TrackTimeStateType> state;
    double timer = 0;
    bool isActive = true;
    platform::Subscription onTick;
};

}  // namespace game
