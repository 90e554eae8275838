#include "game/profile/tutorial_progress.h"

#include <algorithm>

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

const std::vector<int>& UserData::GetRewardedLevels() { return Profile().tutorials.rewardedLevels; }

void UserData::AddRewardedLevel(int levelIndex) {
    if (!IsRewarded(levelIndex)) ChangeProfile().tutorials.rewardedLevels.push_back(levelIndex);
}

void UserData::RemoveRewardedLevel(int levelIndex) {
    if (IsRewarded(levelIndex)) std::erase(ChangeProfile().tutorials.rewardedLevels, levelIndex);
}

}  // namespace game
