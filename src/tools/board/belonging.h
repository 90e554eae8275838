#pragma once

#include <vector>

#include "engine/model/field.h"
#include "engine/model/special_elements.h"

namespace tools {

using engine::Field;
using engine::Position;

template <typename Piece>
Piece* PieceAt(const Field& field, Position at) {
    return dynamic_cast<Piece*>(field.Elements().At(at));
}

// Everything that a piece is a part of: a cupcake, a mold, a square of four, a large piece with its fillers. Of a heart
// its first half stands for all, and most pieces stand for themselves.
std::vector<engine::M3Element*> WholeOf(const Field& field, engine::M3Element& piece);

std::vector<engine::M3CupcakeElem*> GetFullCupcakeFrom(const Field& field, engine::M3CupcakeElem& piece);
std::vector<engine::M3MoldElem*> GetFullMoldFrom(const Field& field, engine::M3MoldElem& piece);
std::vector<engine::M3Conveyor*> GetFullConveyorFrom(const Field& field, engine::M3Conveyor& belt);

// With isHeart: a heart may begin or end here. Without: its way may lead over the square.
bool HeartWayCanBeDrawedAt(const Field& field, Position at, bool isHeart);

}  // namespace tools
