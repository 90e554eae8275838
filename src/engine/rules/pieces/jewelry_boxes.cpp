/*
 * Toggles unblocked jewelry boxes between one and two lives, but leaves them as they are while a
 * charged rocket waits.
 */
#include "engine/rules/pieces/jewelry_boxes.h"

#include "engine/board/board.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

void JewelryBoxes::ChangeJewelryBoxesState() {
    if (rooms.rockets.HaveCharged()) return;
    for (M3Element* box : rooms.board.GetAllElementsOfKind(M3ElementKind::JewelryBox)) {
        // Lives outside 1 and 2 stay untouched, so a box at 0 isn't revived.
        if (box->blocker || box->lives < 1 || box->lives > 2) continue;
        box->SetLives(box->lives == 2 ? 1 : 2);
        rooms.visualizer.UpdateElemLives(*box, box->lives);
    }
}

}  // namespace engine
