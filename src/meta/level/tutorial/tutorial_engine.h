#pragma once

#include <optional>

#include "engine/board/board.h"
#include "engine/ports/match_tutorials_base.h"
#include "meta/level/tutorial/tutorial_engine_visualizer.h"

namespace meta {

// Leads the player through the steps of a tier. While a step holds the turn, only its pieces can start a move and only
// its booster can be taken, which costs nothing. It also knows from which level on there is a booster.
class TutorialEngine : public virtual engine::MatchTutorialsBase {
public:
    void Use(TutorialEngineVisualizer& itsVisualizer) { Visualizer = &itsVisualizer; }

    void ResetEngine(bool fullReset) override;
    void SetupLevelTierTutorials(int levelIndex, int tierIndex) override;
    void TryProcessTutorial(int turnsMaked) override;
    bool CanProcess(int turnsMaked) const override;
    void AdvanceTutorial() override;

    bool LevelIsTutorial() const { return !tierTutorals.empty(); }  // its present tier has steps
    bool IsTutorialActive() const override { return currentTutorial && !isCurrentTutorialIsDone; }
    bool CanProcessTutorialElementTurn(const engine::M3Element* element, int turnsMaked) const override;
    bool CanSelectBooster(engine::M3BoosterKind kind) const override;
    bool CheckIsBoosterAvailable(engine::M3BoosterKind kind) const override;
    int GetBoosterAvailableLevel(engine::M3BoosterKind kind) const override { return FirstLevelOf(kind); }
    static int FirstLevelOf(engine::M3BoosterKind kind);  // counted from 0; also 0 for a booster that never comes
    bool IsBoosterFree(engine::M3BoosterKind kind) const override;
    void ShowTextBubble(std::string_view text, engine::BubblePosition position) override;
    void HideTextBubble() override {
        if (!isShown) Visualizer->HideTextBubble();
    }

protected:
    engine::M3BoosterKind GetTutorialBoosterKind() const;  // of the present step, even when that is over

private:
    bool IsDue(int turnsMaked) const;
    void StartTutorial();
    void ShowStep();
    void CompleteTutorial();
    void MoveToNextTutorial();
    void OnScreenTapped();
    bool IsCorrectElementClick(const engine::M3Element& element) const;
    bool HasCorrectElement() const;
    const engine::M3Element* GetElementForClick() const;
    void HighlightTutorialElements() const;
    bool ShouldHighlight(const engine::M3Element& element) const;

    TutorialEngineVisualizer* Visualizer = nullptr;
    std::vector<TierTutorial> tierTutorals;
    const TierTutorial* currentTutorial = nullptr;  // the last one stays, so that its booster is free for the tier
    std::size_t tutorialIndex = 0;
    bool isAllTutorialsProceeded = true;
    bool isCurrentTutorialIsDone = false;
    bool isShown = false;        // the present step
    bool needToAdvance = false;  // it found no piece to show
    platform::Subscription onBoardMoved;
};

}  // namespace meta
