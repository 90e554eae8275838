/*
 * Hands the stored move to the visualizer as a hint, unless no move is stored or the tier is
 * already won.
 */
#include "engine/rules/move_hint.h"

#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

void MoveHint::HighlightTurn(bool needPause) {
    if (highlightedTurn && !rooms.finalBlow.IsTierWon()) rooms.visualizer.HighlightTurn(*highlightedTurn, needPause);
}

void MoveHint::PlayHighlight() { rooms.visualizer.PlayHighlight(); }

}  // namespace engine
