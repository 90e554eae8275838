#pragma once

#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/model/goals.h"
#include "engine/model/grid.h"
#include "engine/model/level_records.h"
#include "engine/model/spawn_holder.h"
#include "engine/model/special_elements.h"
#include "platform/free_values.h"

namespace engine {

// One of the three boards of a level, as it was designed. The engine plays on a copy. The tier keeps every cell and
// piece it ever made until it is created or configured anew.
class M3Tier {
public:
    void Create(int rows, int columns);      // an empty board
    void Resize(int rows, int columns);      // what lies outside the new size leaves the grids
    void Config(const M3TierModel& source);  // repairs what it can; throws at what no board can be made of
    M3TierModel ToModel() const;

    // The rows and columns that hold cells. Without any, they start after the last one and end before the first.
    int StartRow() const { return UsedWindow().first.Row; }
    int EndRow() const { return UsedWindow().last.Row; }
    int StartCol() const { return UsedWindow().first.Column; }
    int EndCol() const { return UsedWindow().last.Column; }

    template <typename Entity, typename... Args>
    Entity& Make(Args&&... args) {
        auto owned = std::make_unique<Entity>(std::forward<Args>(args)...);
        Entity& entity = *owned;
        made.push_back(std::move(owned));
        return entity;
    }
    void LinkPortals(M3Cell& enter, M3Cell& exit, const M3PortalModel& model);

    int MaxRowCount = 8;
    int MaxColCount = 8;
    Grid<M3Cell*> cells;  // none is a hole in the board
    Grid<M3Element*> elements;
    Grid<M3WayEntity*> elemWays;
    Grid<M3Wall*> horWalls;
    Grid<M3Wall*> vertWalls;
    Grid<M3Conveyor*> conveyors;
    Grid<M3KeysBunchSpawnIgnore*> keysBunchSpawnIgnores;
    std::vector<M3Color> colors;
    bool mustBeResaved = false;  // its record was old or broken, and has been put right
    int turnLimit = 0;           // 0 = none
    int timeLimit = 0;
    M3TaskHolder task1;
    M3TaskHolder task2;
    M3TaskHolder task3;
    std::vector<M3TaskHolder> autoTasks;  // goals that the board implies, for the window before the level
    M3SpawnHolder spawner1;
    M3SpawnHolder spawner2;
    M3SpawnHolder spawner3;
    int tetrisSCount = 0;
    int tetrisTCount = 0;
    int tetrisSquareCount = 0;
    int tetrisGCount = 0;
    int tetrisLineCount = 0;
    M3Color tetrisSColor = M3Color::Random;
    M3Color tetrisTColor = M3Color::Random;
    M3Color tetrisSquareColor = M3Color::Random;
    M3Color tetrisGColor = M3Color::Random;
    M3Color tetrisLineColor = M3Color::Random;
    std::optional<platform::FreeValues> SmartDropSettings;

private:
    struct Window {
        Position first;
        Position last;
    };
    Window UsedWindow() const;

    void ConfigGoals(const M3TierModel& model);
    void ConfigSpawners(const M3TierModel& model);
    void ConfigTetris(const M3TierModel& model);
    void ConfigBoard(const M3TierModel& model);
    void SpreadTopazes();
    void ConfigPieces(const M3TierModel& model);
    void ConfigPortals(const M3TierModel& model);
    void CountGoals();  // those that the board implies or gives the number of
    M3TaskHolder CreateTask(M3Color color, int goal, M3TaskKind kind, M3TaskKind colorKind);
    M3SpawnHolder CreateSpawner(const M3SpawnHolder& spawner);
    void AddPlaceTo(M3TierModel& model, Position at) const;

    std::vector<std::unique_ptr<M3Entity>> made;
    std::vector<std::unique_ptr<M3Portal>> portals;
};

}  // namespace engine
