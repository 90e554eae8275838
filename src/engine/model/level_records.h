#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/model/position.h"
#include "engine/model/vocabulary.h"
#include "platform/free_values.h"

// A level as it stands in its file. The records are plain values: a copy of one is a copy of everything in it. What a
// file may leave out keeps the value given here.
namespace engine {

struct TetrisModel {
    int Count = 0;
    M3Color Color = M3Color::None;
    bool operator==(const TetrisModel&) const = default;
};

struct M3EntityModel {
    int Row = 0;
    int Column = 0;
    bool operator==(const M3EntityModel&) const = default;
};

struct M3DirectionGroupModel {
    std::vector<M3Direction> Directions;
    bool operator==(const M3DirectionGroupModel&) const = default;
};

struct M3BlockerModel {
    M3BlockerKind Target = M3BlockerKind::kNone;
    int Lives = 0;
    bool operator==(const M3BlockerModel&) const = default;
};

struct M3CellBlockerModel : M3BlockerModel {
    M3CellBlockerKind Kind = M3CellBlockerKind::None;
    bool operator==(const M3CellBlockerModel&) const = default;
};

struct M3CellDynamicBlockerModel : M3BlockerModel {
    M3CellDynamicBlockerKind Kind = M3CellDynamicBlockerKind::None;
    bool operator==(const M3CellDynamicBlockerModel&) const = default;
};

struct M3ElementBlockerModel : M3BlockerModel {
    M3ElementBlockerKind Kind = M3ElementBlockerKind::kNone;
    bool operator==(const M3ElementBlockerModel&) const = default;
};

struct M3TopazModel : M3EntityModel {
    int Width = 0;
    int Height = 0;
    bool operator==(const M3TopazModel&) const = default;
};

struct M3CellModel : M3EntityModel {
    std::optional<M3CellBlockerModel> Blocker;
    std::optional<M3CellDynamicBlockerModel> DynamicBlocker;
    std::optional<M3TopazModel> Topaz;  // on the top-left cell of its plate
    bool HasSpawner = false;
    bool IsSpawnerAdvanced = false;  // read from old files; means SpawnerLevel 1
    int SpawnerLevel = 0;
    bool HasExit = false;
    M3Direction Gravity = M3Direction::Down;
    int GravityOrder = 0;
    bool operator==(const M3CellModel&) const = default;
};

class M3Element;
class M3HeartsElem;
class M3CupcakeElem;
class M3MoldElem;
class M3SpringElement;
class M3RocketElement;
class MatchAroundWholeElement;
class BonusMatchAroundElement;

// The record of a piece. Kinds with data of their own have a record of their own, and the class that goes with it.
struct M3ElementModel : M3EntityModel {
    static constexpr M3ElementKind Owner = M3ElementKind::None;
    using Piece = M3Element;

    M3ElementKind Kind = M3ElementKind::None;
    M3Color Color = M3Color::None;
    M3Color DestroyColor = M3Color::None;
    int Lives = 0;
    int TimerValue = 0;
    std::optional<M3ElementBlockerModel> Blocker;
    M3Direction direction = M3Direction::Up;
    int rocketId = 0;
    int rocketTaskAmount = 0;
    bool operator==(const M3ElementModel&) const = default;
};

struct M3HeartsElementModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::Heart;
    using Piece = M3HeartsElem;

    std::vector<M3EntityModel> Lines;  // the squares of its path
    bool operator==(const M3HeartsElementModel&) const = default;
};

struct M3CupcakeElementModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::Cupcake;
    using Piece = M3CupcakeElem;

    M3DirectionGroupModel Connections;
    bool operator==(const M3CupcakeElementModel&) const = default;
};

struct M3MoldElementModel : M3CupcakeElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::Mold;
    using Piece = M3MoldElem;

    M3MoldKind MoldKind = M3MoldKind::Cat;
    int Count = 0;
    bool IsCounter = false;
    bool operator==(const M3MoldElementModel&) const = default;
};

struct M3SpringElementModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::Spring;
    using Piece = M3SpringElement;

    bool IsHorizontal = false;
    bool operator==(const M3SpringElementModel&) const = default;
};

struct M3RocketElementModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::Rocket;
    using Piece = M3RocketElement;

    bool operator==(const M3RocketElementModel&) const = default;
};

struct M3MatchAroundWholeModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::MatchAroundWhole;
    using Piece = MatchAroundWholeElement;

    std::vector<Position> Fillers;  // steps from its own cell to the others that it covers
    bool operator==(const M3MatchAroundWholeModel&) const = default;
};

struct M3BonusMatchAroundModel : M3ElementModel {
    static constexpr M3ElementKind Owner = M3ElementKind::BonusMatchAround;
    using Piece = BonusMatchAroundElement;

    std::vector<Position> Fillers;
    bool operator==(const M3BonusMatchAroundModel&) const = default;
};

