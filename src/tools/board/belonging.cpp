/*
 * Finds the pieces of a board that belong together, without changing the field. WholeOf chooses a
 * search by the type or kind of the piece: cupcakes and molds are walked along their connections,
 * squares are cut out by a scan of the board, and a large piece is found by asking the roots which
 * cells they cover. Conveyors use the same walk as cupcakes, but on their own layer.
 */
#include "tools/board/belonging.h"

#include <algorithm>
#include <set>

#include "engine/model/kind_conversions.h"

namespace tools {
namespace {

using engine::M3Element;
using engine::M3ElementKind;

// Goes from piece to piece by the sides on which each is joined to the next.
template <typename Piece, typename Next>
std::vector<Piece*> Connected(Piece& first, const Next& next) {
    // The list is both result and queue: pieces added at the end are visited later by index, which
    // stays valid when the vector grows. Each piece enters once, so rings end too. A link counts
    // in the direction it is followed, even if the neighbour doesn't point back.
    std::vector<Piece*> found{&first};
    for (std::size_t i = 0; i < found.size(); ++i) {
        for (const engine::M3Direction direction : found[i]->connectDirections.directions) {
            Piece* other = next(found[i]->GetPosition() + direction);
            if (other && std::ranges::find(found, other) == found.end()) found.push_back(other);
        }
    }
    return found;
}

// Nothing says which four pieces are one square, so a square begins at each that is not in one yet, row by row.
std::vector<M3Element*> SquareOf(const Field& field, const M3Element& piece) {
    // In a block four wide and two high, the first corner takes columns 0 and 1 and the next free
    // one takes 2 and 3, so neighbours in columns 1 and 2 stay apart.
    std::set<const M3Element*> taken;
    for (M3Element* corner : field.Elements()) {
        if (!corner || corner->kind != M3ElementKind::MatchRound || taken.contains(corner)) continue;
        std::vector<M3Element*> square;
        for (const Position step : {Position{}, Position::Right, Position::Down, Position::DownRight}) {
            M3Element* part = field.Elements().At(corner->GetPosition() + step);
            // The insertion fails for a piece that an earlier square has, so squares don't overlap
            // and may hold fewer than four.
            if (part && part->kind == M3ElementKind::MatchRound && taken.insert(part).second) square.push_back(part);
        }
        if (std::ranges::find(square, &piece) != square.end()) return square;
    }
    return {};
}

std::vector<M3Element*> LargePieceOf(const Field& field, M3Element& piece) {
    const auto with = [&](const engine::M3MulticellElement& root) {
        // Looked up by position because root is const here, while the result needs pointers that
        // are not.
        std::vector<M3Element*> whole{field.Elements().At(root.GetPosition())};
        for (const Position step : root.Fillers) {
            M3Element* filler = field.Elements().At(root.GetPosition() + step);
            // A cell that is empty or holds something else is left out, so a root with three
            // Fillers gives at most four pieces.
            if (filler && engine::IsMulticellFillerKind(filler->kind)) whole.push_back(filler);
        }
        return whole;
    };
    for (const M3Element* other : field.Elements()) {
        // The cast gives null for an empty cell as well as for other pieces.
        const auto* root = dynamic_cast<const engine::M3MulticellElement*>(other);
        if (!root) continue;
        const std::vector<M3Element*> whole = with(*root);
        if (std::ranges::find(whole, &piece) != whole.end()) return whole;
    }
    // A piece that no root covers stands for itself.
    return {&piece};
}

}  // namespace

std::vector<M3Element*> WholeOf(const Field& field, M3Element& piece) {
    // A vector of pointers to a derived type doesn't convert to one of base pointers, so they are
    // copied singly.
    const auto all = [](const auto& pieces) { return std::vector<M3Element*>(pieces.begin(), pieces.end()); };
    if (auto* pair = dynamic_cast<engine::M3HeartPair*>(&piece)) return {pair->main};
    if (piece.kind == M3ElementKind::MatchRound) return SquareOf(field, piece);
    if (auto* mold = dynamic_cast<engine::M3MoldElem*>(&piece)) return all(GetFullMoldFrom(field, *mold));
    if (auto* cupcake = dynamic_cast<engine::M3CupcakeElem*>(&piece)) return all(GetFullCupcakeFrom(field, *cupcake));
    return engine::IsMulticellKind(piece.kind) ? LargePieceOf(field, piece) : std::vector{&piece};
}

std::vector<engine::M3CupcakeElem*> GetFullCupcakeFrom(const Field& field, engine::M3CupcakeElem& piece) {
    // PieceAt gives null for a piece of another type, which ends the walk there.
    return Connected(piece, [&](Position at) { return PieceAt<engine::M3CupcakeElem>(field, at); });
}

std::vector<engine::M3MoldElem*> GetFullMoldFrom(const Field& field, engine::M3MoldElem& piece) {
    return Connected(piece, [&](Position at) { return PieceAt<engine::M3MoldElem>(field, at); });
}

std::vector<engine::M3Conveyor*> GetFullConveyorFrom(const Field& field, engine::M3Conveyor& belt) {
    return Connected(belt, [&](Position at) { return field.Conveyors().At(at); });
}

bool HeartWayCanBeDrawedAt(const Field& field, Position at, bool isHeart) {
    if (!field.GetCellAt(at) || field.Ways().At(at)) return false;
    const M3Element* piece = field.Elements().At(at);
    // An empty cell suits both cases. One with a MatchRound on it refuses a heart but lets a way
    // pass.
    return !piece || (!isHeart && piece->kind != M3ElementKind::Heart && piece->kind != M3ElementKind::HeartPair);
}

}  // namespace tools
