#pragma once

#include <vector>

#include "game/profile/saved_value.h"

// Which step each room's script is at, and what was shown once.
namespace game::UserData {

int GetTutorialStepId(int roomIndex);  // -1 when none is stored
void SetTutorialStepId(int id, int roomIndex);

bool IsDeliveryTutorialTime();  // the last choice was the first room's bed

inline constexpr SavedValue<&TutorialUIModel::isTutorialFinished> IsTutorialFinished{};
inline constexpr SavedValue<&TutorialUIModel::isInstagramViewed> IsInstagramViewed{};
inline constexpr SavedValue<&TutorialUIModel::isRestoreDeliveryTutorialCompleted> IsRestoreDeliveryTutorialCompleted{};
inline constexpr SavedValue<&TutorialUIModel::isRestoreTutorialStarted> IsRestoreTutorialStarted{};
inline constexpr SavedValue<&TutorialUIModel::isRestoreTutorialFinished> IsRestoreTutorialFinished{};
inline constexpr SavedValue<&TutorialUIModel::isPomexyAlertViewed> IsPomexyAlertViewed{};
inline constexpr SavedValue<&TutorialUIModel::needToGivePrebooster> NeedToGivePreboosterByTutorial{};

// Levels whose reward is still to be shown.
const std::vector<int>& GetRewardedLevels();
void AddRewardedLevel(int levelIndex);
void RemoveRewardedLevel(int levelIndex);

}  // namespace game::UserData
