#pragma once

#include <optional>
#include <vector>

#include "engine/model/field.h"
#include "engine/model/goals.h"
#include "engine/model/level_records.h"
#include "engine/model/spawn_holder.h"
#include "engine/model/special_elements.h"
#include "platform/free_values.h"

namespace engine {

// One of the three boards of a level, as it was designed. The engine plays on a copy. Create and Config empty the board
// first.
class M3Tier : public Field {
public:
    void Create(int rows, int columns);      // an empty board
    void Resize(int rows, int columns);      // what lies outside the new size leaves the grids
    void Config(const M3TierModel& source);  // repairs what it can; throws at what no board can be made of
    M3TierModel ToModel() const;

    int StartRow() const { return UsedWindow().first.Row; }
    int EndRow() const { return UsedWindow().last.Row; }
    int StartCol() const { return UsedWindow().first.Column; }
    int EndCol() const { return UsedWindow().last.Column; }

    // Puts a piece where its record says, and a heart's second half at the end of its path.
    M3Element& PlacePiece(const M3AnyElementModel& record);
    void LinkPortals(M3Cell& enter, M3Cell& exit, const M3PortalModel& model);

    using Field::cells;
    using Field::conveyors;
    using Field::elements;
    using Field::elemWays;
    using Field::horWalls;
    using Field::keysBunchSpawnIgnores;
    using Field::vertWalls;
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
};

}  // namespace engine