// The record of a piece, of the class that goes with its kind.
using M3AnyElementModel =
    std::variant<M3ElementModel, M3HeartsElementModel, M3CupcakeElementModel, M3MoldElementModel, M3SpringElementModel,
                 M3RocketElementModel, M3MatchAroundWholeModel, M3BonusMatchAroundModel>;

M3AnyElementModel MakeElementModel(M3ElementKind kind);

struct M3WallModel : M3EntityModel {
    bool IsHorizontal = false;
    bool IsDestroyable = false;
    int Lives = 0;
    bool operator==(const M3WallModel&) const = default;
};

struct M3ConveyorModel : M3EntityModel {
    M3Direction Direction = M3Direction::Up;
    M3DirectionGroupModel Connections;
    bool operator==(const M3ConveyorModel&) const = default;
};

struct M3PortalModel : M3EntityModel {  // placed on the entering cell
    int TargetRow = 0;
    int TargetColumn = 0;
    M3Direction EnterDirection = M3Direction::None;
    M3Direction ExitDirection = M3Direction::None;
    bool operator==(const M3PortalModel&) const = default;
};

struct M3KeyBunchSpawnIgnoreModel : M3EntityModel {
    bool operator==(const M3KeyBunchSpawnIgnoreModel&) const = default;
};

struct M3TierModel {
    int MaxRowCount = 8;
    int MaxColumnCount = 8;
    int TurnLimit = 0;
    int TimeLimit = 0;
    M3Color Marble1Color = M3Color::None;  // Marble1 to Marble3 are the three goals, whatever their kind
    M3Color Marble2Color = M3Color::None;
    M3Color Marble3Color = M3Color::None;
    int Marble1Goal = 0;
    int Marble2Goal = 0;
    int Marble3Goal = 0;
    M3TaskKind Task1Kind = M3TaskKind::None;
    M3TaskKind Task2Kind = M3TaskKind::None;
    M3TaskKind Task3Kind = M3TaskKind::None;
    int SouvenirSpawnCount = 0;  // only in old files: how many souvenirs Spawner1 makes
    int SouvenirSpawnRate = 0;
    M3SpawnKind Spawner1Kind = M3SpawnKind::Empty;
    M3SpawnKind Spawner2Kind = M3SpawnKind::Empty;
    M3SpawnKind Spawner3Kind = M3SpawnKind::Empty;
    M3SpawnKind Spawner1IceKind = M3SpawnKind::Empty;
    M3SpawnKind Spawner2IceKind = M3SpawnKind::Empty;
    M3SpawnKind Spawner3IceKind = M3SpawnKind::Empty;
    int Spawner1Count = 0;
    int Spawner2Count = 0;
    int Spawner3Count = 0;
    int Spawner1Rate = 0;
    int Spawner2Rate = 0;
    int Spawner3Rate = 0;
    std::optional<TetrisModel> TetrisS;
    std::optional<TetrisModel> TetrisT;
    std::optional<TetrisModel> TetrisSquare;
    std::optional<TetrisModel> TetrisG;
    std::optional<TetrisModel> TetrisLine;
    std::vector<M3Color> Colors;
    std::vector<M3CellModel> Cells;
    std::vector<M3AnyElementModel> Elements;
    std::vector<M3WallModel> HorizontalWalls;
    std::vector<M3WallModel> VerticalWalls;
    std::vector<M3ConveyorModel> Conveyors;
    std::vector<M3PortalModel> Portals;
    std::optional<platform::FreeValues> SmartDropSettings;
    std::vector<M3KeyBunchSpawnIgnoreModel> KeysBunchSpawnIgnores;
    bool operator==(const M3TierModel&) const = default;
};

struct M3LevelModel {
    int Udid = 0;
    bool IsHard = false;
    std::string Version;
    std::string Name;
    M3TierModel FirstTier;
    M3TierModel SecondTier;
    M3TierModel ThirdTier;
    bool operator==(const M3LevelModel&) const = default;
};

// Levels by their kind.
struct MatchLevelsModel {
    std::vector<M3LevelModel> Default;
    std::vector<M3LevelModel> Puzzle;
    std::vector<M3LevelModel> LevelOfTheDay;
    std::vector<M3LevelModel> GoldenRush;
    std::vector<M3LevelModel> Roulette;
};

struct M3WorldModel {
    std::vector<M3LevelModel> Levels;
};

// The level editor's index of its files: the number that the next new level gets.
struct IndexRootModel {
    int LevelsUdid = 0;
};

// The level editor's settings of its user; there are none so far.
struct UserConfigRootModel {};

struct ChargeTargetModel {
    std::string Type;
    M3ElementKind Kind = M3ElementKind::None;
    int Value = 0;
};

// What charges a booster and what it costs.
struct M3BoosterDataModel {
    std::string Name;
    std::string ChargeType;
    std::vector<ChargeTargetModel> ChargeTargets;
    std::int64_t ChargeCapacity = 0;
    int Price = 0;
};

}  // namespace engine
