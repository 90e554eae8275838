#include "engine/turn/turn_check.h"

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/boosters.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/pre_boosters.h"
#include "engine/rules/selection.h"
#include "engine/turn/cheats.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/player_hints.h"
#include "engine/turn/turn_machine.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr int LevelThatTeachesTheShuffle = 17;
constexpr int MostShufflesInARow = 5;  // what they can't mend stays without a move

}  // namespace

bool TurnCheck::CheckTurn(bool atStart, bool highlightPause) {
    IMatchStrategy& rule = engine.Rule();
    if (rule.HasTurn()) {
        highlightedTurn = rule.FindTurnToHighlight({});
        HighlightTurn(highlightPause);
        return !atStart;
    }
    const bool teachesShuffle = engine.level.levelIndex == LevelThatTeachesTheShuffle && engine.turn.turnsMaked == 0;
    if (atStart) {
        if (teachesShuffle || engine.boosters.HasAnyFreeBooster()) return true;
        if (rule.TryGenerateTurn(true, false)) {
            HighlightTurn(false);
            engine.colorChoice.RandomizeElementsColors();
            return false;
        }
        if (engine.preBoosters.HaveSavingBonus()) return true;
        platform::LogError("NO WAY TO GENERATE TURN!!! REPAIR LEVEL!!!");
        return false;
    }
    if (teachesShuffle && engine.level.IsMain()) return true;
    const M3LevelKind kind = engine.level.levelKind;
    const bool mayShuffle =
        kind == M3LevelKind::Main || kind == M3LevelKind::LevelOfTheDay || kind == M3LevelKind::GoldenRush;
    const bool shuffled = mayShuffle && shufflesInARow++ < MostShufflesInARow && Shuffle(true, nullptr);
    return shuffled || engine.boosters.HasAnyFreeBooster() || engine.preBoosters.HaveSavingBonus();
}

void TurnCheck::HighlightTurn(bool needPause) {
    if (highlightedTurn && !engine.finalBlow._mustShowWin) engine.visualizer.HighlightTurn(*highlightedTurn, needPause);
}

void TurnCheck::PlayHighlight() { engine.visualizer.PlayHighlight(); }

bool TurnCheck::Shuffle(bool showMessage, M3Element* tapped) {
    const bool isTornado = tapped != nullptr;
    const bool shuffled = engine.Rule().TryGenerateTurn(false, isTornado);
    if (shuffled) {
        engine.hints.isShaffleTurn = true;
        if (showMessage)
            engine.mainFlow.InsertCallback(
                0, [this] { engine.ui.ShowNoMoves(engine.match3ContainerOffset.WorldPosition(), 0); });
        if (isTornado) StartTornado();
        engine.turn.DoMatchLoopWithoutTurn();  // also before the first move it costs none
        engine.selection.SetSelectedElements({}, nullptr);
    }
    if (engine.level.levelKind == M3LevelKind::ShuffleTest)
        ++(shuffled ? engine.cheats.goodShuffleCount : engine.cheats.badShuffleCount);
    engine.Rule().OnElementsChanged();
    return shuffled;
}

void TurnCheck::StartTornado() {
    toranoEffect = engine.visualizer.CreateEffectNamed("Booster_brush", {});
    engine.cameraShaker.Animate(ShakeReason::Evobomb4);
    engine.services.SetInteractionState(false);
    constexpr double InputPause = 2.8;
    platform::Sequence pause = engine.mainFlow.NewSequenceBeside();
    pause.Insert(ShuffleDuration * InputPause, [this] {
        engine.services.SetInteractionState(true);
        platform::LogInfo("End shuffle");
        engine.Rule().OnElementsChanged();
    });
    pause.OnKill([this] { engine.services.SetInteractionState(true); });
    pause.Play();
}

void TurnCheck::AnimateElementShuffle(M3Element& element, bool isTornado) {
    const platform::Vector2 target = engine.board.GenerateM3Position(element.GetPosition());
    if (!isTornado) {
        engine.drops.CreateElementMoveTween(element, ShuffleDuration, 0, target, element.row, platform::Ease::Linear);
        return;
    }
    constexpr double TornadoDelay = 1;
    if (!engine.visualizer.StartSpiralMoveCoroutine(element, ShuffleDuration, target, element.row)) {
        platform::LogWarning("No view for element move tween");
        return;
    }
    element.flowDelay = ShuffleDuration + TornadoDelay;
    element.selectionAvailableDelay = element.flowDelay;
}

void TurnCheck::Reset() {
    highlightedTurn.reset();
    shufflesInARow = 0;
}

void TurnCheck::SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete) {
    engine.board.SwapElementsPositions(first, second);
    engine.visualizer.SwapElements(first, second, std::move(onComplete));
}

}  // namespace engine
