/*
 * Answers the board questions that a match rule can share: which cell comes next, how far a piece
 * drops, whose neighbours are hit, which colour a piece gets. The answers come from the board and
 * ColorChoice through the shared rooms, while the two questions about bonuses throw.
 */
#include "engine/rules/common_match_strategy.h"

#include <stdexcept>

#include "engine/board/board.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

M3Cell* CommonMatchStrategy::GetNextCell(Position from, M3Direction direction) {
    return rooms.board.GetCellAt(from + ToPosition(direction));
}

// The answer is one row down at most, or -1 when the cell below is missing or taken.
int CommonMatchStrategy::GetDropRow(Position from) {
    const Position below = from + Position::Down;
    return rooms.board.GetCellAt(below) && !rooms.board.GetElementAt(below) ? below.Row : -1;
}

M3ElementKind CommonMatchStrategy::GenerateBonus(int) {
    throw std::logic_error("The match rule does not say which bonus a match leaves.");
}

M3ElementKind CommonMatchStrategy::GetNextCheatBonus(const M3Element&) {
    throw std::logic_error("The match rule does not say which bonus comes next.");
}

bool CommonMatchStrategy::CanDamageNearby(const M3Element& element, const M3Element& target) {
    return target.destroyColor == M3Color::None || target.destroyColor == element.color;
}

M3Color CommonMatchStrategy::GenerateColorForElement(M3Element&) {
    return rooms.colorChoice.GetRandomAllowedWeightedColor();
}

}  // namespace engine
