#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/grid.h"
#include "platform/vector2.h"

namespace engine {

inline constexpr double CellPitch = 1.28;  // of a cell in board units

// The squares of a board and what stands on them, whether it is being designed or played: a grid for each kind of
// thing, and the look-ups that both need. It keeps everything it ever made until it is emptied.
class Field {
public:
    struct Window {
        bool Contains(Position at) const {
            return at.Row >= first.Row && at.Row <= last.Row && at.Column >= first.Column && at.Column <= last.Column;
        }
        Position first;
        Position last;
    };

    Field() = default;
    Field(const Field&) = delete;
    Field& operator=(const Field&) = delete;

    template <typename Entity, typename... Args>
    Entity& Make(Args&&... args) {
        return Keep(std::make_unique<Entity>(std::forward<Args>(args)...));
    }
    template <typename Entity>
    Entity& Keep(std::unique_ptr<Entity> owned) {
        Entity& entity = *owned;
        made.push_back(std::move(owned));
        return entity;
    }

    int MaxRows() const { return MaxRowCount; }
    int MaxColumns() const { return MaxColCount; }
    const Window& Shown() const { return shown; }  // all squares, or those that are played on
    const Grid<M3Cell*>& Cells() const { return cells; }
    const Grid<M3Element*>& Elements() const { return elements; }
    const Grid<M3Wall*>& HorizontalWalls() const { return horWalls; }
    const Grid<M3Wall*>& VerticalWalls() const { return vertWalls; }
    const Grid<M3Conveyor*>& Conveyors() const { return conveyors; }
    const Grid<M3WayEntity*>& Ways() const { return elemWays; }

    // The rows and columns that hold cells. Without any cell it goes from (MaxRows, MaxColumns) to (-1, -1).
    Window UsedWindow() const;

    // Look-ups answer none off the board and where nothing stands.
    M3Cell* GetCellAt(Position at, bool getNoCell = false) const;
    M3Element* GetElementAt(Position at) const { return shown.Contains(at) ? elements.At(at) : nullptr; }
    M3Wall* GetWallAt(Position at, bool horizontal, bool leftUp) const;
    M3Wall* GetWall(Position at, Position step) const;  // on the side the unit step points to
    M3Conveyor* GetConveyorAt(Position at) const { return shown.Contains(at) ? conveyors.At(at) : nullptr; }

    platform::Vector2 GenerateM3Position(Position at) const;  // the middle of a cell in board space

protected:
    void ResizeGrids(int rows, int columns);  // what lies inside both sizes stays
    void Empty();

    int MaxRowCount = 0;
    int MaxColCount = 0;
    Window shown;
    Grid<M3Cell*> cells;  // none, or one with isNoCell, is a hole in the board
    Grid<M3Element*> elements;
    Grid<M3WayEntity*> elemWays;
    Grid<M3Wall*> horWalls;
    Grid<M3Wall*> vertWalls;
    Grid<M3Conveyor*> conveyors;
    Grid<M3KeysBunchSpawnIgnore*> keysBunchSpawnIgnores;
    std::vector<std::unique_ptr<M3Portal>> portals;

private:
    std::vector<std::unique_ptr<M3Entity>> made;
};

}  // namespace engine
