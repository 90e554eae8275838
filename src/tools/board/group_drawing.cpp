/*
 * Turns the squares that the pointer passes into cupcakes, molds and hearts. For cupcakes and
 * molds, group holds the squares of the one being drawn: a first touch on an existing piece takes
 * up the whole of it, and new squares have to adjoin it. Each change to them is a history step of
 * its own. The way of a heart grows beside the board in curDrawingHeartLines, with a preview
 * rebuilt after each change, and becomes a piece only in EndDrawElement. That call also empties
 * both lists, so it has to come between two drawings.
 */
#include "tools/board/group_drawing.h"

#include <algorithm>
#include <array>

#include "engine/model/directions.h"
#include "tools/board/belonging.h"

namespace tools {
namespace {

using engine::M3CupcakeElem;
using engine::M3Direction;
using engine::M3MoldElem;

constexpr std::array Sides{M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};
// Only molds link across corners. JoinsGroup still asks for a shared side, so a square that
// touches the group at a corner alone is refused, while one that is let in is linked to its
// diagonal neighbours too.
constexpr std::array AllAround{M3Direction::Up,   M3Direction::UpRight,   M3Direction::UpLeft,   M3Direction::Right,
                               M3Direction::Down, M3Direction::DownRight, M3Direction::DownLeft, M3Direction::Left};

bool Contains(const std::vector<Position>& squares, Position at) {
    return std::ranges::find(squares, at) != squares.end();
}

}  // namespace

bool GroupDrawing::IsOfGroup(Position at) const { return Contains(group, at); }

// An empty group lets any square in, which is how a new cupcake or mold starts.
bool GroupDrawing::JoinsGroup(Position at) const {
    return group.empty() || std::ranges::any_of(Sides, [&](M3Direction side) { return IsOfGroup(at + side); });
}

// The piece on a square, when it is of the group. An empty group first takes up all of that piece's cupcake or mold.
template <typename Piece, typename Find>
Piece* GroupDrawing::TakeUp(Position at, const Find& findGroup) {
    auto* piece = PieceAt<Piece>(*tier, at);
    if (piece && group.empty())
        for (const Piece* part : findGroup(*tier, *piece)) group.push_back(part->GetPosition());
    // Once the group has squares, a piece of another cupcake or mold gives null, so dragging
    // across it leaves it alone.
    return piece && IsOfGroup(at) ? piece : nullptr;
}

// A link has to stand on both sides: if the group lies to the Left of the new piece, its record
// gets Left and the neighbour gets Right. Kind, Row and Column must be set before the call. The
// neighbours' changes go into the current undo record, so this belongs inside AsOneStep, together
// with putting the piece.
template <typename Directions, typename Record>
void GroupDrawing::JoinNeighbours(const Directions& directions, Record& piece) {
    for (const M3Direction direction : directions) {
        const Position at = Position{piece.Row, piece.Column} + direction;
        if (!IsOfGroup(at)) continue;
        piece.Connections.Directions.push_back(direction);
        const auto join = [&](auto* next) {
            if (next)
                tier.ChangePiece(*next,
                                 [&](auto& it) { it.connectDirections.AddDirection(engine::Invert(direction)); });
        };
        if (piece.Kind == engine::M3ElementKind::Mold)
            join(PieceAt<M3MoldElem>(*tier, at));
        else
            join(PieceAt<M3CupcakeElem>(*tier, at));
    }
}

bool GroupDrawing::DrawCupcake(Position at, int lives) {
    if (!tier->GetCellAt(at)) return false;
    if (tier->elements.At(at)) {
        // Drawing over a part sets the lives of that part alone. Equal lives make no step, but the
        // answer is still true.
        auto* piece = TakeUp<M3CupcakeElem>(at, GetFullCupcakeFrom);
        if (piece && piece->lives != lives)
            tier.AsOneStep([&] { return tier.ChangePiece(*piece, [&](auto& it) { it.SetLives(lives); }), true; });
        return piece != nullptr;
    }
    if (!JoinsGroup(at)) return false;
    return tier.AsOneStep([&] {
        engine::M3CupcakeElementModel piece;
        piece.Kind = engine::M3ElementKind::Cupcake;
        piece.Row = at.Row;
        piece.Column = at.Column;
        piece.Lives = lives;
        piece.direction = M3Direction::None;
        JoinNeighbours(Sides, piece);
        tier.PutPiece(piece);
        group.push_back(at);
        return true;
    });
}

bool GroupDrawing::DrawMold(Position at, int count) {
    if (!tier->GetCellAt(at)) return false;
    if (!tier->elements.At(at)) return JoinsGroup(at) && AddMold(at, count);
    auto* piece = TakeUp<M3MoldElem>(at, GetFullMoldFrom);
    return piece && ChangeMold(*piece, count);
}

// The newest piece counts for all.
bool GroupDrawing::AddMold(Position at, int count) {
    return tier.AsOneStep([&] {
        const auto* first = group.empty() ? nullptr : PieceAt<M3MoldElem>(*tier, group.front());
        engine::M3MoldElementModel piece;
        piece.Kind = engine::M3ElementKind::Mold;
        piece.Row = at.Row;
        piece.Column = at.Column;
        piece.Lives = 1;
        piece.direction = M3Direction::None;
        piece.MoldKind = first ? first->targetKind : engine::M3MoldKind::None;
        piece.Count = count;
        piece.IsCounter = true;
        JoinNeighbours(AllAround, piece);
        // Two parts with count 5 and a new one with 6 end up all at 6, with only the new one
        // counting. Parts that are so already add nothing to the undo record.
        for (const Position of : group) {
            auto* other = PieceAt<M3MoldElem>(*tier, of);
            if (!other || (!other->isCounter && other->targetCount == count)) continue;
            tier.ChangePiece(*other, [&](M3MoldElem& it) {
                it.isCounter = false;
                it.targetCount = count;
            });
        }
        tier.PutPiece(piece);
        group.push_back(at);
        return true;
    });
}

// Makes this part the one that counts and gives the whole group the count. If nothing differs, the
// deed says false and no step is written.
bool GroupDrawing::ChangeMold(M3MoldElem& piece, int count) {
    tier.AsOneStep([&] {
        bool hasChanged = false;
        for (const Position of : std::vector(group)) {
            auto* part = PieceAt<M3MoldElem>(*tier, of);
            const bool counts = part == &piece;
            if (!part || (part->isCounter == counts && part->targetCount == count)) continue;
            tier.ChangePiece(*part, [&](M3MoldElem& it) {
                it.isCounter = counts;
                it.targetCount = count;
            });
            hasChanged = true;
        }
        return hasChanged;
    });
    return true;
}

// ---- Hearts

bool GroupDrawing::DrawHeartsWay(Position at) {
    std::vector<Position>& line = curDrawingHeartLines;
    // With a way A B C D, D changes nothing, C takes D off, A or B ends the drawing, and any other
    // square extends it. The order of the tests matters: a way of one square has no end() - 2, and
    // has returned before that is asked.
    const auto found = std::ranges::find(line, at);
    if (found == line.end()) return ExtendWay(at);
    if (found == line.end() - 1) return false;
    if (found != line.end() - 2) return EndDrawElement(), true;
    line.pop_back();  // the pointer went back
    UpdateDrawingHearts();
    return true;
}

bool GroupDrawing::ExtendWay(Position to) {
    std::vector<Position>& line = curDrawingHeartLines;
    std::vector<Position> added{to};
    if (!line.empty()) {
        const Position last = line.back();
        // A square off the row and the column of the last one adds nothing, and the way can still
        // go on from where it was.
        if (to.Row != last.Row && to.Column != last.Column) return true;
        const Position step{(to.Row > last.Row) - (to.Row < last.Row),
                            (to.Column > last.Column) - (to.Column < last.Column)};
        added.clear();
        // The pointer may skip squares, so those between are filled in: from column 1 to column 4
        // of a row, 2, 3 and 4 are added.
        for (Position at = last + step; added.empty() || added.back() != to; at = at + step) added.push_back(at);
    }
    // All squares are tested before one is added, so a refusal leaves the way as it was.
    for (const Position at : added)
        if (!HeartWayCanBeDrawedAt(*tier, at, line.empty()) || Contains(line, at)) return false;
    line.insert(line.end(), added.begin(), added.end());
    UpdateDrawingHearts();
    return true;
}

// Needs at least one square, since front() is read. The first square is both the heart's place and
// the start of Lines.
engine::M3HeartsElementModel GroupDrawing::HeartOfWay() const {
    engine::M3HeartsElementModel heart;
    heart.Kind = engine::M3ElementKind::Heart;
    heart.Row = curDrawingHeartLines.front().Row;
    heart.Column = curDrawingHeartLines.front().Column;
    heart.Lives = 1;
    heart.direction = M3Direction::None;
    for (const Position at : curDrawingHeartLines) heart.Lines.push_back({at.Row, at.Column});
    return heart;
}

void GroupDrawing::UpdateDrawingHearts() {
    curDrawingHeart.reset();
    if (!curDrawingHeartLines.empty()) {
        curDrawingHeart = std::make_unique<engine::M3HeartsElem>();
        curDrawingHeart->Config(HeartOfWay());
        curDrawingHeart->CalcHeartWayAlignment();
    }
    tier.Listener().OnHeartDrawn();
}

bool GroupDrawing::HeartCanBePlacedToLevel() const {
    // The last square is tested here with the same flag as the first one in ExtendWay; squares
    // between went without it.
    return curDrawingHeartLines.size() > 1 && HeartWayCanBeDrawedAt(*tier, curDrawingHeartLines.back(), true);
}

void GroupDrawing::EndDrawElement() {
    group.clear();
    if (curDrawingHeartLines.empty()) return;
    // A way that can't be placed is dropped without a step. The squares are cleared only
    // afterwards, because HeartOfWay reads them.
    if (HeartCanBePlacedToLevel()) tier.AsOneStep([&] { return tier.PutPiece(HeartOfWay()), true; });
    curDrawingHeartLines.clear();
    UpdateDrawingHearts();
}

}  // namespace tools
