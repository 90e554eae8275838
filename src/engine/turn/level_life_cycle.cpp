/*
 * Runs a level from opening to leaving. OpenNewLevel resets the engine and prepares the first
 * tier; RunLevel colours the pieces and builds the views; LetPlayerPlay lets input through. A
 * switch or a restart moves the board out, resets it partly, prepares a tier and brings it back
 * in, while StopM3Engine undoes what opening set up. The stage ties these together: input counts
 * in play only, and a level that isn't ready can't be handed to the player. The queue of tiers is
 * used up from the front.
 */
#include "engine/turn/level_life_cycle.h"

#include <exception>
#include <string>
#include <tuple>

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/model/m3_level.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/board_config.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_analytics.h"
#include "engine/ports/match_config_base.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/coins.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/pieces/conveyors.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/turn/board_fitting.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/tier_setup.h"
#include "engine/turn/turn_check.h"
#include "engine/turn/turn_machine.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr platform::Vector2 SwitchToPosition{20, 0};  // from where the next tier moves in
constexpr platform::Vector2 SwitchFromPosition{-20, 0};
constexpr double SwitchTierDuration = 1;
constexpr double GoalPanelOut = 300;

}  // namespace

// The event is created on the first call, so it can be subscribed to before a level exists,
// whatever the order in which statics start. Everyone gets the same one.
platform::Event<>& Match3Callbacks::OnLevelLoaded() {
    static platform::Event<> onLevelLoaded;
    return onLevelLoaded;
}

void LevelLifeCycle::CacheLevelKindAndIndexFromUserData() {
    std::tie(level.levelKind, level.levelIndex) = engine.manager.GetRunningLevelInfo();
}

platform::Routine LevelLifeCycle::OpenNewLevel(M3Level& newLevel, bool fromConstructor,
                                               const PreBoosterCounts* preboosters) {
    // Stands first so that an unplayable level is found before any state has changed.
    newLevel.RequirePlayable();
    engine.RefillCoroutineCounter();
    engine.random.ResetSeed();
    level.isFromConstructor = fromConstructor;
    if (fromConstructor && preboosters) level.constructorPreboosters = *preboosters;

    engine.ui.SetBackgroundParticlesActive(true);
    // A change of size fits the board anew, position included. This subscription and the one for
    // input last until StopM3Engine ends them.
    onSizeChanged = engine.ui.OnSizeChanged.Subscribe([this] { engine.fitting.ConfigOffset(); });
    engine.matchInput.Subscribe([this](InputType type, const PointerData& data) {
        // The subscription outlives resets and switches, so the stage is what drops touches
        // between two boards.
        if (stage == Stage::InPlay) engine.input.ProcessInput(type, data);
    });
    engine.match3Container.SetActive(true);
    engine.camera.SetEnabled(true);
    isOpen = true;
    engine.colorChoice.SetWeighting(false);
    engine.turnMachine.SetGameState(M3GameState::Preparing);
    // The long routines of this class ask the counter at many points and let a step pass when it
    // says so, which spreads the work. Other code can run in these gaps, so state must be
    // consistent before each of them.
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();

    co_await ResetEngine(true);
    // The full reset empties both the cached level and the queue, so they are filled after it. The
    // level is kept by address and must live on while it is played, since a restart reads it
    // again.
    cachedLevel = &newLevel;
    levelTiers = PlayableTiers(newLevel);
    // PrepareNextTier counts up before it uses the index, so the first tier gets 0.
    level.tierIndex = -1;
    co_await PrepareNextTier(false);
    engine.preBoosters.CheckAvailablePreboosters();
    if (fromConstructor) engine.preBoosters.ConfigPreBoosters();
}

// A level goes on as long as the next tier has a cell to play on. RequirePlayable has checked the first tier.
std::vector<M3Tier*> LevelLifeCycle::PlayableTiers(M3Level& played) {
    // An end row below zero marks a tier without cells. The tiers must follow without a gap: if
    // the second is missing or empty, a playable third isn't used either.
    const auto isPlayable = [](const M3Tier* tier) { return tier && tier->EndRow() >= 0; };
    std::vector<M3Tier*> tiers{played.firstTier.get()};
    if (!isPlayable(played.secondTier.get())) return tiers;
    tiers.push_back(played.secondTier.get());
    if (isPlayable(played.thirdTier.get())) tiers.push_back(played.thirdTier.get());
    return tiers;
}

