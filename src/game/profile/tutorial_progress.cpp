#include "game/profile/tutorial_progress.h"

#include <algorithm>

namespace game {

int TutorialProgress::GetTutorialStepId(int roomIndex) {
    const TutorialRoomModel* room = FindRecord(Profile().tutorials.rooms, &TutorialRoomModel::roomIndex, roomIndex);
    return room ? room->tutorialStepId : -1;
}

void TutorialProgress::SetTutorialStepId(int id, int roomIndex) {
    EnsureRecord(Profile().tutorials.rooms, &TutorialRoomModel::roomIndex, roomIndex).tutorialStepId = id;
    SaveProfile();
}

std::vector<int>& TutorialProgress::GetRewardedLevels() { return Profile().tutorials.rewardedLevels; }

void TutorialProgress::AddRewardedLevel(int levelIndex) {
    if (std::ranges::count(GetRewardedLevels(), levelIndex) > 0) return;
    GetRewardedLevels().push_back(levelIndex);
    SaveProfile();
}

void TutorialProgress::RemoveRewardedLevel(int levelIndex) {
    if (std::erase(GetRewardedLevels(), levelIndex) > 0) SaveProfile();
}

}  // namespace game
