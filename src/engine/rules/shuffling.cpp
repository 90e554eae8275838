/*
 * Carries out changes of place on the board and on screen. A plain swap updates the board, then
 * hands the animation and its callback to the visualizer. A shuffled piece glides straight or
 * spirals to its place, and the brush holds input back for a while.
 */
#include "engine/rules/shuffling.h"

#include <utility>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/game_windows.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr double ShuffleDuration = 1;

}  // namespace

void Shuffling::SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete) {
    rooms.board.SwapElementsPositions(first, second);
    rooms.visualizer.SwapElements(first, second, std::move(onComplete));
}

void Shuffling::AnimateElementShuffle(M3Element& element, bool isTornado) {
    // The target is read from the piece's own position, so that must already be the new one when
    // this is called.
    const platform::Vector2 target = rooms.board.GenerateM3Position(element.GetPosition());
    if (!isTornado) {
        rooms.drops.CreateElementMoveTween(element, ShuffleDuration, 0, target, element.row, platform::Ease::Linear);
        return;
    }
    constexpr double BrushDelay = 1;
    if (!rooms.visualizer.StartSpiralMoveCoroutine(element, ShuffleDuration, target, element.row)) {
        platform::LogWarning("No view for element move tween");
        return;
    }
    // Comes to 1 + 1 = 2. Without a view the method has returned by now and both delays keep their
    // old values.
    element.flowDelay = ShuffleDuration + BrushDelay;
    element.selectionAvailableDelay = element.flowDelay;
}

void Shuffling::StartBrush() {
    toranoEffect = rooms.visualizer.CreateEffectNamed("Booster_brush"_template, {});
    rooms.cameraShaker.Animate(ShakeReason::Evobomb4);
    rooms.windows.SetInteractionState(false);
    constexpr double InputPause = 2.8;
    platform::Sequence pause = rooms.mainFlow.NewSequenceBeside();
    pause.Insert(ShuffleDuration * InputPause, [this] {
        rooms.windows.SetInteractionState(true);
        platform::LogInfo("End shuffle");
    });
    // A sequence killed before 2.8 has passed must still give input back, or the windows would
    // stay locked.
    pause.OnKill([this] { rooms.windows.SetInteractionState(true); });
    pause.Play();
}

}  // namespace engine
