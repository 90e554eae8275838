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

    int MaxRowCount = 0;
    int MaxColCount = 0;
    int startRow = 0;  // the used window: the rows and columns that hold cells
    int endRow = 0;
    int startCol = 0;
    int endCol = 0;
    Grid<M3Cell*> cells;
    Grid<M3Element*> elements;
    Grid<M3Element*> elementsBeforeDamage;  // as they stood when the present damage cycle began
    Grid<M3Wall*> horWalls;
    Grid<M3Wall*> vertWalls;
    Grid<M3Conveyor*> conveyors;
    Grid<M3WayEntity*> elemWays;
    Grid<M3KeysBunchSpawnIgnore*> keyBunchSpawnIgnores;
    M3CellBlockerKind levelTileKind = M3CellBlockerKind::None;
    M3Cell* lastTouchedCell = nullptr;

    // Look-ups answer none off the board and where nothing stands.
    M3Cell* GetCellAt(Position at, bool getNoCell = false) const;
    M3Element* GetElementAt(Position at, bool beforeDamage = false) const;
    M3Wall* GetWallAt(Position at, bool horizontal, bool leftUp) const;
    M3Wall* GetWall(Position at, Position step) const;  // on the side the unit step points to
    M3CellBlocker* GetCellBlockerAt(Position at, double timing = -1) const;
    M3CellDynamicBlocker* GetCellDynamicBlockerAt(Position at, double timing = -1) const;
    M3Conveyor* GetConveyorAt(Position at) const;
    bool IsCellHasHoney(Position at) const;
    bool IsHoneyLevel() const { return levelTileKind == M3CellBlockerKind::Honey; }

    void SetElementAt(Position at, M3Element* element);  // ignores places off the grid
    void SetElementPosition(M3Element& element, Position to);
    void SwapElementsPositions(M3Element& first, M3Element& second);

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
    std::vector<std::unique_ptr<M3Entity>> made;
    std::vector<std::unique_ptr<M3Portal>> portals;
};

}  // namespace engine
