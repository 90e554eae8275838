#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/model/blockers.h"
#include "engine/model/directions.h"
#include "engine/model/kind_conversions.h"
#include "engine/model/level_records.h"
#include "engine/model/lives_over_time.h"
#include "engine/model/position.h"

namespace engine {

// Whatever has a place on the board.
class M3Entity {
public:
    M3Entity() = default;
    M3Entity(int r, int c) : row(r), col(c) {}
    M3Entity(const M3Entity& source) : row(source.row), col(source.col) {}
    M3Entity& operator=(const M3Entity&) = delete;
    virtual ~M3Entity() = default;

    Position GetPosition() const { return {row, col}; }
    virtual void Reset();
    void Config(const M3EntityModel& model);

    int row = -1;  // -1 until it is placed
    int col = -1;
    double flowDelay = 0;             // busy up to this time of the turn
    const int number = NextNumber();  // rises in the order in which entities are made

protected:
    void FillModel(M3EntityModel& model) const;

private:
    static int NextNumber();
};

// Lies on an edge: a horizontal one on the upper edge of its cell, a vertical one on the left edge.
class M3Wall : public M3Entity {
public:
    M3Wall() = default;
    M3Wall(const M3Wall&) = default;
    void Reset() override;
    void Config(const M3WallModel& model);
    M3WallModel ToModel() const;

    bool horizontal = false;
    bool isDestroyable = false;
    int lives = 1;
};

// A plate under several cells, placed by the top-left one. All of them refer to the same plate.
class M3Topaz : public M3Entity {
public:
    M3Topaz() = default;
    M3Topaz(const M3Topaz&) = default;
    void Reset() override;
    void Config(const M3TopazModel& model);
    M3TopazModel ToModel() const;

    int width = 1;
    int height = 1;
};

// Directions without repeats, in the order in which they were added.
class M3DirectionGroup {
public:
    void AddDirection(M3Direction direction);
    void RemoveDirection(M3Direction direction);
    bool Contains(M3Direction direction) const;
    int Count() const { return static_cast<int>(directions.size()); }
    void Config(const M3DirectionGroupModel& model);
    M3DirectionGroupModel ToModel() const { return {directions}; }

    std::vector<M3Direction> directions;
};

// One tile of a belt.
class M3Conveyor : public M3Entity {
public:
    M3Conveyor() = default;
    M3Conveyor(const M3Conveyor&) = default;
    void Reset() override;
    void Config(const M3ConveyorModel& model);
    M3ConveyorModel ToModel() const;

    M3Direction direction = M3Direction::None;  // in which it carries pieces
    M3DirectionGroup connectDirections;         // on which sides it joins other tiles
    static constexpr int NoGroup = -1;
    int group = NoGroup;  // the number of its belt on the board that is played
};

// The tiles of one belt, without repeats.
class M3ConveyorGroup {
public:
    M3ConveyorGroup() = default;
    explicit M3ConveyorGroup(const std::vector<M3Conveyor*>& tiles);
    void AddConveyor(M3Conveyor* conveyor);

    std::vector<M3Conveyor*> conveyors;
};

class M3Cell;

// One end of a portal: pieces leave the cell of the entering end and appear in that of its pair.
class M3Portal {
public:
    M3Portal() = default;
    M3Portal(const M3Portal& source);  // the copy has no cell and no pair yet
    M3Portal& operator=(const M3Portal&) = delete;
    void Reset();
    void Config(const M3PortalModel& model);
    M3PortalModel ToModel() const;  // of both ends, which must be linked

    M3Cell* cell = nullptr;
    M3Portal* pair = nullptr;
    bool isEnter = false;
    M3Direction direction = M3Direction::None;
    int row = -1;
    int col = -1;
    int tRow = -1;  // the cell of the other end
    int tCol = -1;
};

// A square of the board, or a hole in it (isNoCell).
class M3Cell : public M3Entity {
public:
    M3Cell();
    M3Cell(int r, int c);
    M3Cell(const M3Cell& source);  // without portals; of a topaz, only the top-left cell takes a copy along
    void Reset() override;
    void Config(const M3CellModel& model);
    M3CellModel ToModel() const;
    std::string ToString() const;  // the column first