// Expects at least one tier in the queue, as UseNextTier takes the front without asking.
platform::Routine LevelLifeCycle::PrepareNextTier(bool needToSavePos) {
    level.attemptNumber = engine.manager.GetAttemptsCount(level.levelKind);
    ++level.tierIndex;
    UseNextTier();
    if (engine.manager.IsGame()) engine.manager.counters.turnsLimit = level.cachedTier->turnLimit;

    // Parsing comes before fitting and before the task panel, because the board's extents, its
    // spawners and the goals are read right after it.
    co_await engine.tierSetup.ParseTier();
    engine.fitting.ConfigOffset(needToSavePos);
    for (const auto& [kind, task] : engine.goals.GetTasks()) engine.ui.SetupTask(kind, task);
    engine.tutorials.SetupLevelTierTutorials(level.levelIndex, level.tierIndex);
    engine.ui.UpdateBoosterButtons();
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
}

// With three tiers queued, tiersLeft goes 2, 1, 0 over the calls. Zero means that the tier now
// cached is the last.
void LevelLifeCycle::UseNextTier() {
    level.cachedTier = levelTiers.front();
    levelTiers.erase(levelTiers.begin());
    level.tiersLeft = static_cast<int>(levelTiers.size());
}

// A full reset forgets the level, its tiers and its configuration. A partial one, used between
// tiers and for a restart, keeps the cached level and the queue, which the switch goes on to use.
platform::Routine LevelLifeCycle::ResetEngine(bool fullReset) {
    // The dialogs are loaded once and survive later resets.
    if (!dialogsLoaded) {
        engine.tutorials.TakeDialogs(engine.manager.LoadDialogs());
        dialogsLoaded = true;
    }
    // Set before the first wait, so that no touch and no late LetPlayerPlay reaches a board that
    // is half taken apart.
    stage = Stage::NotReady;
    engine.mainFlow.Reset();
    if (fullReset) {
        engine.visualizer.StopHeloweenParticles();
        // Belongs to the full reset alone: the partial one is run by the switch routine itself,
        // which would stop itself here.
        ResetSwitchTierCor();
        cachedLevel = nullptr;
        level.attemptNumber = -1;
        // The configuration depends on the level's kind, so the kind must be known before a full
        // reset.
        engine.ApplyMatchConfig(engine.config.GetData(level.levelKind == M3LevelKind::GoldenRush));
        engine.manager.ResetCachedCoins();
        levelTiers.clear();
        level.tiersLeft = 0;
    }
    level.cachedTier = nullptr;
    if (engine.manager.IsGame()) engine.manager.ResetLevelValues(fullReset);
    engine.Rule().Reset();
    if (!fullReset && !engine.hints.Teaches(Lesson::DialogsOverTheSwitch))
        engine.tutorials.ResetAndHideDialogTooltips();
    engine.tutorials.ResetAllTutorialSequences();
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();

    engine.ui.ResetBackDarkTween();
    engine.ui.ResetEffects();
    engine.ui.ResetInfo();
    engine.visualizer.ResetTurnHighlighting();
    engine.ResetRooms(fullReset);
    engine.tutorials.ResetEngine(fullReset);
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();

    // The views are cleared, and waited for, before the board that they show is emptied.
    co_await engine.visualizer.ResetViews();
    engine.visualizer.ResetFireflies();
    engine.board.Reset();
    engine.cameraShaker.ResetShake();
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
}

platform::Routine LevelLifeCycle::RunLevel() {
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
    engine.ui.SetBackground(level.levelKind);
    // Colours are settled before the turn check, which looks at them, and before the views, so
    // that the board appears as it will be played. Roulette levels skip the turn check.
    engine.colorChoice.RandomizeElementsColors();
    co_await platform::NextStep();
    if (level.levelKind != M3LevelKind::Roulette) {
        engine.Rule().OnElementsChanged();
        engine.turnCheck.CheckTurn(true, true);
        co_await platform::NextStep();
    }
    co_await CreateBoard();
    // Ready isn't yet in play: the board is complete, but touches are dropped until LetPlayerPlay.
    stage = Stage::Ready;
    engine.soundManager.PlayMusic("gameplay"_sound, true,
                                  {.delayFadeIn = 1, .fadeOutDuration = 2, .fadeInDuration = 2});
    engine.inputMarkers.OnLevelRuns(true);
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
    // Listeners are told after the views exist and the stage is set.
    Match3Callbacks::OnLevelLoaded().Raise();
    engine.visualizer.PlayHeloweenParticles();
}

