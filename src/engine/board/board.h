#pragma once

#include <optional>
#include <vector>

#include "engine/model/field.h"
#include "engine/model/special_elements.h"

namespace engine {

class M3Tier;
struct BoardRooms;

// The board that is being played, with copies of the tier's cells and pieces. It is emptied by a reset, so plain
// pointers to them are safe in a turn.
class Board : public Field {
public:
    explicit Board(BoardRooms& allRooms) : rooms(allRooms) {}

    void Reset();  // after the timeline is killed and the views are gone

    // A new piece, which is not in the grid yet. How a spring lies is left to chance where nobody says it.
    M3Element& MakePiece(M3ElementKind kind, Position at = Position::Invalid,
                         std::optional<bool> isHorizontal = std::nullopt);
    M3Element& CopyPiece(const M3Element& source);
    M3Portal& MakePortal(const M3Portal& source);

    // Prepare gives the empty board the size and the used window of a tier, which is then copied place by place.
    void Prepare(const M3Tier& tier);
    void CopyFixtures(const M3Tier& tier, Position at);  // walls, belts and the marks of cells that keys spare
    M3Cell& CopyCell(const M3Cell& source);
    M3Cell& MakeHole(Position at);  // what views show where no cell is
    void SetLevelTileKind(M3CellBlockerKind kind) { levelTileKind = kind; }
    void SetLastTouchedCell(M3Cell& cell) { lastTouchedCell = &cell; }

    int StartRow() const { return shown.first.Row; }  // the used window: the rows and columns that hold cells
    int EndRow() const { return shown.last.Row; }
    int StartCol() const { return shown.first.Column; }
    int EndCol() const { return shown.last.Column; }
    M3CellBlockerKind LevelTileKind() const { return levelTileKind; }
    M3Cell* LastTouchedCell() const { return lastTouchedCell; }

    using Field::GetElementAt;
    M3Element* GetElementAt(Position at, bool beforeDamage) const;
    M3CellBlocker* GetCellBlockerAt(Position at, double timing = -1) const;
    M3CellDynamicBlocker* GetCellDynamicBlockerAt(Position at, double timing = -1) const;
    bool IsCellHasHoney(Position at) const;
    bool CountsForHoney(Position at) const;  // the goal leaves out belts and boxes with bolts
    bool IsSparedByKeys(Position at) const { return keysBunchSpawnIgnores.At(at) != nullptr; }
    bool IsHoneyLevel() const { return levelTileKind == M3CellBlockerKind::Honey; }

    void SetElementAt(Position at, M3Element* element);  // ignores places off the grid
    void SetElementPosition(M3Element& element, Position to);
    void SwapElementsPositions(M3Element& first, M3Element& second);
    void SetWayAt(Position at, M3WayEntity* way) { elemWays.Set(at, way); }

    // The pieces as they stood when the present damage cycle began. There a hit finds the neighbours whose joined
    // pictures it changes.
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

    platform::Vector2 ToWorld(platform::Vector2 boardPoint) const;
    Position TransformPointToGrid(platform::Vector2 world) const;  // may lie outside the board
    platform::Vector2 WorldPosition(Position at) const { return ToWorld(GenerateM3Position(at)); }

private:
    BoardRooms& rooms;
    Grid<M3Element*> elementsBeforeDamage;
    M3CellBlockerKind levelTileKind = M3CellBlockerKind::None;
    M3Cell* lastTouchedCell = nullptr;
};

}  // namespace engine
