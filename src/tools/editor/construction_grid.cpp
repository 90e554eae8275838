/*
 * Turns pointer positions and button states into strokes over the board's squares. Follow takes
 * one reading and passes it to MoveTo, which walks the path in small steps and calls Enter and Act
 * at each square it comes to. Act asks the editor to add or remove something, or, with no button
 * held, has ShowWhatItTakes light the square. The held flags, active, prevSide and
 * actionCanBeMaked carry the stroke from one reading to the next.
 */
#include "tools/editor/construction_grid.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tools {

// Expects a place measured from the square's middle, where the edge is 0.5. The larger distance
// picks the side: (0.1, 0.4) is the top, (0.1, 0.2) the centre, (0.4, 0.4) a corner and so none.
LevelGridCellSide ConstructionGrid::GetCurSide(Vector2 inSquare) {
    constexpr double Centre = 0.25, Corner = 0.35;
    const double across = std::abs(inSquare.x), along = std::abs(inSquare.y);
    if (across < Centre && along < Centre) return LevelGridCellSide::kCenter;
    // Who draws walls in a line passes the corners, and doesn't mean those that cross it.
    if (std::min(across, along) > Corner) return LevelGridCellSide::kNone;
    if (across > along) return inSquare.x < 0 ? LevelGridCellSide::kLeft : LevelGridCellSide::kRight;
    return inSquare.y < 0 ? LevelGridCellSide::kBottom : LevelGridCellSide::kTop;
}

void ConstructionGrid::Follow(Vector2 pointer, bool isOver, bool isLeftDown, bool isRightDown) {
    if (!isOver && !isLeftHeld && !isRightHeld) return LetGo();
    if (!isLeftHeld && !isRightHeld) MoveTo(pointer);  // a stroke begins where the button goes down
    if (isLeftDown && !isLeftHeld) isJustClicked = true;
    if ((isLeftDown && !isLeftHeld) || (isRightDown && !isRightHeld)) {
        actionCanBeMaked = true;
        hasWorked = false;
        prevSide = LevelGridCellSide::kNone;
    }
    // On release isLeftHeld stays true through MoveTo and Act, so the last stretch of the stroke
    // is still drawn. It is cleared just before the editor hears that the stroke is finished.
    const bool hasFinished = isLeftHeld && !isLeftDown;
    if (!hasFinished) isLeftHeld = isLeftDown;
    isRightHeld = isRightDown;
    MoveTo(pointer);
    Act(pointer);
    if (!hasFinished) return;
    isLeftHeld = false;
    editor.AddFinished(active.has_value());
    hasToLook = true;
}

void ConstructionGrid::LetGo() {
    // The flag must fall before Enter clears the square, or Enter would treat the empty pointer as
    // a way out through a side.
    if (std::exchange(isLeftHeld, false)) editor.AddFinished(active.has_value());
    isRightHeld = false;
    Enter(std::nullopt, {});
    last.reset();
    board.Highlight(std::nullopt);
}

void ConstructionGrid::MoveTo(Vector2 pointer) {
    constexpr double Step = 0.2;  // of the world; less than a square of any usual board
    const Vector2 from = last.value_or(pointer);
    // A distance of 0.5 gives three steps of about 0.17. A pointer at rest still gets one, so that
    // its square is looked up.
    const int steps = std::max(1, static_cast<int>(std::ceil((pointer - from).Length() / Step)));
    for (int step = 1; step <= steps; ++step) {
        const Vector2 at = from + (pointer - from) * (static_cast<double>(step) / steps);
        const std::optional<Position> square = board.SquareAt(at);
        if (square == active) continue;
        Enter(square, at);
        Act(at);
    }
    last = pointer;
}

void ConstructionGrid::Enter(std::optional<Position> square, Vector2 pointer) {
    if (square == active) return;
    // The left square is handled before active changes, and its side is judged from its own
    // middle.
    if (active && isLeftHeld) {
        const Vector2 out = pointer - board.WorldOf(*active);
        const bool isSideways = std::abs(out.x) > std::abs(out.y);
        editor.ProcessCellSide(*active, isSideways  ? (out.x < 0 ? LevelGridCellSide::kLeft : LevelGridCellSide::kRight)
                                        : out.y < 0 ? LevelGridCellSide::kBottom
                                                    : LevelGridCellSide::kTop);
    }
    active = square;
    isRefused = hasWorked = false;
    actionCanBeMaked = true;
    prevSide = LevelGridCellSide::kNone;
    hasToLook = true;
}

void ConstructionGrid::Act(Vector2 pointer) {
    if (!active) return board.Highlight(std::nullopt);
    const LevelGridCellSide side = GetCurSide(board.PlaceInSquare(pointer));
    // A deed blocks further ones until the pointer reaches another side or square. A refused one
    // leaves actionCanBeMaked set, so it is tried again at the next reading.
    if (side != prevSide && prevSide != LevelGridCellSide::kNone) actionCanBeMaked = true;
    bool hasDone = false;
    if (isLeftHeld && actionCanBeMaked) {
        hasDone = editor.AddObjectToCell(*active, side, isJustClicked);
        hasWorked |= hasDone;
        isJustClicked = false;
    } else if (isRightHeld && actionCanBeMaked) {
        hasDone = editor.RemoveObjectFromCell(*active, side);
    }
    if (hasDone) {
        actionCanBeMaked = false;
        prevSide = side;
        hasToLook = true;
    }
    ShowWhatItTakes(side);
}

// A square lights up when the tool would change it.
void ConstructionGrid::ShowWhatItTakes(LevelGridCellSide side) {
    if (isLeftHeld || isRightHeld) return board.Highlight(std::nullopt);
    // WouldAdd is asked again only when the side changes or something has set hasToLook.
    if (side == shownSide && !hasToLook) return;
    shownSide = side;
    hasToLook = false;
    const bool isWall = editor.tool && editor.tool->kind == PaletteItemKind::Wall;
    isRefused = editor.tool && !editor.WouldAdd(*active, side);
    if (isRefused || !editor.tool)
        board.Highlight(std::nullopt);
    else
        board.Highlight(active, isWall ? side : LevelGridCellSide::kCenter);
}

}  // namespace tools
