/*
 * Takes souvenirs off the board at exit cells. DropOut picks the pieces and DropOutSouvenir
 * empties their slots at once, while score, coins, sound and view removal are set for the time
 * when the fall is seen to end. Refill calls DropOut at the start of each cycle, so that the slots
 * are free for the drop pass that follows.
 */
#include "engine/rules/pieces/souvenirs.h"

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/coins.h"
#include "engine/rules/destruction.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/asked_names.h"

namespace engine {

bool Souvenirs::DropOut() {
    if (!canDropOutSouvenirs) return false;
    bool left = false;
    for (M3Element* piece : rooms.board.EnumerateElements()) {
        if (piece->kind != M3ElementKind::Souvenir || piece->blocker) continue;
        const M3Cell* cell = rooms.board.GetCellAt(piece->GetPosition());
        // A wall on the side that gravity points to closes the exit.
        if (!cell || !cell->hasExit || rooms.board.GetWall(piece->GetPosition(), ToPosition(cell->gravity))) continue;
        DropOutSouvenir(*piece);
        piece->justDropped = true;
        left = true;
    }
    return left;
}

void Souvenirs::DropOutSouvenir(M3Element& piece) {
    constexpr int Score = 1000;
    const Position at = piece.GetPosition();
    rooms.visualizer.AnimateFallBounce(piece, piece.flowDelay);
    const double gone = piece.flowDelay + Drops::SouvenirDisappearDelay;
    rooms.board.SetElementAt(at, nullptr);
    // The slot is empty now but looks taken until then. Refill::MoveIn, for one, starts a new
    // piece at its cell's flowDelay, so without this it would overlap the leaving souvenir.
    rooms.board.Cells().At(at)->flowDelay = gone;
    rooms.scores.ScoreEarnedThisLoop(Score, gone);
    rooms.coins.GenerateCoinRewardForElementAtDelay(piece, gone + 0.15);
    rooms.destruction.OnElementDestroy(piece, M3DamageType::DropOut, at, gone);
    rooms.mainFlow.InsertCallback(gone - Drops::SouvenirDisappearDelay / 2,
                                  [this, at] { rooms.ui.ShowSouvenirOutEffect(rooms.board.WorldPosition(at)); });
    // The pointer is used after the piece has lost its slot, so the element must live on until
    // this callback has run.
    rooms.mainFlow.InsertCallback(gone, [this, souvenir = &piece] {
        rooms.soundManager.PlaySound("Key drop"_sound);
        rooms.visualizer.TryRemoveM3ElementViewForElem(*souvenir);
    });
}

}  // namespace engine
