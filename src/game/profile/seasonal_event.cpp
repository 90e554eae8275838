/*
 * Keeps the passed steps in the profile as one list for each room, and saves after adding a step
 * or clearing them all.
 */
#include "game/profile/seasonal_event.h"

#include <algorithm>

namespace game {
namespace {

// Adds an empty list for a room that has none, but doesn't save; AddEventPassedStep() does so
// after its change.
std::vector<int>& CurrentSteps() { return Profile().UserEvents.passedSteps.Ensure(Profile().rooms.currentRoomIndex); }

}  // namespace

void SeasonalEvent::AddEventPassedStep(int stepId) {
    CurrentSteps().push_back(stepId);
    SaveProfile();
}

bool SeasonalEvent::IsEventStepPassed(int id) { return std::ranges::count(CurrentSteps(), id) > 0; }

int SeasonalEvent::GetLastEventPassedStep() {
    const std::vector<int>* steps = Profile().UserEvents.passedSteps.Find(Profile().rooms.currentRoomIndex);
    return steps && !steps->empty() ? steps->back() : -1;
}

void SeasonalEvent::ClearPassedSteps() {
    Profile().UserEvents.passedSteps.clear();
    SaveProfile();
}

}  // namespace game
