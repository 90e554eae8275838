/*
 * Passes pointer input on to the rule, switches the input panel, and finds the piece or cell under
 * a point of the screen. It keeps no state of the touch itself.
 */
#include "engine/core/engine_input.h"

#include "engine/core/board.h"
#include "engine/core/board_camera.h"
#include "engine/core/m3_engine_line.h"
#include "engine/core/match_services_base.h"
#include "engine/core/match_strategy.h"
#include "engine/core/match_visualizer_base.h"

namespace engine {

void EngineInput::ProcessInput(InputType type, const PointerData& data) { engine.Rule().ProcessInput(type, data); }

void EngineInput::ChangeInputPanelState(bool state) { engine.matchInput.SetActive(state); }

M3Element* EngineInput::GetTouchedElementSimple(platform::Vector2 screenPoint) const {
    return engine.board.GetElementAt(TouchedPosition(screenPoint));
}

M3Cell* EngineInput::GetTouchedCellSimple(platform::Vector2 screenPoint) const {
    return engine.board.GetCellAt(TouchedPosition(screenPoint));
}

// The camera turns the screen point into a world point first, since the board's grid is reckoned
// from that. Both look-ups go through here, so the same point gives a piece and a cell at one
// position.
Position EngineInput::TouchedPosition(platform::Vector2 screenPoint) const {
    return engine.board.TransformPointToGrid(engine.camera.ScreenToWorld(screenPoint));
}

// Answers a touch with animation and sound only; the two match-around kinds add a second sound to
// their touch sound.
void EngineInput::PingElement(M3Element& element) {
    engine.visualizer.AnimateElementNoAction(element);
    engine.visualizer.PlayViewSound(element, ViewSound::Touch);
    if (element.kind == M3ElementKind::BonusMatchAround || element.kind == M3ElementKind::BonusMatchAroundFiller)
        engine.services.PlaySound("sfx_duck_tap", 1);
}

}  // namespace engine
