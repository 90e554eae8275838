#pragma once

#include <optional>

#include "tools/board/board_editor.h"
#include "tools/editor/editor_board.h"

namespace tools {

// Leads the pointer over the squares: what it does to each, and where it leaves one. It misses no square, however fast
// the hand is.
class ConstructionGrid {
public:
    ConstructionGrid(BoardEditor& itsEditor, EditorBoard& itsBoard) : editor(itsEditor), board(itsBoard) {}

    void Follow(Vector2 pointer, bool isOver, bool isLeftDown, bool isRightDown);  // the pointer in the world
    void ToolChanged() { hasToLook = true; }
    void LetGo();                                               // ends a stroke where it is
    bool IsRefused() const { return isRefused && !hasWorked; }  // whether to say why the tool does nothing here
    static LevelGridCellSide GetCurSide(Vector2 inSquare);

private:
    void MoveTo(Vector2 pointer);
    void Enter(std::optional<Position> square, Vector2 pointer);
    void Act(Vector2 pointer);
    void ShowWhatItTakes(LevelGridCellSide side);

    BoardEditor& editor;
    EditorBoard& board;
    std::optional<Position> active;
    std::optional<Vector2> last;
    LevelGridCellSide prevSide = LevelGridCellSide::kNone;
    LevelGridCellSide shownSide = LevelGridCellSide::kNone;
    bool actionCanBeMaked = false;
    bool isJustClicked = false;  // the first deed of a press
    bool isLeftHeld = false;
    bool isRightHeld = false;
    bool hasToLook = true;
    bool isRefused = false;
    bool hasWorked = false;  // on this square, since the pointer came or pressed
};

}  // namespace tools