platform::Routine LevelLifeCycle::CreateBoard() {
    co_await engine.visualizer.ResetViews();
    engine.ui.ResetEffects();
    Board& board = engine.board;
    // Goes over the largest possible board and not just the used rows and columns, so the places
    // outside the tier get a view as well.
    for (int row = 0; row < board.MaxRows(); ++row) {
        for (int column = 0; column < board.MaxColumns(); ++column) {
            CreateViewsAt({row, column});
            if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
        }
    }
    for (M3Conveyor* conveyor : board.Conveyors()) {
        if (!conveyor) continue;
        engine.visualizer.CreateConveyorView(*conveyor);
        if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
    }
    co_await platform::NextStep();
}

void LevelLifeCycle::CreateViewsAt(Position at) {
    Board& board = engine.board;
    // A place without a cell gets a hole, so the view calls below have a cell to work with.
    M3Cell& cell = board.Cells().At(at) ? *board.Cells().At(at) : board.MakeHole(at);
    engine.visualizer.CreateM3CellView(cell, board.LevelTileKind(), engine.refill.ShownOnSpawner(cell));
    engine.visualizer.UpdateCellBlockerView(cell, engine.cellDamage.GetTopazCell(cell), board.LevelTileKind(), 0);
    engine.visualizer.UpdateCellDynamicBlockerView(cell, 0);
    if (M3Element* element = board.Elements().At(at)) {
        // The piece takes over its cell's gravity before its view is made.
        element->animationGravity = cell.gravity;
        engine.visualizer.CreateAndShowElementView(*element);
    }
    if (M3Wall* wall = board.HorizontalWalls().At(at)) engine.visualizer.CreateWallView(*wall);
    if (M3Wall* wall = board.VerticalWalls().At(at)) engine.visualizer.CreateWallView(*wall);
    // The cast gives null for an empty place as well as for a way of another kind, and both are
    // skipped.
    if (auto* way = dynamic_cast<M3HeartsLine*>(board.Ways().At(at))) engine.visualizer.CreateHeartWayView(*way);
}

// Needs a board that RunLevel has finished, or one already in play. Tutorials are shown in a real
// game only, and the turn machine gets its state last, when input and hint are set.
void LevelLifeCycle::LetPlayerPlay(bool needChangeInputState, bool needToShowTooltips) {
    if (stage == Stage::NotReady) return;  // moves that were bought may come after the player has left or restarted
    stage = Stage::InPlay;
    engine.bonusCreation.CheckBonusesForWickSound();
    engine.match3Container.SetActive(true);
    if (needChangeInputState) engine.manager.SetUIInputEnabled(true);
    engine.moveHint.PlayHighlight();
    if (needToShowTooltips && engine.manager.IsGame()) {
        engine.tutorials.RunTutorialDialogs(true);
        engine.tutorials.CheckToShowLevelKindTutorials();
        engine.tutorials.CheckFingersTutorialBeforePlayerTurn();
    }
    engine.turnMachine.SetGameState(M3GameState::TurnAnimation);
}

// What the turn that is playing was still about to do does not happen.
void LevelLifeCycle::TakeBoardFromPlayer() {
    // With this stage a LetPlayerPlay that is still on its way returns without effect.
    stage = Stage::NotReady;
    engine.mainFlow.Reset();
    engine.turnMachine.SetGameState(M3GameState::Preparing);
}

// The stage changes here and not in the routine, so the board is closed to touches as soon as the
// call is made. The routine is kept so that a full reset can stop it halfway.
void LevelLifeCycle::StartSwitchToNextTier(bool isRestart) {
    stage = Stage::NotReady;
    switchTierCor = engine.Start(SwitchOrLeave(isRestart));
}

platform::Routine LevelLifeCycle::SwitchOrLeave(bool isRestart) {
    // The message is copied because the exception ends with its handler. Logging and leaving the
    // level come after that, so a tier that fails to load takes the player out and doesn't leave
    // an empty screen.
    std::string problem;
    try {
        co_await SwitchToNextTier(isRestart);
        co_return;
    } catch (const std::exception& error) {
        problem = error.what();
    }
    platform::LogError("The next board can't be played: {}", problem);
    engine.manager.FreeExitLevel();
}

