/*
 * Turns pointer actions and whole-field commands into changes of the open tier. Adding and
 * removing hand the tool to the drawing and piece helpers or, inside one step, to a switch on its
 * kind; belts and gravity come through ProcessCellSide instead. Most changes pass through
 * EditedTier, which records them and tells the listener, while Resize changes the tier directly
 * and records one snapshot. A pending belt line is written down before another kind of change, so
 * that steps stay in order. Commands on the whole field first end all drawing, because a waiting
 * portal or an open group refers to squares as they were.
 */
#include "tools/board/board_editor.h"

#include <algorithm>
#include <array>

#include "engine/model/directions.h"
#include "engine/model/kind_conversions.h"
#include "tools/board/belonging.h"

namespace tools {
namespace {

using engine::M3Cell;
using engine::M3Element;
using engine::M3ElementBlockerKind;
using Kind = M3ElementKind;

// The edge of a square, by its place among the horizontal or the vertical walls.
struct Edge {
    Position at;
    bool isHorizontal;
    // The outer border takes no walls. With 9 rows, horizontal edges are inside at rows 1 to 8,
    // while 0 and 9 are the border.
    bool IsInside(const Field& field) const {
        return isHorizontal ? at.Row > 0 && at.Row < field.MaxRows() : at.Column > 0 && at.Column < field.MaxColumns();
    }
};
// Gives one edge one place, whichever of its two squares is pointed at: the bottom of (2,3) and
// the top of (3,3) both become (3,3). None and the centre have no edge.
std::optional<Edge> EdgeOf(Position at, LevelGridCellSide side) {
    if (side == LevelGridCellSide::kNone || side == LevelGridCellSide::kCenter) return std::nullopt;
    Edge edge{at, side == LevelGridCellSide::kTop || side == LevelGridCellSide::kBottom};
    if (side == LevelGridCellSide::kBottom) edge.at = at + Position::Down;
    if (side == LevelGridCellSide::kRight) edge.at = at + Position::Right;
    return edge;
}

// Walks places and not the contents of a grid, so the deed may remove things, even from squares
// that are still to come.
template <typename Deed>
void ForAll(const Field& field, Deed deed) {
    for (int row = 0; row < field.MaxRows(); ++row)
        for (int column = 0; column < field.MaxColumns(); ++column) deed(Position{row, column});
}

}  // namespace

void BoardEditor::Open(engine::M3Tier& opened, UndoStack& history) {
    // The former tier is closed while it and its history are still set, so a pending belt line
    // ends up in the right history.
    if (tier.IsOpen()) Close();
    itsHistory = &history;
    tier.Open(opened, history);
}

void BoardEditor::Close() {
    // Must come before tier.Close(), since ending a drawing still changes and records the open
    // tier.
    EndDrawing();
    tier.Close();
}

void BoardEditor::EndDrawing() {
    portals.RemoveCurEnterPortal();
    groups.EndDrawElement();
    belts.EndConveyorDrawing();
}

// ---- The pointer

bool BoardEditor::Draw(Position at) {
    if (tool->IsElement(Kind::Heart)) return groups.DrawHeartsWay(at);
    return tool->IsElement(Kind::Cupcake) ? groups.DrawCupcake(at, tool->Lives())
                                          : groups.DrawMold(at, tool->timerValue);
}

bool BoardEditor::IsDrawing() const {
    return tool->IsElement(Kind::Heart) || tool->IsElement(Kind::Cupcake) || tool->IsElement(Kind::Mold);
}

bool BoardEditor::AddObjectToCell(Position at, LevelGridCellSide side, bool isJustClicked) {
    if (!tool || !tier.IsOpen()) return false;
    // With the conveyor tool the line may still grow, so it stays pending. Any other tool writes
    // it down first, so that undo meets the two changes in the order they were made.
    if (tool->kind != PaletteItemKind::Conveyor) belts.RecordLine();
    // Groups and multicell pieces are handed on outside AsOneStep here, unlike the tools that
    // reach Add.
    if (IsDrawing()) return Draw(at);
    if (tool->kind == PaletteItemKind::Element && engine::IsMulticellKind(tool->elemKind))
        return pieces.TryAddMulticellObject(at, *tool);
    return tier.AsOneStep([&] { return Add(at, side, isJustClicked); });
}

bool BoardEditor::Add(Position at, LevelGridCellSide side, bool isJustClicked) {
    switch (tool->kind) {
        case PaletteItemKind::Cell:
            return CreateCellAt(at);
        case PaletteItemKind::Element:
            return pieces.CreateElementAt(at, *tool, isJustClicked);
        case PaletteItemKind::Blocker:
            return AddBlocker(at, isJustClicked);
        case PaletteItemKind::Spawner:
            return CreateSpawnerAt(at, tool->spawnerLevel);
        case PaletteItemKind::Wall:
            return CreateWallAt(at, side);
        case PaletteItemKind::Portal:
            // A drag passes over many squares, so a portal is placed only by the click itself.
            return isJustClicked && portals.CreatePortalAt(at, tool->currentPortalDirection);
        case PaletteItemKind::Exit: {
            M3Cell* cell = tier->cells.At(at);
            if (!cell || cell->hasExit) return false;
            tier.ChangeCell(*cell, [](M3Cell& it) { it.hasExit = true; });
            return true;
        }
        case PaletteItemKind::Topaz:
            return CreateTopazAt(at);
        case PaletteItemKind::KeysBunchSpawnIgnoreCell:
            return SetKeysBunchSpawnIgnore(at, true);
        // Conveyor and Gravity land here as well. They need a direction, which is known only when
        // the pointer leaves the square, and so they are handled in ProcessCellSide.
        default:
            return false;
    }
}

// Blockers of cells go to the cell whatever lies on it. The other blockers depend on the element
// there, and some combinations replace that element instead of covering it.
bool BoardEditor::AddBlocker(Position at, bool isJustClicked) {
    if (tool->blockerKind == engine::M3BlockerKind::kCell) return CreateCellBlockerAt(at);
    if (tool->blockerKind == engine::M3BlockerKind::CellDynamic) return CreateCellDynamicBlockerAt(at);
    const M3Element* there = tier->elements.At(at);
    if (!there) return pieces.CreateElementBlockerAt(at, *tool);
    if (tool->elemBlockerKind == M3ElementBlockerKind::Turn) return false;
    // The changes below are made to a copy, so the tool at the pointer keeps its kind and level
    // for the next square.
    Tool piece = *tool;
    piece.kind = PaletteItemKind::Element;
    if (tool->elemBlockerKind == M3ElementBlockerKind::Gold) {
        if (there->kind == Kind::Mold) return pieces.CreateElementAt(at, *tool, isJustClicked);
        if (there->kind != Kind::Ground) return false;
        piece.elemKind = Kind::GoldGround;
        // The new piece takes over the strength of the old one: Ground with 2 lives becomes
        // GoldGround at level 2, whatever level the tool has.
        piece.curLevel = there->lives;
        return pieces.CreateElementAt(at, piece, isJustClicked);
    }
    // Ice on a Mold turns it into an IceCube piece with the tool's own level. On other elements it
    // goes on to the ordinary element blocker below.
    if (tool->elemBlockerKind == M3ElementBlockerKind::Ice && there->kind == Kind::Mold) {
        piece.elemKind = Kind::IceCube;
        return pieces.CreateElementAt(at, piece, isJustClicked);
    }
    return pieces.CreateElementBlockerAt(at, *tool);
}

bool BoardEditor::RemoveObjectFromCell(Position at, LevelGridCellSide side) {
    if (!tool || !tier.IsOpen()) return false;
    // Unlike adding, this also applies to the conveyor tool: removing a belt records the whole
    // line, which must already be in the history as it stands.
    belts.RecordLine();
    if (tool->kind == PaletteItemKind::Element && engine::IsMulticellKind(tool->elemKind))
        return pieces.TryRemoveMulticellObject(at, *tool);
    return tier.AsOneStep([&] { return Remove(at, side); });
}

bool BoardEditor::Remove(Position at, LevelGridCellSide side) {
    // May be null. The cases that use it check it themselves, and the others look the square up
    // again.
    M3Cell* cell = tier->cells.At(at);
    switch (tool->kind) {
        case PaletteItemKind::Cell:
            return RemoveCellAt(at);
        case PaletteItemKind::Element: {
            constexpr std::array Unchecked{Kind::Shell, Kind::KeysBunch, Kind::Rocket,
                                           Kind::Jar,   Kind::Cake,      Kind::JewelryBox};
            return pieces.RemoveElementAt(at, *tool, std::ranges::find(Unchecked, tool->elemKind) != Unchecked.end());
        }
        case PaletteItemKind::Blocker:
            return RemoveBlockerAt(at);
        case PaletteItemKind::Spawner:
            if (!cell || !cell->hasSpawner) return false;
            tier.ChangeCell(*cell, [](M3Cell& it) {
                it.hasSpawner = false;
                it.spawnerLevel = 0;
            });
            return true;
        case PaletteItemKind::Wall:
            return RemoveWallAt(at, side);
        case PaletteItemKind::Portal:
            return portals.RemovePortalAt(at);
        case PaletteItemKind::Exit:
            if (!cell || !cell->hasExit) return false;
            tier.ChangeCell(*cell, [](M3Cell& it) { it.hasExit = false; });
            return true;
        case PaletteItemKind::Topaz:
            if (!cell || !cell->topaz) return false;
            tier.TakeTopaz(*cell);
            return true;
        case PaletteItemKind::Conveyor:
            return belts.RemoveConveyorAt(at);
        case PaletteItemKind::KeysBunchSpawnIgnoreCell:
            return SetKeysBunchSpawnIgnore(at, false);
        default:
            return false;
    }
}

void BoardEditor::ProcessCellSide(Position at, LevelGridCellSide side) {
    if (!tool || !tier.IsOpen() || side == LevelGridCellSide::kNone || side == LevelGridCellSide::kCenter) return;
    const M3Direction direction = engine::ToDirection(side);
    // The line is not written down here, so a whole drag grows into one step that AddFinished
    // records.
    if (tool->kind == PaletteItemKind::Conveyor) belts.DrawConveyor(at, direction);
    if (tool->kind != PaletteItemKind::Gravity) return;
    belts.RecordLine();
    tier.AsOneStep([&] { return TryChangeGravityAt(at, direction); });
}

void BoardEditor::AddFinished(bool isOverSquare) {
    if (!tier.IsOpen()) return;
    groups.EndDrawElement();
    // The line is recorded but not forgotten, so the next press can still go on with it.
    belts.RecordLine();
    if (isOverSquare) ResetMistToolLevel();
}

bool BoardEditor::WouldAdd(Position at, LevelGridCellSide side) const {
    if (!tool || !tier.IsOpen()) return false;
    const M3Cell* cell = tier->GetCellAt(at);
    if (tool->kind == PaletteItemKind::Gravity) return cell != nullptr;
    if (tool->kind == PaletteItemKind::Conveyor) return belts.CanDraw(at);
    // While a first portal waits for its partner, the square must be free of an exit. Otherwise it
    // must be free of an enter.
    if (tool->kind == PaletteItemKind::Portal)
        return cell && !(portals.IsWaiting() ? cell->portalExit : cell->portalEnter);
    if (tool->IsMist()) return cell && !cell->dynamicBlocker;
    // The remaining tools are tried for real, on a copy of the tier with its own history and a
    // listener of its own, so neither the real board nor its undo steps change. The listener, copy
    // and history are declared before the trial editor, which refers to them and therefore has to
    // be destroyed first. Each call copies the whole tier.
    BoardListener nobody;
    engine::M3Tier copy;
    copy.Config(tier->ToModel());
    UndoStack none;
    BoardEditor trial(nobody);
    trial.pieces.isElementHasColor = pieces.isElementHasColor;
    trial.tool = tool;
    trial.Open(copy, none);
    return trial.AddObjectToCell(at, side, true);
}

// ---- Squares

bool BoardEditor::CreateCellAt(Position at) {
    if (tier->cells.At(at)) return false;
    tier.PutCell(M3Cell(at.Row, at.Column).ToModel());
    return true;
}

// What lies on the square is taken before the cell. Undo runs backwards and so returns the cell
// first, which matters because PutTopaz and PutPortals look up cells and do nothing where they
// find none. The keys mark also has to go while the cell is there, since SetKeysBunchSpawnIgnore
// refuses a square without one.
bool BoardEditor::RemoveCellAt(Position at) {
    M3Cell* cell = tier->cells.At(at);
    if (!cell) return false;
    tier.TakeTopaz(*cell);
    belts.RemoveConveyorAt(at);
    portals.RemoveAllAt(at);
    SetKeysBunchSpawnIgnore(at, false);
    // A heart's way can cross this square without a heart lying on it. The whole heart goes then,
    // as a way with a gap could not stay.
    if (auto* way = dynamic_cast<engine::M3HeartsLine*>(tier->elemWays.At(at))) pieces.RemoveWhole(*way->main);
    if (M3Element* piece = tier->elements.At(at)) pieces.RemoveWhole(*piece);
    tier.TakeCell(*cell);
    return true;
}

bool BoardEditor::CreateSpawnerAt(Position at, int level) {
    M3Cell* cell = tier->cells.At(at);
    // An unchanged level returns false, so dragging over the same spawner again makes no change.
    if (!cell || (cell->hasSpawner && cell->spawnerLevel == level)) return false;
    tier.ChangeCell(*cell, [level](M3Cell& it) {
        it.hasSpawner = true;
        it.spawnerLevel = level;
    });
    return true;
}

bool BoardEditor::CreateWallAt(Position at, LevelGridCellSide side) {
    const auto edge = EdgeOf(at, side);
    if (!edge || !edge->IsInside(*tier)) return false;
    const auto& walls = edge->isHorizontal ? tier->horWalls : tier->vertWalls;
    if (engine::M3Wall* there = walls.At(edge->at)) {
        // An equal wall is left alone. One that differs in lives or kind is taken first, so that
        // its removal is recorded before the new wall.
        if (there->isDestroyable == tool->isDestroyableWall && there->lives == tool->curLevel) return false;
        tier.TakeWall(*there);
    }
    engine::M3WallModel wall;
    wall.Row = edge->at.Row;
    wall.Column = edge->at.Column;
    wall.IsHorizontal = edge->isHorizontal;
    wall.IsDestroyable = tool->isDestroyableWall;
    wall.Lives = tool->curLevel;
    tier.PutWall(wall);
    return true;
}

bool BoardEditor::RemoveWallAt(Position at, LevelGridCellSide side) {
    const auto edge = EdgeOf(at, side);
    engine::M3Wall* wall = edge ? (edge->isHorizontal ? tier->horWalls : tier->vertWalls).At(edge->at) : nullptr;
    if (wall) tier.TakeWall(*wall);
    return wall != nullptr;
}

bool BoardEditor::CreateTopazAt(Position at) {
    engine::M3TopazModel topaz;
    topaz.Row = at.Row;
    topaz.Column = at.Column;
    topaz.Width = tool->topazWidth;
    topaz.Height = tool->topazHeight;
    // Collects the squares under the plate, null where there is no cell. A plate of width 2 and
    // height 3 needs all 6 cells, and a single gap refuses it before anything has changed.
    std::vector<M3Cell*> covered;
    for (int row = 0; row < topaz.Height; ++row)
        for (int column = 0; column < topaz.Width; ++column)
            covered.push_back(tier->cells.At(at + Position{row, column}));
    if (std::ranges::find(covered, nullptr) != covered.end()) return false;
    // The first covered square is the top left one, so an equal plate counts as the same only if
    // it also begins here. This needs a size of at least 1 by 1.
    const auto there = covered.front()->topaz;
    if (there && there->GetPosition() == at && there->width == topaz.Width && there->height == topaz.Height)
        return false;
    // Any plate that is overlapped goes as a whole. Its other squares then have no plate, and
    // TakeTopaz does nothing for them.
    for (M3Cell* cell : covered) tier.TakeTopaz(*cell);
    tier.PutTopaz(topaz);
    return true;
}

bool BoardEditor::SetKeysBunchSpawnIgnore(Position at, bool isThere) {
    // Refuses when the mark already is as wanted. After this check a toggle can only lead to the
    // wanted state.
    if (!tier->cells.At(at) || (tier->keysBunchSpawnIgnores.At(at) != nullptr) == isThere) return false;
    tier.ToggleKeysMark(at);
    return true;
}

bool BoardEditor::TryChangeGravityAt(Position at, M3Direction direction) {
    M3Cell* cell = tier->cells.At(at);
    if (!cell || cell->gravity == direction) return false;
    tier.ChangeCell(*cell, [direction](M3Cell& it) { it.gravity = direction; });
    return true;
}

// ---- What lies on squares

bool BoardEditor::CreateCellBlockerAt(Position at) {
    M3Cell* cell = tier->cells.At(at);
    if (!cell) return false;
    // Only a blocker with the same kind and the same lives is left alone. Any other is replaced.
    if (cell->blocker && cell->blocker->cellBlockerKind == tool->cellBlockerKind &&
        cell->blocker->lives == tool->curLevel)
        return false;
    tier.ChangeCell(
        *cell, [this](M3Cell& it) { it.blocker = engine::MakeCellBlocker(tool->cellBlockerKind, tool->curLevel); });
    return true;
}

// Who comes to a mist goes on with its cloud.
bool BoardEditor::CreateCellDynamicBlockerAt(Position at) {
    M3Cell* cell = tier->cells.At(at);
    if (!cell) return false;
    if (cell->dynamicBlocker && cell->dynamicBlocker->kind == tool->cellDynamicBlockerKind) {
        // The tool takes the level of the mist it meets. Coming with level 4 to a mist with 2
        // lives, it goes on with 2 on the squares that follow. Nothing on the board changes, hence
        // false.
        tool->ChangeLevelTo(cell->dynamicBlocker->lives);
        return false;
    }
    tier.ChangeCell(*cell, [this](M3Cell& it) {
        it.dynamicBlocker = std::make_unique<engine::M3CellDynamicBlocker>();
        it.dynamicBlocker->kind = tool->cellDynamicBlockerKind;
        it.dynamicBlocker->SetLives(tool->curLevel);
    });
    return true;
}

bool BoardEditor::RemoveBlockerAt(Position at) {
    if (tool->blockerKind == engine::M3BlockerKind::kElement) return pieces.RemoveElementBlockerAt(at, *tool);
    M3Cell* cell = tier->cells.At(at);
    const bool isMist = tool->blockerKind == engine::M3BlockerKind::CellDynamic;
    if (!cell || !(isMist ? cell->dynamicBlocker != nullptr : cell->blocker != nullptr)) return false;
    // A cell can hold both sorts of blocker, and only the one that the tool stands for is removed.
    tier.ChangeCell(*cell, [isMist](M3Cell& it) {
        if (isMist)
            it.dynamicBlocker.reset();
        else
            it.blocker.reset();
    });
    return true;
}

void BoardEditor::ResetMistToolLevel() {
    if (!tool || !tool->IsMist() || !tier.IsOpen()) return;
    // A new cloud gets a level above those in use: mists with 1 and 3 lives give 4, and a tier
    // without mist gives 1.
    int highest = 0;
    for (const M3Cell* cell : tier->cells)
        if (cell && cell->dynamicBlocker) highest = std::max(highest, cell->dynamicBlocker->lives);
    tool->ChangeLevelTo(highest + 1);
}

// ---- The whole tier

void BoardEditor::UndoOneAction() {
    if (!tier.IsOpen()) return;
    // A waiting portal is no finished pair yet, so this undo only drops it and leaves the history
    // as it is.
    if (portals.IsWaiting()) return portals.RemoveCurEnterPortal();
    // A pending belt line becomes a step here and is then the first to be undone.
    EndDrawing();
    tier.UndoOneAction();
}

void BoardEditor::RedoOneAction() {
    if (!tier.IsOpen()) return;
    // If a belt line was pending, it is committed as a new step. That empties the list of undone
    // steps, and the redo below then finds nothing.
    EndDrawing();
    tier.RedoOneAction();
}

// Removing and cutting work with the places before the move, so both must come before Shift. The
// mold counters are set afterwards and outside the step; undoing a shift sets them anew.
void BoardEditor::ShiftFieldTo(M3Direction direction) {
    if (!tier.IsOpen()) return;
    EndDrawing();
    tier.AsOneStep([&] {
        RemoveWhatWouldBeTorn(direction);
        CutConnections(direction);
        tier.Shift(direction);
        return true;
    });
    tier.UpdateMolds();
}

// Plates, hearts and large pieces never lie over the edge.
void BoardEditor::RemoveWhatWouldBeTorn(M3Direction direction) {
    // Shift wraps single squares round to the opposite edge, which would tear anything that covers
    // several of them.
    const auto stays = [&](Position at) { return tier->cells.Contains(at + direction); };
    for (M3Cell* cell : tier->cells) {
        const auto plate = cell ? cell->topaz : nullptr;
        if (!plate) continue;
        const Position first = plate->GetPosition();
        // For a rectangle the two opposite corners are enough. A plate of width 2 at column 3 of 5
        // would reach column 5 when moved Right, so it goes.
        if (!stays(first) || !stays(first + Position{plate->height - 1, plate->width - 1})) tier.TakeTopaz(*cell);
    }
    ForAll(*tier, [&](Position at) {
        M3Element* piece = tier->elements.At(at);
        if (!piece) return;
        bool fits = true;
        // A heart is judged by every square of its way, other large pieces by their parts. One
        // square over the edge removes the whole.
        if (const auto* heart = dynamic_cast<const engine::M3HeartsElem*>(piece))
            fits = std::ranges::all_of(heart->wayPoints, [&](const auto* line) { return stays(line->GetPosition()); });
        else if (engine::IsMulticellKind(piece->kind))
            fits = std::ranges::all_of(WholeOf(*tier, *piece),
                                       [&](const M3Element* part) { return stays(part->GetPosition()); });
        if (!fits) pieces.RemoveWhole(*piece);
    });
}

void BoardEditor::CutConnections(M3Direction direction) {
    const Position size{tier->MaxRows(), tier->MaxColumns()};
    ForAll(*tier, [&](Position at) {
        const Position moved = at + direction;
        // The place where the piece will be after wrapping. With 9 rows, Up takes row 0 to (0 - 1
        // + 9) % 9 = 8, where a joint that points Down would leave the field and is cut. Adding
        // the size keeps the remainder from being negative.
        const Position to{(moved.Row + size.Row) % size.Row, (moved.Column + size.Column) % size.Column};
        const auto cut = [&](auto* piece) {
            if (!piece) return;
            // Loops over a copy, because ChangePiece removes directions from the piece's own list
            // meanwhile.
            for (const M3Direction side : std::vector(piece->connectDirections.directions))
                if (!tier->cells.Contains(to + side))
                    tier.ChangePiece(*piece, [side](auto& it) { it.connectDirections.RemoveDirection(side); });
        };
        cut(PieceAt<engine::M3CupcakeElem>(*tier, at));
        cut(PieceAt<engine::M3MoldElem>(*tier, at));
    });
}

void BoardEditor::ResetField(bool andFillIt) {
    if (!tier.IsOpen()) return;
    EndDrawing();
    tier.AsOneStep([&] {
        ForAll(*tier, [&](Position at) {
            RemoveCellAt(at);
            if (engine::M3Wall* wall = tier->horWalls.At(at)) tier.TakeWall(*wall);
            if (engine::M3Wall* wall = tier->vertWalls.At(at)) tier.TakeWall(*wall);
        });
        if (andFillIt) {
            ForAll(*tier, [&](Position at) { CreateCellAt(at); });
            // Spawners need cells, so the top row gets them only after the whole field has been
            // filled.
            for (int column = 0; column < tier->MaxColumns(); ++column) CreateSpawnerAt({0, column}, 0);
        }
        return true;
    });
    // The mists are gone by now, so a mist tool starts again at level 1.
    ResetMistToolLevel();
}

void BoardEditor::PasteTier(const engine::M3TierModel& copied) {
    if (!tier.IsOpen()) return;
    EndDrawing();
    // Replace records the former state itself, so one undo brings back the tier as it was before
    // the paste.
    tier.AsOneStep([&] { return tier.Replace({copied}), true; });
}

bool BoardEditor::SetColorUsed(M3Color color, bool isUsed) {
    if (!tier.IsOpen()) return false;
    std::vector<M3Color>& colors = tier->colors;
    // Adding a colour that is in use, or removing one that is not, ends here before the pending
    // belt line is touched.
    if ((std::ranges::find(colors, color) != colors.end()) == isUsed) return false;
    belts.RecordLine();
    return tier.AsOneStep([&] {
        if (isUsed) {
            colors.push_back(color);
            tier.Record(MarbleColorAdded{color});
        } else {
            std::erase(colors, color);
            tier.Record(MarbleColorRemoved{color});
        }
        return true;
    });
}

// Works on the tier directly and keeps a single TierReplaced for undo, instead of one action for
// each thing that leaves. The order matters: take the snapshot, remove what reaches outside,
// resize, cut joints, and only then record.
void BoardEditor::Resize(int rows, int columns) {
    if (!tier.IsOpen()) return;
    EndDrawing();
    // Only the upper limits are tested, as ForAll gives no negative places. When the field grows,
    // everything stays.
    const auto stays = [&](Position at) { return at.Row < rows && at.Column < columns; };
    const TierState before = tier.State();
    ForAll(*tier, [&](Position at) {
        if (stays(at)) return;
        M3Cell* cell = tier->cells.At(at);
        if (cell) tier.TakeTopaz(*cell);
        portals.RemoveAllAt(at);
        if (auto* way = dynamic_cast<engine::M3HeartsLine*>(tier->elemWays.At(at))) pieces.RemoveWhole(*way->main);
        M3Element* piece = tier->elements.At(at);
        // Only pieces that may reach back into the remaining field are taken here, and they go
        // whole.
        if (piece && engine::IsMulticellKind(piece->kind)) pieces.RemoveWhole(*piece);
        // Takes single belts and not the line, so the part inside stays and loses its joints to
        // the belts that left.
        if (engine::M3Conveyor* belt = tier->conveyors.At(at)) tier.TakeBelt(*belt);
    });
    tier->Resize(rows, columns);
    // Runs over the new size, so joints are checked against the new edges. They are erased without
    // a record, as the snapshot already covers them.
    ForAll(*tier, [&](Position at) {
        const auto cut = [&](auto* piece) {
            if (piece)
                std::erase_if(piece->connectDirections.directions,
                              [&](M3Direction side) { return !tier->cells.Contains(at + side); });
        };
        cut(PieceAt<engine::M3CupcakeElem>(*tier, at));
        cut(PieceAt<engine::M3MoldElem>(*tier, at));
    });
    // Opening the same tier again clears the actions that the removals above have recorded.
    // Without it, undo would put those things back a second time after the snapshot. It also sets
    // the hearts' ways and the next rocket number anew.
    tier.Open(*tier, *itsHistory);
    // Cutting joints may have split a mold and left one part without a counter.
    tier.UpdateMolds();
    tier.Record(TierReplaced{before});
    tier.CommitUndoRecord();
    tier.Listener().OnBoardChanged();
}

bool BoardEditor::ValidateConveyors() {
    if (!tier.IsOpen()) return true;
    // The line has to be complete in the history before the check, which may turn the portals at
    // its ends.
    belts.EndConveyorDrawing();
    return belts.ValidateConveyors();
}

}  // namespace tools
