#pragma once

#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/grid.h"
#include "engine/model/special_elements.h"
#include "platform/vector2.h"

namespace engine {

class M3Tier;
struct BoardRooms;

inline constexpr double CellPitch = 1.28;  // of a cell in board units

// The board that is being played: copies of the tier's cells and pieces in grids by row and column. It keeps every
// cell and piece it ever made until it is reset, so that plain pointers to them are safe in a turn.
class Board {
public:
    explicit Board(BoardRooms& allRooms) : rooms(allRooms) {}

    void Reset();  // after the timeline is killed and the views are gone

    template <typename Entity, typename... Args>
    Entity& Make(Args&&... args) {
        auto owned = std::make_unique<Entity>(std::forward<Args>(args)...);
        Entity& entity = *owned;
        made.push_back(std::move(owned));
        return entity;
    }

    // A new piece, which stands nowhere yet. How a spring lies is left to chance where nobody says it.
    M3Element& MakePiece(M3ElementKind kind, Position at = Position::Invalid,
                         std::optional<bool> isHorizontal = std::nullopt);
    M3Element& CopyPiece(const M3Element& source);
    M3Portal& MakePortal(const M3Portal& source);

    // A tier is copied piece by piece into the empty board that has its size and its used window.
    void Prepare(const M3Tier& tier);
    void CopyFixtures(const M3Tier& tier, Position at);  // walls, belts and marks
    M3Cell& CopyCell(const M3Cell& source);
    M3Cell& MakeHole(Position at);  // what views show where no cell is
    void SetLevelTileKind(M3CellBlockerKind kind) { levelTileKind = kind; }
    void SetLastTouchedCell(M3Cell& cell) { lastTouchedCell = &cell; }

    int MaxRows() const { return MaxRowCount; }
    int MaxColumns() const { return MaxColCount; }
    int StartRow() const { return startRow; }  // the used window: the rows and columns that hold cells
    int EndRow() const { return endRow; }
    int StartCol() const { return startCol; }
    int EndCol() const { return endCol; }
    const Grid<M3Cell*>& Cells() const { return cells; }
    const Grid<M3Element*>& Elements() const { return elements; }
    const Grid<M3Wall*>& HorizontalWalls() const { return horWalls; }
    const Grid<M3Wall*>& VerticalWalls() const { return vertWalls; }
    const Grid<M3Conveyor*>& Conveyors() const { return conveyors; }
    const Grid<M3WayEntity*>& Ways() const { return elemWays; }
    M3CellBlockerKind LevelTileKind() const { return levelTileKind; }
    M3Cell* LastTouchedCell() const { return lastTouchedCell; }

    // Look-ups answer none off the board and where nothing stands.
    M3Cell* GetCellAt(Position at, bool getNoCell = false) const;
    M3Element* GetElementAt(Position at, bool beforeDamage = false) const;
    M3Wall* GetWallAt(Position at, bool horizontal, bool leftUp) const;
    M3Wall* GetWall(Position at, Position step) const;  // on the side the unit step points to
    M3CellBlocker* GetCellBlockerAt(Position at, double timing = -1) const;
    M3CellDynamicBlocker* GetCellDynamicBlockerAt(Position at, double timing = -1) const;
    M3Conveyor* GetConveyorAt(Position at) const;
    bool IsCellHasHoney(Position at) const;
    bool CountsForHoney(Position at) const;  // the goal leaves out belts and boxes with bolts
    bool IsSparedByKeys(Position at) const { return keyBunchSpawnIgnores.At(at) != nullptr; }
    bool IsHoneyLevel() const { return levelTileKind == M3CellBlockerKind::Honey; }

    void SetElementAt(Position at, M3Element* element);  // ignores places off the grid
    void SetElementPosition(M3Element& element, Position to);
    void SwapElementsPositions(M3Element& first, M3Element& second);
    void SetWayAt(Position at, M3WayEntity* way) { elemWays.Set(at, way); }

    // Pictures that join their neighbours look at the board as it stood when the present damage cycle began.
    void RememberElements() { elementsBeforeDamage = elements; }
    void MoveRemembered(M3Element& element, Position to);

    std::vector<Position> EnumerateCoordinates() const;  // the used window, row by row
    std::vector<M3Element*> EnumerateElements() const;   // in the same order
    std::vector<M3Element*> GetAllElementsOfKind(M3ElementKind kind) const;
    int GetElementsOnFieldCountByKind(M3ElementKind kind) const;
    M3Element* GetFirstM3ElementByKind(M3ElementKind kind) const;
    M3Element* GetFirstM3ElementByColor(M3Color color) const;

    bool IsElementCanFallDown(const M3Element& element) const;
    bool IsElementCanSlideDown(const M3Element& element) const;
    bool IsElementJumpBeforeDrop(const M3Element& element) const;

    void SetCellMinDelay(Position at, double delay, bool isAoE = false);  // raises it, never lowers it

    platform::Vector2 GenerateM3Position(Position at) const;  // the middle of a cell in board space
    platform::Vector2 ToWorld(platform::Vector2 boardPoint) const;
    Position TransformPointToGrid(platform::Vector2 world) const;  // may lie outside the board
    platform::Vector2 WorldPosition(Position at) const { return ToWorld(GenerateM3Position(at)); }

private:
    bool IsInWindow(Position at) const;

    BoardRooms& rooms;
    int MaxRowCount = 0;
    int MaxColCount = 0;
    int startRow = 0;
    int endRow = 0;
    int startCol = 0;
    int endCol = 0;
    Grid<M3Cell*> cells;
    Grid<M3Element*> elements;
    Grid<M3Element*> elementsBeforeDamage;
    Grid<M3Wall*> horWalls;
    Grid<M3Wall*> vertWalls;
    Grid<M3Conveyor*> conveyors;
    Grid<M3WayEntity*> elemWays;
    Grid<M3KeysBunchSpawnIgnore*> keyBunchSpawnIgnores;
    M3CellBlockerKind levelTileKind = M3CellBlockerKind::None;
    M3Cell* lastTouchedCell = nullptr;
    std::vector<std::unique_ptr<M3Entity>> made;
    std::vector<std::unique_ptr<M3Portal>> portals;
};

}  // namespace engine