    std::unique_ptr<M3CellDynamicBlocker> dynamicBlocker;
    std::unique_ptr<M3CellBlocker> blocker;
    std::shared_ptr<M3Topaz> topaz;
    bool isNoCell = false;  // a hole in the board: the cell is there only for its view
    double aoeDelay = 0;    // when a hit beside it last reached it
    bool hasSpawner = false;
    int spawnerLevel = 0;  // the tier's programme that its spawner follows, 1 to 3; 0: it makes marbles
    bool hasExit = false;  // souvenirs leave the board here
    M3Portal* portalEnter = nullptr;
    M3Portal* portalExit = nullptr;
    bool lastSideFallIsLeft = false;    // the last piece that slid out went to the left; at first by chance
    bool lastInsideFallIsLeft = false;  // the last piece that slid in came from the left; likewise
    M3Direction gravity = M3Direction::Down;
    int gravityOrder = 0;
};

// A piece.
class M3Element : public M3Entity, public LivesOverTime {
public:
    M3Element() : LivesOverTime(1) {}
    M3Element(int r, int c) : M3Entity(r, c), LivesOverTime(1) {}
    M3Element(const M3Element& source);
    void Reset() override;
    void Config(const M3Element& source);
    void Config(const M3ElementModel& model);
    virtual M3AnyElementModel ToModel() const;
    virtual std::unique_ptr<M3Element> Copy() const;  // of its own class; of a rocket or HeartPair a plain one
    std::string ToString() const;                     // the column first

    bool justDropped = false;  // in this cycle of the refill
    int cellsDropped = 0;      // in the present fall
    int cellsSlided = 0;
    double lastDropDuration = 0;
    bool lastDropIsSlide = false;
    bool lastSlideIsLeft = false;
    double selectionAvailableDelay = 0;
    bool canWakeUp = true;  // its view may answer a finger
    M3Direction animationGravity = M3Direction::Down;
    bool isPredefined = false;  // a shuffle leaves it in its place if it can
    M3ElementKind kind = M3ElementKind::None;
    M3Color color = M3Color::None;
    // A match beside it hurts it only in this colour; when none, or under the swap rule, in any.
    M3Color destroyColor = M3Color::None;
    bool isHaveRoomObject = false;
    int timerValue = 0;
    std::unique_ptr<M3ElementBlocker> blocker;
    int rocketId = 0;
    M3Direction direction = M3Direction::None;  // in which a rocket flies
    int rocketTaskAmount = 0;

protected:
    void FillModel(M3ElementModel& model) const;
};

bool IsChained(const M3Element* element);  // false for no piece, as IsBlockedByVine is
bool IsBlockedByVine(const M3Element* element);
bool IsHeld(const M3Element& element);  // in its place, by a chain or a vine
bool IsInIce(const M3Element& element);
bool IsShufflable(const M3Element& element);  // a marble that nothing keeps from changing places

// One square of a path that is drawn over the cells.
class M3WayEntity : public M3Entity {
public:
    using M3Entity::M3Entity;

    M3WallLikeAlignment alignment = M3WallLikeAlignment::CenterToRight;
    M3WayEntityKind wayKind = M3WayEntityKind::None;
};

// Marks a cell that the kites of a key bunch never choose.
class M3KeysBunchSpawnIgnore : public M3Entity {
public:
    using M3Entity::M3Entity;
    M3KeyBunchSpawnIgnoreModel ToModel() const;
};

// Lets pieces of some colours through. Chameleons have them all.
struct M3Filter {
    std::vector<M3Color> limitColors;  // every colour when empty

    bool IsElementMatchByColor(const M3Element& element) const;
};

}  // namespace engine
