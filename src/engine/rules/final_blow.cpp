#include "engine/rules/final_blow.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/core/board.h"
#include "engine/core/board_camera.h"
#include "engine/core/board_config.h"
#include "engine/core/level_life_cycle.h"
#include "engine/core/m3_data_helper.h"
#include "engine/core/m3_engine_line.h"
#include "engine/core/main_flow_wrapper.h"
#include "engine/core/match_manager_base.h"
#include "engine/core/match_services_base.h"
#include "engine/core/match_strategy.h"
#include "engine/core/match_tutorials_base.h"
#include "engine/core/match_ui_base.h"
#include "engine/core/match_visualizer_base.h"
#include "engine/core/turn_machine.h"
#include "engine/rules/bonus_combinations.h"
#include "engine/rules/coins.h"
#include "engine/rules/damage.h"
#include "engine/rules/fireflies.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/mist.h"
#include "engine/rules/scores.h"
#include "engine/rules/springs.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "platform/clock.h"

namespace engine {
namespace {

constexpr int BonusesWithoutLimit = 5;  // of a level that has no moves left to turn into bonuses
constexpr int ScoreOfABonus = 500;
constexpr double FireflySpacing = 0.1;
constexpr double FireflySpacingShrink = 0.9;
constexpr std::array Powers{9, 7, 5};

constexpr double LevelCompleteDuration = 2;  // of the banner
constexpr double PauseAfterBanner = 1;
constexpr double PauseAfterExplosion = 1;
constexpr double PauseAfterCheckmark = 1;
constexpr double SkippingTimeScale = 70;

constexpr std::array LevelsWithAGift{8, 10, 12, 13, 17, 18, 21};
constexpr int LevelOfTheSocialLog = 14;
constexpr int MovesWorthAWord = 10;

}  // namespace

void FinalBlow::RecordWinTimingIfNeeded(platform::Vector2 boardPoint, double delay, bool willFly) {
    if (_mustShowWin || !engine.goals.CheckAllTaskFinished()) return;
    const bool isLastTier = !engine.level.LevelHaveNextTier();
    engine.result.SendCloseness(true);
    if (isLastTier) RecordLevelWin();
    _mustShowWin = true;
    _infinityWinActionsAdded = false;
    engine.mist.HideMist(delay);  // nothing under it could be fired
    engine.ui.HideTooltipWindow();
    if (!isLastTier) return;

    engine.manager.OnLevelWin();
    engine.coins.GenerateWinCoinRewardAtPositionAndDelay(boardPoint,
                                                         delay - (willFly ? engine.ui.M3ObjectFlyDuration : 0));
    if (engine.level.levelKind == M3LevelKind::Puzzle) engine.ui.ShowPuzzleWinParticles();
    if (engine.level.IsMain() && engine.level.levelIndex == LevelOfTheSocialLog)
        engine.manager.SocialLog("PassedTutorial15");
}

void FinalBlow::RecordLevelWin() {
    engine.result.SendWin();
    const int levelIndex = engine.level.levelIndex;
    if (std::ranges::find(LevelsWithAGift, levelIndex) != LevelsWithAGift.end()) {
        engine.services.SetNeedToGivePreboosterByTutorial(true);
        engine.services.AddRewardedLevel(levelIndex + 1);
    }
    BlockInteraction(true);
    engine.services.SetLevelStarted(false);
}

void FinalBlow::BlockInteraction(bool block) {
    if (std::exchange(isInteractionBlocked, block) != block) engine.services.SetInteractionState(!block);
}

void FinalBlow::WinActions() {
    engine.services.SetLooseCountInOneLevel(0);
    engine.mainFlow.ResetAllEntitiesDelay(TurnMachine::CalculationsDelay);
    ActivateAllBonuses(engine.mainFlow.Duration());
    const auto shown = static_cast<int>(engine.BoardConfig().FirefliesStrategy);
    if (shown & static_cast<int>(FirefliesStrategyType::FinalBlow))
        CreateFirefliesFinalBlow();
    else
        CreateSimpleFinalBlowTargets();
    ++winCounter;
    engine.turn.DoMatchLoopWithoutTurn();
}

void FinalBlow::ActivateAllBonuses(double delay) {
    for (const M3Element* element : engine.board.elements) {
        if (!element || !M3DataHelper::ElemKindIsExplosiveBonus(element->kind)) continue;
        const bool isLightning = element->kind == M3ElementKind::Lightning;
        engine.damage.AddDamageTo({.cell = element->GetPosition(),
                                   .delay = delay,
                                   .type = isLightning ? M3DamageType::Activation : M3DamageType::Default},
                                  element->lives + (element->blocker ? element->blocker->lives : 0));
    }
}

int FinalBlow::CalculateLimitWinActions() {
    const M3BoardConfig& config = engine.BoardConfig();
    if (config.FinalBlowStrategy == FinalBlowStrategyType::UseConstant)
        return std::exchange(_infinityWinActionsAdded, true) ? 0 : config.FinalBlowBonusCount;
    switch (engine.turn.levelLimit) {
        case M3LimitKind::Time:
            return engine.turn.timeIntLimit;
        case M3LimitKind::Turn:
            return engine.turn.turnLimit;
        default:
            return std::exchange(_infinityWinActionsAdded, true)
                       ? 0
                       : std::min(BonusesWithoutLimit,
                                  static_cast<int>(engine.fireflies.GatherFirefliesTargets().size()));
    }
}

// One for each move left, which are used up by this. The first of a few is the strongest.
std::vector<int> FinalBlow::DrawPowers() {
    if (engine.tutorials.LevelIsTutorial()) return {};
    // The moves counter still shows the bonuses that found no marble in the pass before.
    const int count = CalculateLimitWinActions() - engine.fireflies.WaitingCount();
    engine.turn.turnLimit = 0;
    engine.turn.timeIntLimit = 0;

    platform::Random& random = platform::Random::Shared();
    std::vector<int> powers;
    for (int i = 0; i < count; ++i) powers.push_back(Powers[static_cast<std::size_t>(random.Below(3))]);
    if (count == 1 || count == 2) powers[0] = 9;
    if (count == 2) powers[1] = random.Coin() ? 7 : 5;
    return powers;
}

void FinalBlow::CreateSimpleFinalBlowTargets() {
    for (const int power : DrawPowers()) FinalBlowTargetsData.push_back(power);
}

void FinalBlow::CreateFirefliesFinalBlow() {
    const platform::Vector2 counter = engine.camera.ScreenToWorld(engine.ui.GetTurnsLabelPosition());
    double delay = engine.mainFlow.Duration();
    double spacing = FireflySpacing;
    for (const int power : DrawPowers()) {
        delay += spacing;
        spacing *= FireflySpacingShrink;
        engine.fireflies.SpawnFirefly(counter, {.kind = FireflyKind::EvoBomb, .delay = delay, .power = power}, true);
    }
}

void FinalBlow::SimpleSpawnFinalBlowBonuses(double delay) {
    if (FinalBlowTargetsData.empty()) return;
    std::vector<M3Element*> marbles = engine.fireflies.GatherFirefliesTargets();
    platform::Random::Shared().Shuffle(marbles);
    const std::size_t count = std::min(marbles.size(), FinalBlowTargetsData.size());
    for (std::size_t i = 0; i < count; ++i) {
        delay += engine.Timings().FinalBlowInBetweenDelay;
        ReplaceByBonus(*marbles[i], FinalBlowTargetsData[i], delay);
    }
    FinalBlowTargetsData.erase(FinalBlowTargetsData.begin(),
                               FinalBlowTargetsData.begin() + static_cast<std::ptrdiff_t>(count));
}

void FinalBlow::ReplaceByBonus(M3Element& marble, int power, double delay) {
    const M3ElementKind kind = engine.Rule().GenerateBonus(power);
    M3Element* bonus = nullptr;
    if (kind == M3ElementKind::Spring) {
        auto& spring = engine.board.Make<M3SpringElement>(platform::Random::Shared().Coin());
        engine.springs.Ignore(spring);
        bonus = &spring;
    } else {
        bonus = &engine.board.Make<M3Element>();
        bonus->kind = kind;
    }
    const Position at = marble.GetPosition();
    engine.board.SetElementPosition(*bonus, at);
    engine.mainFlow.InsertCallback(delay, [this, replaced = &marble, bonus, at] {
        engine.visualizer.TryRemoveM3ElementViewForElem(*replaced);
        engine.visualizer.ShowElementView(*bonus);
        engine.scores.ShowScoreAt(ScoreOfABonus, at, at, 0);
    });
    engine.visualizer.CreateElementView(*bonus);
    engine.visualizer.ShowBonusSpawnEffect(*bonus, delay);
    engine.visualizer.AnimateBonusSpawn(*bonus, delay);
    engine.scores.ScoreEarnedThisLoop(ScoreOfABonus, delay);
}

void FinalBlow::ContinueMatchLoop() {
    const bool isBannerNew = !engine.level.LevelHaveNextTier() && !mLevelCompleteShowed;
    const bool waitsForBanner = isBannerNew && engine.turn.turnLimit == 0;
    if (isBannerNew) ShowLevelComplete();
    const double delay = engine.mainFlow.Duration();
    SimpleSpawnFinalBlowBonuses(delay);
    engine.fireflies.SpawnCollectedEvoBombs(delay, true);
    ShowGoalsCompletedIfNeeded();
    // The first pass fires what was there, the second what the moves left have become.
    if (!MustStayInLevel() && winCounter > 1) LeaveTierAfterPlayback(waitsForBanner);
}

void FinalBlow::ShowLevelComplete() {
    mLevelCompleteShowed = true;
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
    if (std::exchange(_winShowed, true) || engine.level.LevelHaveNextTier()) return;
    if (!engine.manager.IsGame() && !engine.manager.GiveRewardInLevelDesigner()) return;
    engine.manager.counters.isLevelWon = true;
    engine.manager.CacheCollectedLevelRewards(false);
}

bool FinalBlow::MustStayInLevel() const {
    if (engine.level.LevelHaveNextTier() || engine.tutorials.LevelIsTutorial()) return false;
    const auto holds = [this](bool (*isOne)(M3ElementKind)) {
        return std::ranges::any_of(engine.board.elements,
                                   [isOne](const M3Element* element) { return element && isOne(element->kind); });
    };
    if (holds(M3DataHelper::KindIsEvoBomb)) return true;
    // Bonuses that found no marble get another pass, as long as the board can still make room for them.
    const bool hasFreeMarbles = !engine.fireflies.GatherFirefliesTargets().empty();
    const bool isAnyWaiting = engine.fireflies.WaitingCount() > 0 || !FinalBlowTargetsData.empty();
    if (isAnyWaiting && (hasFreeMarbles || holds(M3DataHelper::ElemKindIsExplosiveBonus))) return true;
    switch (engine.turn.levelLimit) {
        case M3LimitKind::Time:
            return engine.turn.timeIntLimit > 0;
        case M3LimitKind::Turn:
            return engine.turn.turnLimit > 0;
        case M3LimitKind::None:
            return !_infinityWinActionsAdded && hasFreeMarbles;
        default:
            return false;
    }
}

void FinalBlow::LeaveTierAfterPlayback(bool waitsForBanner) {
    if (engine.level.LevelHaveNextTier()) {
        engine.mainFlow.AppendInterval(PauseAfterCheckmark);
        return engine.mainFlow.OnComplete([this] { engine.level.StartSwitchToNextTier(false); });
    }
    double pause = engine.damage._lastExplosionTiming > 0 ? PauseAfterExplosion : 0;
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
    lastBlowSkipped = true;
    platform::Clock::SetScale(SkippingTimeScale);
}

void FinalBlow::StopOfferingToSkip() {
    lastBlowCoroutine.Stop();
    lastBlowCoroutine = {};
    if (std::exchange(isSkipOffered, false)) engine.services.HideTapToSkipPopup();
}

void FinalBlow::GameCompleteAction() {
    StopOfferingToSkip();
    platform::Clock::SetScale(1);
    GameComplete(false);
}

void FinalBlow::GameComplete(bool fromCheat) {
    if (std::exchange(wasGameCompletedCalled, true)) return;
    MatchManagerBase& manager = engine.manager;
    engine.services.SetLooseCountWithoutBuyTurns(0);
    if (manager.IsGame() || manager.GiveRewardInLevelDesigner()) {
        if (fromCheat) {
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
        selecting.AppendPause(FramesBetween * platform::Clock::Delta());
    }
    selecting.Play();
}

void FinalBlow::Reset(bool) {
    StopOfferingToSkip();
    BlockInteraction(false);
    FinalBlowTargetsData.clear();
    _mustShowWin = false;
    mLevelCompleteShowed = false;
    lastBlowSkipped = false;
    BonusesCountFromLastBlow = 0;
    _winShowed = false;
    _winFromLastTurn = false;
    _infinityWinActionsAdded = false;
    wasGameCompletedCalled = false;
}

}  // namespace engine
