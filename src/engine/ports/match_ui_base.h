#pragma once

#include <array>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/m3_flying_ui_object.h"
#include "engine/ports/port.h"
#include "platform/event.h"
#include "platform/routine.h"
#include "platform/vector2.h"

namespace engine {

// A rectangle of the screen in pixels from the lower left.
struct ScreenRect {
    platform::Vector2 bottomLeft;
    platform::Vector2 topRight;

    platform::Vector2 Middle() const { return (bottomLeft + topRight) / 2; }
};

// A booster's button on the match screen.
class MatchBoosterButton {
public:
    virtual ~MatchBoosterButton() = default;
    virtual void StopTutorialScaleBounce() {}
};

// The match screen: goal panel, moves, booster buttons, dialogs and effects in front of the board.
class MatchUIBase : public Port {
public:
    double M3ObjectFlyDuration = 1;
    double SuperbonusMessageTime = 1;
    double CheckmarkDelay = 0.3;
    double CheckmarkMessageIdleTime = 2;
    double TetrisFlyingDuration = 0.9;

    platform::Event<> OnSizeChanged;  // the board panel changed its size
    bool IsShovelTutorialCompleted = false;
    bool IsUfoTutorialCompleted = false;

    // The board.
    virtual ScreenRect GetBoardPanel() { throw std::logic_error("GetBoardPanel is not implemented"); }
    virtual void SetScale(platform::Vector2) { OnCalled(__func__); }
    virtual void SetBackground(M3LevelKind) { OnCalled(__func__); }
    virtual void SetBackgroundActive(bool) { OnCalled(__func__); }
    virtual void SetBackgroundParticlesActive(bool) { OnCalled(__func__); }
    virtual void DarklightBackground(bool /*dark*/) { OnCalled(__func__); }
    virtual void ResetBackDarkTween() { OnCalled(__func__); }
    virtual void ResetEffects() { OnCalled(__func__); }
    virtual void HideMatchWindow() { OnCalled(__func__); }
    virtual void PlaySound(std::string_view) { OnCalled(__func__); }

    // Goals, moves and score.
    virtual void Setup() { OnCalled(__func__); }
    virtual void ResetInfo() { OnCalled(__func__); }
    virtual void SetupTask(M3TaskKind, const M3Task&) { OnCalled(__func__); }
    virtual void UpdateTask(M3TaskKind, const M3Task&) { OnCalled(__func__); }
    virtual void SetTaskCounterCompleted(M3TaskKind) { OnCalled(__func__); }
    virtual void SetLimitsType(M3LimitKind) { OnCalled(__func__); }
    virtual void UpdateTurnLimit(int /*current*/, int /*delta*/) { OnCalled(__func__); }
    virtual platform::Vector2 GetTurnsLabelPosition() { return {}; }  // on the screen
    virtual platform::Routine AddTurnsCoroutine(int /*count*/, std::function<void()> /*onAdd*/);
    virtual platform::Routine MoveTasksViewCoroutine(double /*to*/, double time);
    virtual void ShowFlyingObject(const M3FlyingUIObject&, std::function<void()> /*onComplete*/) { OnCalled(__func__); }
    virtual void ShowFlyingPomexy() { OnCalled(__func__); }
    virtual void AddScore(int) { OnCalled(__func__); }
    virtual void AnimatePrograssBar() { OnCalled(__func__); }
    virtual void ShowScore(platform::Vector2 /*scorePosition*/, platform::Vector2 /*partPosition*/, int /*score*/,
                           double /*delay*/) {
        OnCalled(__func__);
    }
    virtual void ShowCongratulation(platform::Vector2, int /*level*/, double /*delay*/) { OnCalled(__func__); }
    virtual void IncreaseCoinsTask(int /*count*/) { OnCalled(__func__); }

