#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/model/vocabulary.h"
#include "engine/ports/dialogs.h"
#include "engine/ports/port.h"
#include "platform/tween.h"

namespace engine {

class M3Element;

enum class BubblePosition { Top, Bottom };

// The tutorials, hints and help dialogs that accompany a level.
class MatchTutorialsBase : public virtual Port {
public:
    void TakeDialogs(std::optional<DialogsHolder> ofHost) { dialogs = std::move(ofHost); }  // if it has any

    // Steps that hold or free the player's turn, and the use of boosters.
    virtual void ResetEngine(bool /*fullReset*/) { OnCalled(__func__); }
    virtual void SetupLevelTierTutorials(int /*levelIndex*/, int /*tierIndex*/) { OnCalled(__func__); }
    virtual void AdvanceTutorial() { OnCalled(__func__); }
    virtual void TryProcessTutorial(int /*turnsMaked*/) { OnCalled(__func__); }
    virtual bool CanProcess(int /*turnsMaked*/) const { return false; }  // a step holds this turn
    virtual bool IsTutorialActive() const { return false; }
    virtual bool IsTutorialLevel() const { return false; }  // only teaches: no stars, no bonuses for moves left
    virtual bool IsLastTutorial() const { return false; }
    virtual bool CanProcessTutorialElementTurn(const M3Element*, int /*turnsMaked*/) const { return true; }
    virtual bool CanSelectBooster(M3BoosterKind) const { return true; }
    virtual bool CheckIsBoosterAvailable(M3BoosterKind) const { return true; }
    virtual int GetBoosterAvailableLevel(M3BoosterKind) const { return 0; }
    virtual bool IsBoosterFree(M3BoosterKind) const { return false; }
    virtual void OnBoosterDeselected() { OnCalled(__func__); }
    virtual bool IsPreBoosterTutorial(PreBoosterType) const { return false; }

    // Hints at fixed moments of a level.
    virtual void RunTutorialDialogs(bool /*needToCheckFingers*/) { OnCalled(__func__); }
    virtual void OnTaughtBoosterUsed() { OnCalled(__func__); }  // no more dialogs after moves on this tier
    virtual void PlayWinScenario() { OnCalled(__func__); }
    virtual void ShowSavedTurnsDialog(std::string_view /*phrase*/) { OnCalled(__func__); }
    virtual void CheckToShowLevelKindTutorials() { OnCalled(__func__); }
    virtual void CheckFingersTutorial() { OnCalled(__func__); }
    virtual void CheckFingersTutorialBeforePlayerTurn() { OnCalled(__func__); }
    virtual void CheckBoostersTutorials() { OnCalled(__func__); }
    virtual void CheckBoostersFiveMoves() { OnCalled(__func__); }
    virtual void CheckBoostersHighlightRoles() { OnCalled(__func__); }
    virtual void ShowBombMatchHelpDialogIfNeeded() { OnCalled(__func__); }

    // Dialogs and the animations that go with them.
    virtual UIHelpDialogType CurHelpDialogType() const { return UIHelpDialogType::None; }
    virtual bool ShowHelpDialogIfCan(UIHelpDialogType, M3LevelKind) { return OnCalled(__func__), false; }
    virtual void HideHelpDialog() { OnCalled(__func__); }
    virtual void HideTaskTooltip() { OnCalled(__func__); }
    virtual void AddTutorialTween(std::string_view /*key*/, platform::Tween) { OnCalled(__func__); }
    virtual bool HasTutorialTween(std::string_view /*key*/) const { return false; }
    virtual void RemoveTutorialTweenForKey(std::string_view /*key*/) { OnCalled(__func__); }
    virtual void ResetAllTutorialSequences() { OnCalled(__func__); }
    virtual void ResetAndHideDialogTooltips() { OnCalled(__func__); }
    virtual bool WasFingerOnBombShowed() const { return false; }
    virtual void ShowTextBubble(std::string_view /*text*/, BubblePosition) { OnCalled(__func__); }
    virtual void HideTextBubble() { OnCalled(__func__); }

protected:
    std::optional<DialogsHolder> dialogs;
};

class DummyTutorials : public MatchTutorialsBase {};

}  // namespace engine
