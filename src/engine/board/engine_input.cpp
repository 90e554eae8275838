#include "engine/board/engine_input.h"

#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {

void EngineInput::ProcessInput(InputType type, const PointerData& data) { engine.Rule().ProcessInput(type, data); }

void EngineInput::ChangeInputPanelState(bool state) { engine.matchInput.SetActive(state); }

M3Element* EngineInput::GetTouchedElementSimple(platform::Vector2 screenPoint) const {
    return engine.board.GetElementAt(TouchedPosition(screenPoint));
}

M3Cell* EngineInput::GetTouchedCellSimple(platform::Vector2 screenPoint) const {
    return engine.board.GetCellAt(TouchedPosition(screenPoint));
}

Position EngineInput::TouchedPosition(platform::Vector2 screenPoint) const {
    return engine.board.TransformPointToGrid(engine.camera.ScreenToWorld(screenPoint));
}

void EngineInput::PingElement(M3Element& element) {
    engine.visualizer.AnimateElementNoAction(element);
    engine.visualizer.PlayViewSound(element, ViewSound::Touch);
    if (element.kind == M3ElementKind::BonusMatchAround || element.kind == M3ElementKind::BonusMatchAroundFiller)
        engine.services.PlaySound("sfx_duck_tap", 1);
}

}  // namespace engine
