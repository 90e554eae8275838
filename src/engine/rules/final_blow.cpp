/*
 * Plays the end of a won tier or level: it records the win, fires the bonuses that are left, shows
 * the banner and moves on to the next tier or the victory screen. RecordWinTimingIfNeeded takes
 * note of the win; WinActions starts a pass of the match loop, and ContinueMatchLoop adds the
 * banner and the bonuses to the main flow and decides whether to leave. On the last tier a tap can
 * speed up the clock until GameCompleteAction sets it back. Flags keep the one-time steps from
 * happening twice, and Reset clears them.
 */
#include "engine/rules/final_blow.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonus_combinations.h"
#include "engine/rules/coins.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/mist.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "platform/clock.h"

namespace engine {
namespace {

constexpr double LevelCompleteDuration = 2;  // of the banner
constexpr double PauseAfterBanner = 1;
constexpr double PauseAfterExplosion = 1;
constexpr double PauseAfterCheckmark = 1;
constexpr double SkippingTimeScale = 70;

constexpr std::array LevelsWithAGift{8, 10, 12, 13, 17, 18, 21};
constexpr int LevelOfTheSocialLog = 14;
constexpr int MovesWorthAWord = 10;

}  // namespace

// Does nothing until the goals needed for the win are reached, and then acts once until Reset, so
// it may be called after any progress. An earlier tier stops after the closeness, the mist and the
// tooltip; the coins and the level win belong to the last tier.
void FinalBlow::RecordWinTimingIfNeeded(platform::Vector2 boardPoint, double delay, bool willFly) {
    if (_mustShowWin || !engine.goals.CheckAllTaskFinished()) return;
    const bool isLastTier = !engine.level.LevelHaveNextTier();
    engine.result.SendCloseness(true);
    if (isLastTier) RecordLevelWin();
    _mustShowWin = true;
    engine.mist.HideMist(delay);  // nothing under it could be fired
    engine.ui.HideTooltipWindow();
    if (!isLastTier) return;

    engine.manager.OnLevelWin();
    // A caller with a flying object passes the time of its landing, so the flight is taken off
    // again: a landing at 2.5 with a flight of 0.5 puts the coins at 2.
    engine.coins.GenerateWinCoinRewardAtPositionAndDelay(boardPoint,
                                                         delay - (willFly ? engine.ui.M3ObjectFlyDuration : 0));
    if (engine.level.levelKind == M3LevelKind::Puzzle) engine.ui.ShowPuzzleWinParticles();
    if (engine.level.IsMain() && engine.level.levelIndex == LevelOfTheSocialLog)
        engine.manager.SocialLog("PassedTutorial15");
}

void FinalBlow::RecordLevelWin() {
    engine.result.SendWin();
    const int levelIndex = engine.level.levelIndex;
    if (Contains(LevelsWithAGift, levelIndex)) {
        engine.services.SetNeedToGivePreboosterByTutorial(true);
        engine.services.AddRewardedLevel(levelIndex + 1);
    }
    BlockInteraction(true);
    engine.services.SetLevelStarted(false);
}

void FinalBlow::BlockInteraction(bool block) {
    // The service is told only when the state changes, so repeated calls with the same value do
    // nothing.
    if (std::exchange(isInteractionBlocked, block) != block) engine.services.SetInteractionState(!block);
}

void FinalBlow::WinActions() {
    engine.services.SetLooseCountInOneLevel(0);
    engine.mainFlow.ResetAllEntitiesDelay(TurnMachine::CalculationsDelay);
    bonuses.StartPass();
    // Raised before the loop starts, because ContinueMatchLoop leaves only from the second pass
    // on.
    ++winCounter;
    engine.turn.DoMatchLoopWithoutTurn();
}

void FinalBlow::ContinueMatchLoop() {
    const bool isBannerNew = !engine.level.LevelHaveNextTier() && !mLevelCompleteShowed;
    const bool waitsForBanner = isBannerNew && engine.turn.turnLimit == 0;
    if (isBannerNew) ShowLevelComplete();
    // Read after the banner has added its pause, so that the bonuses are placed behind it.
    const double delay = engine.mainFlow.Duration();
    bonuses.Place(delay);
    ShowGoalsCompletedIfNeeded();
    // The first pass fires what was there, the second what the moves left have become.
    if (!MustStayInLevel() && winCounter > 1) LeaveTierAfterPlayback(waitsForBanner);
}

void FinalBlow::ShowLevelComplete() {
    mLevelCompleteShowed = true;
    // True when no moves are left and the state is not yet Win. Then no skip is offered, and the
    // bonuses are counted at once instead of during playback.
    _winFromLastTurn = engine.turn.turnLimit == 0 && engine.turn.GameState() != M3GameState::Win;
    engine.mainFlow.InsertCallback(LevelCompleteDuration, [this] {
        if (!_winFromLastTurn) OfferToSkip();
        engine.services.CreateLevelCompletePopup();
    });
    engine.mainFlow.AppendInterval(PauseAfterBanner);
    if (_winFromLastTurn)
        CountAndCashBonuses();
    else
        engine.mainFlow.AppendCallBack([this] { CountAndCashBonuses(); });
}

void FinalBlow::CountAndCashBonuses() {
    BonusesCountFromLastBlow +=
        static_cast<int>(std::ranges::count_if(engine.board.elements, [](const M3Element* element) {
            return element && SwapEnumExtensions::IsBonus(element->kind);
        }));
    engine.manager.CacheRewards(false);
}

void FinalBlow::ShowGoalsCompletedIfNeeded() {
    // The flag is used up even if a later test returns, so until Reset only the first call can
    // cache the rewards.
    if (std::exchange(_winShowed, true) || engine.level.LevelHaveNextTier()) return;
    if (!engine.manager.IsGame() && !engine.manager.GiveRewardInLevelDesigner()) return;
    engine.manager.counters.isLevelWon = true;
    engine.manager.CacheCollectedLevelRewards(false);
}

bool FinalBlow::MustStayInLevel() const {
    // An earlier tier and a tutorial level are left even while there are bonuses to fire.
    return !engine.level.LevelHaveNextTier() && !engine.tutorials.LevelIsTutorial() && bonuses.AreLeft();
}

void FinalBlow::LeaveTierAfterPlayback(bool waitsForBanner) {
    if (engine.level.LevelHaveNextTier()) {
        engine.mainFlow.AppendInterval(PauseAfterCheckmark);
        return engine.mainFlow.OnComplete([this] { engine.level.StartSwitchToNextTier(false); });
    }
    double pause = engine.damage._lastExplosionTiming > 0 ? PauseAfterExplosion : 0;
    // With an explosion and a banner that is new in this same pass the pause is 1 + 2 * 2 = 5;
    // with neither it is 0.
    if (waitsForBanner) pause += 2 * LevelCompleteDuration;
    if (!_winFromLastTurn) engine.mainFlow.AppendInterval(pause);
    engine.mainFlow.OnComplete(nullptr);  // the turn does not go on
    engine.mainFlow.AppendCallBack([this] { GameCompleteAction(); });
}

void FinalBlow::OfferToSkip() {
    isSkipOffered = true;
    engine.services.CreateTapToSkipPopup();
    lastBlowCoroutine = engine.Start(LastBlowSkipHandler());
}

platform::Routine FinalBlow::LastBlowSkipHandler() {
    while (!engine.services.WasPointerPressedInThisFrame()) co_await platform::NextStep();
    // The clock stays this fast until GameCompleteAction or GameComplete sets the scale back to 1.
    lastBlowSkipped = true;
    platform::Clock::SetScale(SkippingTimeScale);
}

void FinalBlow::StopOfferingToSkip() {
    lastBlowCoroutine.Stop();
    lastBlowCoroutine = {};
    if (std::exchange(isSkipOffered, false)) engine.services.HideTapToSkipPopup();
}

void FinalBlow::GameCompleteAction() {
    // The skip handler must be stopped before the scale is set back, or a later press would speed
    // the clock up again.
    StopOfferingToSkip();
    platform::Clock::SetScale(1);
    GameComplete(false);
}

void FinalBlow::GameComplete(bool fromCheat) {
    // A second call does nothing until Reset, so the rewards and the analytics are handed out
    // once.
    if (std::exchange(wasGameCompletedCalled, true)) return;
    MatchManagerBase& manager = engine.manager;
    engine.services.SetLooseCountWithoutBuyTurns(0);
    if (manager.IsGame() || manager.GiveRewardInLevelDesigner()) {
        if (fromCheat) {
            // A win by cheat caches what was collected but advances no quests.
            manager.CacheCollectedLevelRewards(false);
        } else {
            manager.AdvanceQuestsProgress();
            if (engine.level.levelKind != M3LevelKind::Puzzle && !engine.tutorials.LevelIsTutorial())
                manager.SetCachedRewards(manager.RoundToHigherFive(engine.coins._coinsCollected),
                                         engine.result.AcquiredStarsCount());
        }
        manager.AnalyticsGained(MatchAnalyticsCall::LevelWin, engine.result.GetLevelPosition(),
                                engine.combinations.superBonusCreatedCount, false, nullptr);
    }
    engine.tutorials.ResetAllTutorialSequences();
    engine.tutorials.ResetAndHideDialogTooltips();
    if (engine.tutorials.IsLastTutorial()) manager.PrepareComix();
    platform::Clock::SetScale(1);
    engine.ui.SwitchStateRewindBlowingBombsBtn(false);
    engine.ui.ShowVictoryScreen();
    // Set directly and not through BlockInteraction, which would skip the service when the flag is
    // already false.
    isInteractionBlocked = false;
    engine.services.SetInteractionState(true);
}

void FinalBlow::ShowAllGoalsComplete() {
    if (!engine.tutorials.IsLastTutorial()) engine.ui.HideAllDialogs();
    engine.ui.ShowAllTiersCompleted();
    engine.tutorials.PlayWinScenario();
    const int levelIndex = engine.level.levelIndex;
    if (engine.level.IsMain() && engine.turn.levelLimit == M3LimitKind::Turn &&
        engine.turn.turnLimit >= MovesWorthAWord && levelIndex >= 11 && levelIndex <= 19)
        engine.tutorials.ShowSavedTurnsDialog(engine.ui.GetRandomSaveTurnsDialogPhrase());
    engine.ui.ShowGoalsComplete();
}

void FinalBlow::ShowFlyingPomexyChest() { engine.ui.ShowFlyingPomexy(); }

void FinalBlow::SelectAllMarbles() {
    std::vector<M3Element*> marbles = engine.board.GetAllElementsOfKind(M3ElementKind::Marble);
    std::erase_if(marbles, [](const M3Element* marble) { return marble->color == M3Color::Coin; });
    platform::Random::Shared().Shuffle(marbles);
    constexpr double FramesBetween = 8;
    platform::Sequence selecting = engine.mainFlow.NewSequenceBeside();
    for (M3Element* marble : marbles) {
        selecting.Append([this, marble] { engine.visualizer.AnimateElementSelected(*marble); });
        // The pause is worked out from the frame time at this moment: with a frame of 0.02 it is 8
        // * 0.02 = 0.16 after each marble.
        selecting.AppendPause(FramesBetween * platform::Clock::Delta());
    }
    selecting.Play();
}

void FinalBlow::Reset() {
    StopOfferingToSkip();
    BlockInteraction(false);
    bonuses.Reset();
    _mustShowWin = false;
    mLevelCompleteShowed = false;
    lastBlowSkipped = false;
    BonusesCountFromLastBlow = 0;
    winCounter = 0;
    _winShowed = false;
    _winFromLastTurn = false;
    wasGameCompletedCalled = false;
}

}  // namespace engine
