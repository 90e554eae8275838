/*
 * Takes a won tier from its last goal to the next tier or the victory screen.
 * RecordWinTimingIfNeeded marks the win, WinActions starts a pass, and ContinueMatchLoop places
 * bonuses and decides whether to leave. Most of what the player sees is put on the main flow's
 * timeline, so the order of the calls sets the order on screen. The flags make the banner, the
 * rewards and the ending happen once, until Reset clears them.
 */
#include "engine/rules/bonuses/final_blow.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/coins.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/pieces/mist.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "platform/clock.h"

namespace engine {
namespace {

constexpr double LevelCompleteDuration = 2;  // until the banner comes, and again until it has gone
constexpr double PauseAfterBanner = 1;
constexpr double PauseAfterExplosion = 1;
constexpr double PauseAfterCheckmark = 1;
constexpr double SkippingTimeScale = 70;

constexpr int MovesWorthAWord = 10;

}  // namespace

void FinalBlow::RecordWinTimingIfNeeded(platform::Vector2 boardPoint, double delay, bool willFly) {
    // Once the win is marked, further calls do nothing until Reset.
    if (_mustShowWin || !rooms.goals.CheckAllTaskFinished()) return;
    const bool isLastTier = !rooms.level.LevelHaveNextTier();
    rooms.result.SendCloseness(true);
    if (isLastTier) RecordLevelWin();
    _mustShowWin = true;
    rooms.coins.TakeMarblesLeft();
    rooms.mist.HideMist(delay);  // nothing under it could be fired
    rooms.ui.HideTooltipWindow();
    if (!isLastTier) return;

    rooms.manager.OnLevelWin();
    // The coins start earlier by the flight time when an object will fly, since the delay then
    // includes its flight: a delay of 3 with a flight of 1 gives 2.
    rooms.coins.GenerateWinCoinRewardAtPositionAndDelay(boardPoint,
                                                        delay - (willFly ? rooms.ui.M3ObjectFlyDuration : 0));
    if (rooms.level.levelKind == M3LevelKind::Puzzle) rooms.ui.ShowPuzzleWinParticles();
    if (rooms.hints.Teaches(Lesson::EndOfSchool)) rooms.manager.SocialLog("PassedTutorial15");
}

void FinalBlow::RecordLevelWin() {
    rooms.result.SendWin();
    rooms.hints.OnLevelWon();
    BlockInteraction(true);
    rooms.progress.SetLevelStarted(false);
}

void FinalBlow::BlockInteraction(bool block) {
    // The windows hear only of a change, so blocking twice still needs just one release.
    if (std::exchange(isInteractionBlocked, block) != block) rooms.windows.SetInteractionState(!block);
}

bool FinalBlow::IsLevelWon() const { return _mustShowWin && !rooms.level.LevelHaveNextTier(); }

void FinalBlow::WinActions() {
    rooms.progress.SetLooseCountInOneLevel(0);
    rooms.mainFlow.ResetAllEntitiesDelay(TurnFacts::CalculationsDelay);
    bonuses.StartPass();
    // ContinueMatchLoop reads this counter, so it goes up before the loop starts.
    ++winCounter;
    rooms.conductor.DoMatchLoopWithoutTurn();
}

void FinalBlow::ContinueMatchLoop() {
    // Both flags are taken before ShowLevelComplete sets mLevelCompleteShowed. The duration is
    // read after it, so that new bonuses come after the pause for the banner.
    const bool isBannerNew = !rooms.level.LevelHaveNextTier() && !mLevelCompleteShowed;
    const bool waitsForBanner = isBannerNew && rooms.turn.turnLimit == 0;
    if (isBannerNew) ShowLevelComplete();
    const double delay = rooms.mainFlow.Duration();
    bonuses.Place(delay);
    ShowGoalsCompletedIfNeeded();
    // The first pass fires what was there, the second what the moves left have become.
    if (!MustStayInLevel() && winCounter > 1) LeaveTierAfterPlayback(waitsForBanner);
}

void FinalBlow::ShowLevelComplete() {
    mLevelCompleteShowed = true;
    // True when no moves are left and the state is not yet Win. This later drops the closing
    // words, their pause and the offer to skip.
    _winFromLastTurn = rooms.turn.turnLimit == 0 && rooms.turn.GameState() != M3GameState::Win;
    rooms.mainFlow.InsertCallback(LevelCompleteDuration, [this] {
        if (!_winFromLastTurn) OfferToSkip();
        rooms.windows.CreateLevelCompletePopup();
    });
    rooms.mainFlow.AppendInterval(PauseAfterBanner);
    // After a win on the last turn the bonuses are counted at once. Otherwise they are counted
    // when playback gets here, so the number is what the board holds at that moment.
    if (_winFromLastTurn)
        CountAndCashBonuses();
    else
        rooms.mainFlow.AppendCallBack([this] { CountAndCashBonuses(); });
}

void FinalBlow::CountAndCashBonuses() {
    BonusesCountFromLastBlow +=
        static_cast<int>(std::ranges::count_if(rooms.board.Elements(), [](const M3Element* element) {
            return element && SwapEnumExtensions::IsBonus(element->kind);
        }));
    rooms.manager.CacheRewards(false);
}

void FinalBlow::ShowGoalsCompletedIfNeeded() {
    // The flag is set before the other checks, so they are made only once between resets.
    if (std::exchange(_winShowed, true) || rooms.level.LevelHaveNextTier()) return;
    if (!rooms.manager.IsGame() && !rooms.manager.GiveRewardInLevelDesigner()) return;
    rooms.manager.counters.isLevelWon = true;
    rooms.manager.CacheCollectedLevelRewards(false);
}

// A tier with a successor and a tutorial level never stay for leftover bonuses; they leave after
// the second pass.
bool FinalBlow::MustStayInLevel() const {
    return !rooms.level.LevelHaveNextTier() && !rooms.tutorials.IsTutorialLevel() && bonuses.AreLeft();
}

void FinalBlow::LeaveTierAfterPlayback(bool waitsForBanner) {
    if (rooms.level.LevelHaveNextTier()) {
        rooms.mainFlow.AppendInterval(PauseAfterCheckmark);
        return rooms.mainFlow.OnComplete([this] { rooms.conductor.StartSwitchToNextTier(); });
    }
    // An explosion adds 1 and the banner adds 2 * 2, so the longest pause is 5. After a win on the
    // last turn it is not used.
    double pause = rooms.damage.LastExplosionTiming() > 0 ? PauseAfterExplosion : 0;
    if (waitsForBanner) pause += 2 * LevelCompleteDuration;
    if (!_winFromLastTurn) {
        rooms.mainFlow.AppendCallBack([this] { rooms.ui.ShowGoalsComplete(); });
        rooms.mainFlow.AppendInterval(pause);
    }
    rooms.mainFlow.OnComplete(nullptr);  // the turn does not go on
    // Appended last, so the level ends only after the words and the pause have played.
    rooms.mainFlow.AppendCallBack([this] { GameCompleteAction(); });
}

void FinalBlow::OfferToSkip() {
    isSkipOffered = true;
    rooms.windows.CreateTapToSkipPopup();
    lastBlowCoroutine = rooms.routines.Start(LastBlowSkipHandler());
}

// Checks for a press once per step. A press drops nothing from the timeline: the rest plays 70
// times as fast, until GameCompleteAction sets the scale back to 1.
platform::Routine FinalBlow::LastBlowSkipHandler() {
    while (!rooms.keys.WasPointerPressedInThisFrame()) co_await platform::NextStep();
    lastBlowSkipped = true;
    platform::Clock::SetScale(SkippingTimeScale);
}

void FinalBlow::StopOfferingToSkip() {
    lastBlowCoroutine.Stop();
    lastBlowCoroutine = {};
    if (std::exchange(isSkipOffered, false)) rooms.windows.HideTapToSkipPopup();
}

void FinalBlow::GameCompleteAction() {
    // The routine stops before the scale goes back to 1, so a late press can't speed up the clock
    // again.
    StopOfferingToSkip();
    platform::Clock::SetScale(1);
    GameComplete(false);
}

void FinalBlow::GameComplete(bool fromCheat) {
    // The ending can be reached from playback and from a cheat, and only the first call counts.
    if (std::exchange(wasGameCompletedCalled, true)) return;
    MatchManagerBase& manager = rooms.manager;
    rooms.progress.SetLooseCountWithoutBuyTurns(0);
    if (manager.IsGame() || manager.GiveRewardInLevelDesigner()) {
        // A cheat caches only the collected rewards. A played win also advances quests, and
        // outside puzzles and tutorials it caches rounded coins and stars.
        if (fromCheat) {
            manager.CacheCollectedLevelRewards(false);
        } else {
            manager.AdvanceQuestsProgress();
            if (rooms.level.levelKind != M3LevelKind::Puzzle && !rooms.tutorials.IsTutorialLevel())
                manager.SetCachedRewards(manager.RoundToHigherFive(rooms.coins.CoinsCollected()),
                                         rooms.result.AcquiredStarsCount());
        }
        manager.AnalyticsGained(MatchAnalyticsCall::LevelWin, rooms.result.GetLevelPosition(),
                                rooms.combinations.SuperBonusCreatedCount(), false, nullptr);
    }
    rooms.tutorials.ResetAllTutorialSequences();
    rooms.tutorials.ResetAndHideDialogTooltips();
    if (rooms.tutorials.IsLastTutorial()) manager.PrepareComix();
    // Set here too, because a direct call does not pass through GameCompleteAction.
    platform::Clock::SetScale(1);
    rooms.ui.SwitchStateRewindBlowingBombsBtn(false);
    rooms.ui.ShowVictoryScreen();
    // Written directly rather than through BlockInteraction, so the windows are released whatever
    // the flag said.
    isInteractionBlocked = false;
    rooms.windows.SetInteractionState(true);
}

void FinalBlow::ShowAllGoalsComplete() {
    if (!rooms.tutorials.IsLastTutorial()) rooms.ui.HideAllDialogs();
    rooms.ui.ShowAllTiersCompleted();
    rooms.tutorials.PlayWinScenario();
    // Only levels limited by turns get the phrase: 10 moves left are enough, 9 are not.
    if (rooms.hints.Teaches(Lesson::SavedMoves) && rooms.turn.levelLimit == M3LimitKind::Turn &&
        rooms.turn.turnLimit >= MovesWorthAWord)
        rooms.tutorials.ShowSavedTurnsDialog(rooms.ui.GetRandomSaveTurnsDialogPhrase());
    rooms.ui.ShowGoalsComplete();
}

void FinalBlow::ShowFlyingPomexyChest() { rooms.ui.ShowFlyingPomexy(); }

void FinalBlow::SelectAllMarbles() {
    std::vector<M3Element*> marbles = rooms.board.GetAllElementsOfKind(M3ElementKind::Marble);
    std::erase_if(marbles, [](const M3Element* marble) { return marble->color == M3Color::Coin; });
    // The shuffle draws from ForLooks, not from rooms.random, which picks the bonuses.
    platform::Random::ForLooks().Shuffle(marbles);
    constexpr double FramesBetween = 8;
    platform::Sequence selecting = rooms.mainFlow.NewSequenceBeside();
    for (M3Element* marble : marbles) {
        selecting.Append([this, marble] { rooms.visualizer.AnimateElementSelected(*marble); });
        // The frame time is read while the sequence is built, so the pause is fixed then: at 60
        // frames a second it is about 0.13 seconds.
        selecting.AppendPause(FramesBetween * platform::Clock::Delta());
    }
    selecting.Play();
}

void FinalBlow::Reset(bool) {
    StopOfferingToSkip();
    // Gives back the interaction that RecordLevelWin took, if the level ends before GameComplete
    // does so.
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