    // What the player is selecting.
    virtual void ShowMatchBubble(platform::Vector2, int /*count*/) { OnCalled(__func__); }
    virtual void SetMatchBubbleLocked(bool) { OnCalled(__func__); }
    virtual void HideMatchBubble() { OnCalled(__func__); }
    virtual void AddTetrisElement(platform::Vector2, M3Color) { OnCalled(__func__); }
    virtual void RemoveTetrisElement(int /*count*/) { OnCalled(__func__); }
    virtual void CollectTetrisElement(M3TaskKind) { OnCalled(__func__); }

    // Boosters.
    virtual void UpdateBoosterButtons() { OnCalled(__func__); }
    virtual void UpdateBoosterCount(M3BoosterKind) { OnCalled(__func__); }
    virtual void SetBoosterVisualSelected(M3BoosterKind, bool) { OnCalled(__func__); }
    virtual void SetSelectedBoosterBlockState(bool) { OnCalled(__func__); }
    virtual void ShowBoosterShopPopupCards(M3BoosterKind) { OnCalled(__func__); }
    virtual void ShowBoosterHelpPopup(M3BoosterKind) { OnCalled(__func__); }
    virtual void HideBoosterHelpPopup() { OnCalled(__func__); }
    virtual MatchBoosterButton* GetBoosterByKind(M3BoosterKind) { return nullptr; }
    virtual bool TryHighlightBoosterButton(M3BoosterKind) { return OnCalled(__func__), false; }
    virtual void StopTornadoTutorial() { OnCalled(__func__); }
    virtual int HasPreBonusByType(PreBoosterType) { return OnCalled(__func__), 0; }
    virtual void AddPreBonusByType(PreBoosterType, int) { OnCalled(__func__); }

    // The end of a level.
    virtual void SwitchStateRewindBlowingBombsBtn(bool) { OnCalled(__func__); }
    virtual void ShowPuzzleWinParticles() { OnCalled(__func__); }
    virtual void ShowGoalsComplete() { OnCalled(__func__); }
    virtual void ShowVictoryScreen() { OnCalled(__func__); }
    virtual void ShowPreLoseScreen() { OnCalled(__func__); }
    virtual void SwitchToNextTier() { OnCalled(__func__); }
    virtual void ShowAllTiersCompleted() { OnCalled(__func__); }
    virtual void ShowQuitPrompt(std::function<void()> onAccepted) {
        OnCalled(__func__);
        if (onAccepted) onAccepted();
    }
    virtual void AddRouletteScores(int) { OnCalled(__func__); }

    // Messages, hints and effects.
    virtual void ShowNoMoves(platform::Vector2, double /*delay*/) { OnCalled(__func__); }
    virtual void ShowSuperbonusMessage(M3ElementKind, int /*kites*/) { OnCalled(__func__); }
    virtual bool IsTopDialogShown() { return false; }
    virtual bool IsHelpDialogShown() { return false; }
    virtual bool IsClickToShowShown() { return false; }
    virtual void HideDialog(std::string_view) { OnCalled(__func__); }
    virtual void HideAllDialogs() { OnCalled(__func__); }
    virtual void HideClickToShow() { OnCalled(__func__); }
    virtual void HideTooltipWindow() { OnCalled(__func__); }
    virtual void ShowCoinsTooltip() { OnCalled(__func__); }
    virtual void ShowFiveMovesTooltip() { OnCalled(__func__); }
    virtual void ShowTurnsTooltip() { OnCalled(__func__); }
    virtual void ShowTaskTooltip(M3TaskKind) { OnCalled(__func__); }
    virtual void StopFingerEffect() { OnCalled(__func__); }
    virtual void ShowHeartOutEffect(platform::Vector2) { OnCalled(__func__); }
    virtual double GetHeartAnimationDuration() { return 0; }
    virtual void ShowSouvenirOutEffect(platform::Vector2) { OnCalled(__func__); }
    virtual std::string GetRandomSaveTurnsDialogPhrase() { return ""; }
    virtual std::string GetLocalization(std::string_view) { return ""; }
    virtual void ResetToggleCheats() { OnCalled(__func__); }
};

// The screen of an engine that runs on its own.
class DummyUI : public MatchUIBase {};

}  // namespace engine
