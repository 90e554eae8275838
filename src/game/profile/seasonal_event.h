#pragma once

#include "game/profile/saved_value.h"

namespace game {

// How far the player is in the seasonal event and its own room.
class SeasonalEvent {
    template <auto member>
    using Event = SavedValue<&UserProgressModel::UserEvents, member>;

public:
    static constexpr Event<&UserEvents::lastMessageId> LastMessageIdBeforeEvent{};
    static constexpr Event<&UserEvents::eventMessageId> LastEventMessageId{};
    static constexpr Event<&UserEvents::isHeloweenStarted> IsHeloweenStarted{};
    static constexpr Event<&UserEvents::isHeloweenFinished> IsHeloweenFinished{};
    static constexpr Event<&UserEvents::isNeedToShowIterationButtons> IsNeedToShowIterationEventButtons{};

    // Steps are kept for each room; these speak of the current one.
    static void AddEventPassedStep(int stepId);
    static bool IsEventStepPassed(int id);
    static int GetLastEventPassedStep();  // -1 when there is none
    static void ClearPassedSteps();       // of every room
};

}  // namespace game
