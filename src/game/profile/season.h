#pragma once

#include "game/profile/saved_value.h"

// How far the player is in the season and its own room.
namespace game::UserData {

inline constexpr SavedValue<&UserEvents::lastMessageId> LastMessageIdBeforeEvent{};
inline constexpr SavedValue<&UserEvents::eventMessageId> LastEventMessageId{};
inline constexpr SavedValue<&UserEvents::isHeloweenStarted> IsHeloweenStarted{};
inline constexpr SavedValue<&UserEvents::isHeloweenFinished> IsHeloweenFinished{};
inline constexpr SavedValue<&UserEvents::isNeedToShowIterationButtons> IsNeedToShowIterationEventButtons{};

// Steps are kept for each room; these speak of the current one.
void AddEventPassedStep(int stepId);
bool IsEventStepPassed(int id);
int GetLastEventPassedStep();  // -1 when there is none
void ClearPassedSteps();       // of every room

void LeaveEventRoom();  // back to the player's own room, and to where its story was
void ForgetEvent();     // its story begins anew; that it was started, and what was bought, stays
void AddPaidRun();      // begins anew at once, or when the player comes home from the present run's end

}  // namespace game::UserData
