/*
 * Counts bombs down by one per turn and, when a timer reaches zero, turns the bomb into a marble
 * and puts ice on it and its neighbours. TakeTier lists the bombs of the board, TakeTurn walks
 * that list, and exploded bombs leave it at the end.
 */
#include "engine/rules/pieces/ice_bombs.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/destruction.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr int LivesOfIce = 3;

}  // namespace

// A piece that already has a blocker is passed over, so a neighbour frozen by one bomb keeps its
// ice unchanged when a second bomb goes off beside it.
bool IceBombs::ElementCanBeTargetForIceBomb(const M3Element& element) {
    return !element.blocker && TraitsOf(element.kind).threat != PieceTraits::Spared;
}

void IceBombs::TakeTier() { iceBombs = rooms.board.GetAllElementsOfKind(M3ElementKind::IceBomb); }

void IceBombs::TakeTurn(double delay) {
    // Removal waits until the loop is over, because Remove erases from the vector being walked.
    std::vector<M3Element*> exploded;
    for (M3Element* bomb : iceBombs) {
        if (--bomb->timerValue != 0) {
            rooms.mainFlow.InsertCallback(delay, [this, bomb] {
                rooms.visualizer.UpdateM3ElementViewForElement(*bomb, bomb->color, bomb->lives);
            });
            continue;
        }
        MakeEffectFromIceBomb(*bomb, delay);
        exploded.push_back(bomb);
    }
    for (const M3Element* bomb : exploded) Remove(*bomb);
}

// The bomb becomes a marble, which freezes together with all pieces around it that can.
void IceBombs::MakeEffectFromIceBomb(M3Element& bomb, double delay) {
    Board& board = rooms.board;
    if (IsBlockedByVine(&bomb)) rooms.destruction.TakeBlockerAlong(bomb, delay);
    std::vector<M3Element*> targets;
    for (int row = -1; row <= 1; ++row) {
        for (int column = -1; column <= 1; ++column) {
            M3Element* near = board.GetElementAt(bomb.GetPosition() + Position{row, column});
            if (near && near != &bomb && ElementCanBeTargetForIceBomb(*near)) targets.push_back(near);
        }
    }
    M3Element& marble = board.MakePiece(M3ElementKind::Marble);
    marble.color = bomb.color;
    board.SetElementPosition(marble, bomb.GetPosition());
    // The new marble joins without the target test, so it is frozen in any case.
    targets.push_back(&marble);
    rooms.visualizer.ReplaceIceBombView(bomb, delay, marble);
    for (M3Element* target : targets) {
        target->blocker = MakeElementBlocker(M3ElementBlockerKind::Ice, LivesOfIce);
        rooms.visualizer.CreateIceBlockerView(delay, *target);
    }
}

}  // namespace engine
