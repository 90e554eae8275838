#pragma once

#include <vector>

#include "game/profile/saved_value.h"

namespace game {

// Which steps of the room tutorials are done, and what was shown once.
class TutorialProgress {
    template <auto member>
    using Tutorials = SavedValue<&UserProgressModel::tutorials, member>;

public:
    static int GetTutorialStepId(int roomIndex);  // -1 when none is stored
    static void SetTutorialStepId(int id, int roomIndex);

    static constexpr Tutorials<&TutorialUIModel::isTutorialFinished> IsTutorialFinished{};
    static constexpr Tutorials<&TutorialUIModel::isInstagramViewed> IsInstagramViewed{};
    static constexpr Tutorials<&TutorialUIModel::isRestoreDeliveryTutorialCompleted>
        IsRestoreDeliveryTutorialCompleted{};
    static constexpr Tutorials<&TutorialUIModel::isRestoreTutorialStarted> IsRestoreTutorialStarted{};
    static constexpr Tutorials<&TutorialUIModel::isRestoreTutorialFinished> IsRestoreTutorialFinished{};
    static constexpr Tutorials<&TutorialUIModel::isPomexyAlertViewed> IsPomexyAlertViewed{};
    static constexpr Tutorials<&TutorialUIModel::needToGivePrebooster> NeedToGivePreboosterByTutorial{};

    // Levels whose reward is still to be shown.
    static std::vector<int>& GetRewardedLevels();
    static void AddRewardedLevel(int levelIndex);
    static void RemoveRewardedLevel(int levelIndex);
};

}  // namespace game
