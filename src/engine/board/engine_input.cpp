/*
 * Turns screen points into board places and passes pointer input on. Both lookups go through
 * TouchedPosition, so piece and cell are found by the same conversion: screen to world by the
 * camera, then world to grid by the board. What a touch means is decided by the current rule.
 */
#include "engine/board/engine_input.h"

#include "engine/board/board.h"
#include "engine/board/board_rooms.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "platform/asked_names.h"

namespace engine {

void EngineInput::ProcessInput(InputType type, const PointerData& data) { rooms.Rule().ProcessInput(type, data); }

void EngineInput::ChangeInputPanelState(bool state) { rooms.matchInput.SetActive(state); }

M3Element* EngineInput::GetTouchedElementSimple(platform::Vector2 screenPoint) const {
    return rooms.board.GetElementAt(TouchedPosition(screenPoint));
}

M3Cell* EngineInput::GetTouchedCellSimple(platform::Vector2 screenPoint) const {
    return rooms.board.GetCellAt(TouchedPosition(screenPoint));
}

Position EngineInput::TouchedPosition(platform::Vector2 screenPoint) const {
    return rooms.board.TransformPointToGrid(rooms.camera.ScreenToWorld(screenPoint));
}

// The two BonusMatchAround kinds get a fixed sound here; the other kinds play the Touch sound of
// their own view.
void EngineInput::PingElement(M3Element& element) {
    rooms.visualizer.AnimateElementNoAction(element);
    if (element.kind == M3ElementKind::BonusMatchAround || element.kind == M3ElementKind::BonusMatchAroundFiller)
        rooms.soundManager.PlaySound("sfx_duck_tap"_sound);
    else
        rooms.visualizer.PlayViewSound(element, ViewSound::Touch);
}

}  // namespace engine
