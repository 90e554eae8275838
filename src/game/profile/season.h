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

void LeaveEventRoom();  // to the player's furthest room of the house, and to where the story was before
void ForgetEvent();     // its story begins anew; that it was started, and what was bought, stays
void AddPaidRun();      // the season begins anew at once, or when its present run is finished and the player is home

}  // namespace game::UserData
