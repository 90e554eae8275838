/*
 * Tracks the season: the steps passed in each room, the way home and the bought runs. Buying only
 * raises a count; BeginPaidRun() uses one up through ForgetEvent() once the present run is
 * finished and the player is in the house. As either condition may be met last, both buying and
 * leaving the room call it.
 */
#include "game/profile/season.h"

#include <algorithm>
#include <optional>

#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/user_data.h"
#include "game/records/balance.h"

namespace game {
namespace {

constexpr SavedValue<&UserEvents::paidRuns> PaidRuns{};

void BeginPaidRun() {
    const int runs = PaidRuns().value_or(0);
    if (runs <= 0 || !UserData::IsHeloweenFinished() || UserData::CurrentRoomIndex() < 0) return;
    // 2 runs become 1, and the last one leaves no value instead of 0.
    PaidRuns = runs > 1 ? std::optional(runs - 1) : std::nullopt;
    UserData::ForgetEvent();
}

}  // namespace

void UserData::AddEventPassedStep(int stepId) {
    ChangeProfile().UserEvents.passedSteps.Ensure(Profile().rooms.currentRoomIndex).push_back(stepId);
}

bool UserData::IsEventStepPassed(int id) {
    // Ensure() may add an empty list for the room, which needs no save of its own.
    return std::ranges::count(
               ChangeProfileWithoutSaving().UserEvents.passedSteps.Ensure(Profile().rooms.currentRoomIndex), id) > 0;
}

int UserData::GetLastEventPassedStep() {
    const std::vector<int>* steps = Profile().UserEvents.passedSteps.Find(Profile().rooms.currentRoomIndex);
    return steps && !steps->empty() ? steps->back() : -1;
}

void UserData::ClearPassedSteps() { ChangeProfile().UserEvents.passedSteps.clear(); }

void UserData::LeaveEventRoom() {
    const SavePause together;
    LastMessageId = LastMessageIdBeforeEvent();
    // Has to precede BeginPaidRun(), which does nothing while the current index is negative. If
    // only the season's room has a record, the last index is -2 and is raised to 0.
    SetRoomIndex(std::max(GetLastRoomIndex(), 0));
    BeginPaidRun();
}

void UserData::AddPaidRun() {
    const SavePause together;
    PaidRuns = AddToBalance(std::max(PaidRuns().value_or(0), 0), 1);
    BeginPaidRun();
}

void UserData::ForgetEvent() {
    constexpr int EventRoom = -2, Anna = 22, Kristian = 23;
    const SavePause together;
    LastEventMessageId = -1;
    // Until this is set again, BeginPaidRun() uses up no further run.
    IsHeloweenFinished = false;
    RemoveAllDataFromRoom(EventRoom);
    RemoveAllDataForDialog(Anna);
    RemoveAllDataForDialog(Kristian);
    RemoveAllAnswersByMessageIds();
    ClearPassedSteps();
}

}  // namespace game
