#pragma once

#include "engine/model/board_entities.h"
#include "engine/ports/match_input_base.h"

namespace engine {

struct BoardRooms;

// The engine's edge towards the player's pointer: what lies under a screen point, and input on or off.
class EngineInput {
public:
    explicit EngineInput(BoardRooms& allRooms) : rooms(allRooms) {}

    void ProcessInput(InputType type, const PointerData& data);
    void ChangeInputPanelState(bool state);
    M3Element* GetTouchedElementSimple(platform::Vector2 screenPoint) const;
    M3Cell* GetTouchedCellSimple(platform::Vector2 screenPoint) const;
    void PingElement(M3Element& element);  // the answer to a touch, whatever comes of it

private:
    Position TouchedPosition(platform::Vector2 screenPoint) const;

    BoardRooms& rooms;
};

}  // namespace engine
