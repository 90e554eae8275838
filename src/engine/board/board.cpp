/*
 * Keeps the state of the board in play: copies of a tier's cells, fixtures and pieces, and the
 * used window that most searches go through. Prepare sizes the grids first, then the copying
 * methods fill them place by place, and Reset drops it all again. A piece is known twice, by its
 * place in the grid and by its own row and column, and the methods that move pieces must keep the
 * two in step. A second grid remembers where pieces stood before damage. The rest answers
 * questions about falling, blockers and positions for the other rooms.
 */
#include "engine/board/board.h"

#include <algorithm>
#include <cmath>

#include "engine/board/board_rooms.h"
#include "engine/model/m3_tier.h"
#include "engine/model/piece_traits.h"
#include "platform/random.h"

namespace engine {

// The remembered grid and the last touched cell are plain pointers into what Empty clears, so they
// must go along with it.
void Board::Reset() {
    Empty();
    shown = {};
    elementsBeforeDamage.Resize(0, 0);
    levelTileKind = M3CellBlockerKind::None;
    lastTouchedCell = nullptr;
}

void Board::Prepare(const M3Tier& tier) {
    ResizeGrids(tier.MaxRows(), tier.MaxColumns());
    elementsBeforeDamage.Resize(MaxRowCount, MaxColCount);
    shown = tier.UsedWindow();
}

// Walls and belts are copied, so play works on the board's own ones and leaves those of the tier
// as they were. Places without a fixture are skipped.
void Board::CopyFixtures(const M3Tier& tier, Position at) {
    if (const M3Wall* wall = tier.horWalls.At(at)) horWalls.Set(at, &Make<M3Wall>(*wall));
    if (const M3Wall* wall = tier.vertWalls.At(at)) vertWalls.Set(at, &Make<M3Wall>(*wall));
    if (const M3Conveyor* belt = tier.conveyors.At(at)) conveyors.Set(at, &Make<M3Conveyor>(*belt));
    if (tier.keysBunchSpawnIgnores.At(at))
        keysBunchSpawnIgnores.Set(at, &Make<M3KeysBunchSpawnIgnore>(at.Row, at.Column));
}

// The two coins settle which side DropPass tries first when a piece may slide into this cell. Each
// copy takes both from the shared random source, so another number or order of draws shifts what
// later callers get from it.
M3Cell& Board::CopyCell(const M3Cell& source) {
    M3Cell& cell = Make<M3Cell>(source);
    cell.lastSideFallIsLeft = rooms.random.Coin();
    cell.lastInsideFallIsLeft = rooms.random.Coin();
    cells.Set(cell.GetPosition(), &cell);
    return cell;
}

M3Cell& Board::MakeHole(Position at) {
    M3Cell& hole = Make<M3Cell>(at.Row, at.Column);
    hole.isNoCell = true;
    cells.Set(at, &hole);
    return hole;
}

// A coin is tossed for a spring without a given direction alone; other kinds leave the random
// source untouched. A spring learns its direction in the constructor, so its place is set
// afterwards.
M3Element& Board::MakePiece(M3ElementKind kind, Position at, std::optional<bool> isHorizontal) {
    if (kind != M3ElementKind::Spring) {
        M3Element& piece = Make<M3Element>(at.Row, at.Column);
        piece.kind = kind;
        return piece;
    }
    M3Element& spring = Make<M3SpringElement>(isHorizontal ? *isHorizontal : rooms.random.Coin());
    spring.row = at.Row;
    spring.col = at.Column;
    return spring;
}

M3Element& Board::CopyPiece(const M3Element& source) { return Keep(source.Copy()); }

M3Portal& Board::MakePortal(const M3Portal& source) {
    return *portals.emplace_back(std::make_unique<M3Portal>(source));
}

// With beforeDamage, places outside the used window give null before the remembered grid is asked.
M3Element* Board::GetElementAt(Position at, bool beforeDamage) const {
    if (!beforeDamage) return GetElementAt(at);
    return shown.Contains(at) ? elementsBeforeDamage.At(at) : nullptr;
}

// A timing of -1 asks for the blocker whatever its lives are. With another timing, a blocker that
// has no lives left by then counts as none, even though it still stands in the cell.
M3CellBlocker* Board::GetCellBlockerAt(Position at, double timing) const {
    const M3Cell* cell = GetCellAt(at, true);
    M3CellBlocker* blocker = cell ? cell->blocker.get() : nullptr;
    if (!blocker || timing == -1) return blocker;
    return blocker->GetLivesAtTiming(timing, blocker->cellBlockerKind == M3CellBlockerKind::Honey) > 0 ? blocker
                                                                                                       : nullptr;
}

M3CellDynamicBlocker* Board::GetCellDynamicBlockerAt(Position at, double timing) const {
    const M3Cell* cell = GetCellAt(at, true);
    M3CellDynamicBlocker* blocker = cell ? cell->dynamicBlocker.get() : nullptr;
    if (!blocker || timing == -1) return blocker;
    return blocker->GetLivesAtTiming(timing, false) > 0 ? blocker : nullptr;
}

// An empty place counts, too, as long as no belt runs through it.
bool Board::CountsForHoney(Position at) const {
    const M3Element* element = GetElementAt(at);
    return !GetConveyorAt(at) && (!element || element->kind != M3ElementKind::BoxWithBolts);
}

bool Board::IsCellHasHoney(Position at) const {
    const M3Cell* cell = GetCellAt(at);
    return cell && cell->blocker && cell->blocker->cellBlockerKind == M3CellBlockerKind::Honey;
}

void Board::SetElementAt(Position at, M3Element* element) {
    if (elements.Contains(at)) elements.Set(at, element);
}

// The old place still points to the element afterwards, so a caller that doesn't fill it, as the
// swap does, has to clear it. Off the grid, the row and column change all the same.
void Board::SetElementPosition(M3Element& element, Position to) {
    SetElementAt(to, &element);
    element.row = to.Row;
    element.col = to.Column;
}

void Board::SwapElementsPositions(M3Element& first, M3Element& second) {
    // Kept, because the first call below overwrites the row and column of first.
    const Position firstPlace = first.GetPosition();
    SetElementPosition(first, second.GetPosition());
    SetElementPosition(second, firstPlace);
}

void Board::MoveRemembered(M3Element& element, Position to) {
    const Position from = element.GetPosition();
    // The element must still have its old row and column here. When A and B trade places and A was
    // moved first, B's old place already holds A, and this check keeps it there.
    if (elementsBeforeDamage.At(from) == &element) elementsBeforeDamage.Set(from, nullptr);
    elementsBeforeDamage.Set(to, &element);
}

std::vector<Position> Board::EnumerateCoordinates() const {
    std::vector<Position> coordinates;
    for (int row = StartRow(); row <= EndRow(); ++row)
        for (int column = StartCol(); column <= EndCol(); ++column) coordinates.push_back({row, column});
    return coordinates;
}

std::vector<M3Element*> Board::EnumerateElements() const {
    std::vector<M3Element*> found;
    for (const Position at : EnumerateCoordinates())
        if (M3Element* element = elements.At(at)) found.push_back(element);
    return found;
}

std::vector<M3Element*> Board::GetAllElementsOfKind(M3ElementKind kind) const {
    std::vector<M3Element*> found = EnumerateElements();
    std::erase_if(found, [kind](const M3Element* element) { return element->kind != kind; });
    return found;
}

// Counts in the whole grid, not just in the used window as GetAllElementsOfKind does.
int Board::GetElementsOnFieldCountByKind(M3ElementKind kind) const {
    return static_cast<int>(
        std::ranges::count_if(elements, [kind](auto* element) { return element && element->kind == kind; }));
}

M3Element* Board::GetFirstM3ElementByKind(M3ElementKind kind) const {
    const auto found =
        std::ranges::find_if(elements, [kind](auto* element) { return element && element->kind == kind; });
    return found == elements.end() ? nullptr : *found;
}

// Goes through the used window, so the first one is the topmost row's leftmost piece of that
// color.
M3Element* Board::GetFirstM3ElementByColor(M3Color color) const {
    const std::vector<M3Element*> all = EnumerateElements();
    const auto found = std::ranges::find(all, color, &M3Element::color);
    return found == all.end() ? nullptr : *found;
}

// Kinds that stay or only slide never fall, and a clue blocker stops falling at its last life. A
// held piece doesn't fall, whatever its kind.
bool Board::IsElementCanFallDown(const M3Element& element) const {
    const PieceTraits::Fall fall = TraitsOf(element.kind).fall;
    if (fall == PieceTraits::Stays || fall == PieceTraits::Slides) return false;
    if (element.kind == M3ElementKind::ClueBlocker && element.lives <= 1) return false;
    return !IsHeld(element);
}

// Kinds that only drop are left out here, while those that only slide pass, though they can't
// fall. A kind that hops may do both.
bool Board::IsElementCanSlideDown(const M3Element& element) const {
    const PieceTraits::Fall fall = TraitsOf(element.kind).fall;
    return fall != PieceTraits::Stays && fall != PieceTraits::Drops && !IsHeld(element);
}

bool Board::IsElementJumpBeforeDrop(const M3Element& element) const {
    return TraitsOf(element.kind).fall == PieceTraits::Hops && !IsInIce(element);
}

void Board::SetCellMinDelay(Position at, double delay, bool isAoE) {
    M3Cell* cell = GetCellAt(at);
    if (!cell) return;
    // Falls and area effects keep separate times in a cell. Of 0.2, 0.5 and 0.3 set one after the
    // other, 0.5 remains.
    double& time = isAoE ? cell->aoeDelay : cell->flowDelay;
    time = std::max(time, delay);
}

platform::Vector2 Board::ToWorld(platform::Vector2 boardPoint) const {
    return rooms.match3ContainerOffset.ToWorld(boardPoint);
}

Position Board::TransformPointToGrid(platform::Vector2 world) const {
    // Rows count downwards while y points up, so y is subtracted. With rows 0 to 8 the middle is
    // 4.5: a y of 0 gives row 4, and one cell higher gives row 3. Rounding down with floor matters
    // beside the board, where -0.3 must become -1; a bare cast would make it 0, a real column.
    const platform::Vector2 local = rooms.match3ContainerOffset.ToLocal(world) / CellPitch;
    return {static_cast<int>(std::floor((StartRow() + EndRow() + 1) / 2.0 - local.y)),
            static_cast<int>(std::floor(local.x + (StartCol() + EndCol() + 1) / 2.0))};
}

}  // namespace engine
