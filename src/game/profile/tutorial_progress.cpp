/*
 * Stores the tutorial step of each room and the list of levels with a reward to show. Asking for a
 * step makes no record; setting one does.
 */
#include "game/profile/tutorial_progress.h"

#include <algorithm>

#include "game/profile/room_progress.h"

namespace game {
namespace {

bool IsRewarded(int levelIndex) { return std::ranges::count(Profile().tutorials.rewardedLevels, levelIndex) > 0; }

}  // namespace

int UserData::GetTutorialStepId(int roomIndex) {
    const TutorialRoomModel* room = FindRecord(Profile().tutorials.rooms, &TutorialRoomModel::roomIndex, roomIndex);
    return room ? room->tutorialStepId : -1;
}

void UserData::SetTutorialStepId(int id, int roomIndex) {
    EnsureRecord(ChangeProfile().tutorials.rooms, &TutorialRoomModel::roomIndex, roomIndex).tutorialStepId = id;
}

// Holds only while exactly 4 objects are chosen in room 0, so it ends with the next new one.
bool UserData::IsDeliveryTutorialTime() {
    constexpr int Choices = 4;
    return CurrentRoomIndex() == 0 && GetIterationCountForRoom(0) == Choices;
}

const std::vector<int>& UserData::GetRewardedLevels() { return Profile().tutorials.rewardedLevels; }

void UserData::AddRewardedLevel(int levelIndex) {
    // Keeps each level in the list once, and saves nothing when it is there already.
    if (!IsRewarded(levelIndex)) ChangeProfile().tutorials.rewardedLevels.push_back(levelIndex);
}

void UserData::RemoveRewardedLevel(int levelIndex) {
    if (IsRewarded(levelIndex)) std::erase(ChangeProfile().tutorials.rewardedLevels, levelIndex);
}

}  // namespace game