platform::Routine LevelLifeCycle::SwitchToNextTier(bool isRestart) {
    if (!isRestart) engine.ui.SwitchToNextTier();
    // Both are read now because the reset and the next tier's setup come before they are used.
    const int remembered = engine.turn.turnLimit;
    const bool hadTurnLimit = engine.turn.levelLimit == M3LimitKind::Turn;
    if (!engine.hints.Teaches(Lesson::DialogsOverTheSwitch)) engine.ui.HideAllDialogs();

    // The move isn't waited for. It runs beside the goal panel's, which has the same duration, so
    // waiting for the panel covers both before the reset begins.
    MoveMatch3Field({}, SwitchFromPosition, platform::Ease::InCubic);
    co_await engine.ui.MoveTasksViewCoroutine(GoalPanelOut, SwitchTierDuration);
    co_await ResetEngine(false);
    // A restart begins with the first tier again, so the queue is rebuilt from the cached level.
    // On an ordinary switch it still holds the tiers that are left.
    if (isRestart) levelTiers = PlayableTiers(*cachedLevel);
    engine.ui.Setup();
    co_await PrepareNextTier(true);
    co_await RunLevel();

    // After a restart the same board returns from the side it left by, at -20; a new tier comes in
    // from the other side, at 20.
    MoveMatch3Field(isRestart ? SwitchFromPosition : SwitchToPosition, {}, platform::Ease::OutCubic);
    co_await engine.ui.MoveTasksViewCoroutine(0, SwitchTierDuration);
    engine.tutorials.CheckFingersTutorialBeforePlayerTurn();
    if (level.IsMain() && hadTurnLimit) {
        // Each call adds a single turn, so the limit grows step by step while the UI shows the
        // turns that were carried over.
        const std::function<void()> onAdd = [this] { engine.turnMachine.ChangeTurnLimitBy(1); };
        co_await engine.ui.AddTurnsCoroutine(remembered, onAdd);
    }
    LetPlayerPlay(true, true);
    if (!isRestart) engine.tutorials.TryProcessTutorial(0);  // after a restart lessons wait for the goals to be read
    engine.preBoosters.CheckAvailablePreboosters();
}

// The routine is stopped first, as it could start another move. Then the running move is ended,
// because it would pull the container away from the zero position set last.
void LevelLifeCycle::ResetSwitchTierCor() {
    switchTierCor.Stop();
    switchTierCor = {};
    platform::KillTweensOf(engine.match3Container);
    engine.match3Container.SetPosition({});
}

// The board hurries where nobody sees it, so that the screen is hardly ever without a board.
void LevelLifeCycle::MoveMatch3Field(platform::Vector2 from, platform::Vector2 to, platform::Ease ease) {
    // The field jumps to its start, so the move doesn't depend on where an earlier one ended.
    engine.match3Container.SetPosition(from);
    platform::MoveTo(engine.match3Container, to).Over(SwitchTierDuration).With(ease).Play();
}

// Plays the cached level again from its first tier by way of the tier switch, without a full
// reset. The board is taken from the player before the steps and collected things are forgotten,
// so that a turn still playing can't add to them.
void LevelLifeCycle::RestartLevel(bool resetTurns) {
    if (!CanRestartLevel()) return;
    TakeBoardFromPlayer();
    engine.turnMachine.ForgetSteps();
    engine.roomObjects.ForgetCollected();
    engine.coins.ForgetMarbles();
    if (resetTurns) engine.turnMachine.SpendLimit();
    // The switch counts up from here, so the level starts again at tier 0.
    level.tierIndex = -1;
    engine.manager.counters.isTurnMade = false;
    StartSwitchToNextTier(true);

    engine.progress.IncRealAttemptCountForM3LevelKind(level.levelKind);
    engine.progress.IncAttemptCountForM3LevelKind(level.levelKind);
    engine.analytics.SendLevelStart(level.levelKind, /*isRestart=*/true);
    engine.windows.SetUIVisibility(true);
}

// When the engine isn't open it goes straight to the callback, so a caller gets its answer in both
// cases. The callback may be empty.
platform::Routine LevelLifeCycle::StopM3Engine(std::function<void()> onComplete) {
    if (isOpen) {
        const double started = platform::Clock::RealNow();
        TakeBoardFromPlayer();
        engine.soundManager.StopContinuousSounds();
        co_await platform::NextStep();
        engine.inputMarkers.OnLevelRuns(false);
        engine.ui.SetBackgroundParticlesActive(false);
        onSizeChanged.End();
        engine.matchInput.Unsubscribe();
        // The full reset also stops a tier switch that is under way, so it can't bring the board
        // back after the level was left.
        co_await ResetEngine(true);
        engine.match3Container.SetActive(false);
        isOpen = false;
        // Taken before the wait, so the logged duration leaves out the extra step.
        const double stopped = platform::Clock::RealNow();
        co_await platform::NextStep();
        engine.camera.SetEnabled(false);
        engine.ui.HideMatchWindow();
        platform::LogInfo("StopEngine Duration = {}", stopped - started);
        // The registered UI is asked separately from the engine's own, and there may be none.
        if (MatchUIBase* registered = MatchDependencies::Instance().UI) registered->HideMatchWindow();
    }
    if (onComplete) onComplete();
}

}  // namespace engine
