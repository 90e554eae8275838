/*
 * Ties the level models to their JSON form and turns them from text to records and back. Each
 * JsonMembers list pairs the keys of one type with its members, and models that extend another
 * build their list on the one of their base. ParseRecord and ToJson pass a record to ReadJson and
 * WriteJson, which work by these lists, so nested models are covered through the types of the
 * members. The keys are the stored format: members can be renamed freely, but a changed key no
 * longer matches levels already written.
 */
#include "engine/model/level_json.h"

#include "platform/json_record.h"

namespace platform {

using namespace engine;
using enum JsonNeed;

// An element's type depends on its data: the number under this key goes to MakeElementModel, which
// gives the model to fill. The cast checks nothing, so a number outside the enum arrives there as
// it is.
template <>
struct JsonChoice<M3AnyElementModel> {
    static constexpr std::string_view key = "k";
    static M3AnyElementModel Make(int kind) { return MakeElementModel(static_cast<M3ElementKind>(kind)); }
};

// The order is turned round compared with rows and columns: x is the column and y the row, so x 3
// and y 1 mean row 1, column 3.
template <>
constexpr auto JsonMembers<Position> = std::tuple{JsonMember{"x", &Position::Column}, JsonMember{"y", &Position::Row}};

// The base list of everything that has a place on the board. A key added here turns up in cells,
// elements, walls, conveyors and portals alike.
template <>
constexpr auto JsonMembers<M3EntityModel> =
    std::tuple{JsonMember{"r", &M3EntityModel::Row}, JsonMember{"c", &M3EntityModel::Column}};

template <>
constexpr auto JsonMembers<M3DirectionGroupModel> =
    std::tuple{JsonMember{"dga", &M3DirectionGroupModel::Directions, Required}};

// Keys have to differ only within one record: tc is a count here and the target column in a
// portal.
template <>
constexpr auto JsonMembers<TetrisModel> =
    std::tuple{JsonMember{"tc", &TetrisModel::Count}, JsonMember{"tcl", &TetrisModel::Color}};

// Here k is the Target, unlike in an element, where it is the kind. The kind of a blocker is added
// by the lists below, under bk or dbk.
template <>
constexpr auto JsonMembers<M3BlockerModel> =
    std::tuple{JsonMember{"k", &M3BlockerModel::Target}, JsonMember{"l", &M3BlockerModel::Lives}};

// Takes over k and l from M3BlockerModel and adds its own key. The list of the base must already
// stand above, as it is used here at compile time.
template <>
constexpr auto JsonMembers<M3CellBlockerModel> = JsonMembersWith<M3BlockerModel>(JsonMember{"bk",
                                                                                            &M3CellBlockerModel::Kind});

template <>
constexpr auto JsonMembers<M3CellDynamicBlockerModel> = JsonMembersWith<M3BlockerModel>(JsonMember{
    "dbk", &M3CellDynamicBlockerModel::Kind});

template <>
constexpr auto JsonMembers<M3ElementBlockerModel> = JsonMembersWith<M3BlockerModel>(JsonMember{
    "bk", &M3ElementBlockerModel::Kind});

// The place comes from r and c of M3EntityModel; w and h add the size.
template <>
constexpr auto JsonMembers<M3TopazModel> = JsonMembersWith<M3EntityModel>(JsonMember{"w", &M3TopazModel::Width},
                                                                          JsonMember{"h", &M3TopazModel::Height});

// Gravity is spelled out among short keys and has to stay so, as the spelling is part of the
// format. Under b and db lie whole blocker records, read by their own lists.
template <>
constexpr auto JsonMembers<M3CellModel> = JsonMembersWith<M3EntityModel>(
    JsonMember{"b", &M3CellModel::Blocker}, JsonMember{"db", &M3CellModel::DynamicBlocker},
    JsonMember{"g", &M3CellModel::Topaz}, JsonMember{"s", &M3CellModel::HasSpawner},
    JsonMember{"sa", &M3CellModel::IsSpawnerAdvanced}, JsonMember{"sl", &M3CellModel::SpawnerLevel},
    JsonMember{"e", &M3CellModel::HasExit}, JsonMember{"Gravity", &M3CellModel::Gravity},
    JsonMember{"go", &M3CellModel::GravityOrder});

// The k here must stay the same as the key of JsonChoice above: it is written with the element,
// and on reading the same key picks the model. The fields rd, rid and rta belong to this common
// list, so every kind of element can carry them.
template <>
constexpr auto JsonMembers<M3ElementModel> = JsonMembersWith<M3EntityModel>(
    JsonMember{"k", &M3ElementModel::Kind, Required}, JsonMember{"clr", &M3ElementModel::Color},
    JsonMember{"dstrclr", &M3ElementModel::DestroyColor}, JsonMember{"l", &M3ElementModel::Lives},
    JsonMember{"t", &M3ElementModel::TimerValue}, JsonMember{"b", &M3ElementModel::Blocker},
    JsonMember{"rd", &M3ElementModel::direction}, JsonMember{"rid", &M3ElementModel::rocketId},
    JsonMember{"rta", &M3ElementModel::rocketTaskAmount});

template <>
constexpr auto JsonMembers<M3HeartsElementModel> = JsonMembersWith<M3ElementModel>(JsonMember{
    "hwa", &M3HeartsElementModel::Lines, Required});

template <>
constexpr auto JsonMembers<M3CupcakeElementModel> = JsonMembersWith<M3ElementModel>(JsonMember{
    "dg", &M3CupcakeElementModel::Connections, Required});

// Builds on the cupcake list, so a mold also has dg, which is Required, and through it all keys of
// an element and of its place.
template <>
constexpr auto JsonMembers<M3MoldElementModel> = JsonMembersWith<M3CupcakeElementModel>(
    JsonMember{"mtk", &M3MoldElementModel::MoldKind}, JsonMember{"mtc", &M3MoldElementModel::Count},
    JsonMember{"mic", &M3MoldElementModel::IsCounter});

template <>
constexpr auto JsonMembers<M3SpringElementModel> = JsonMembersWith<M3ElementModel>(JsonMember{
    "ih", &M3SpringElementModel::IsHorizontal});

// Adds no key, as the rocket's fields are already in the list of M3ElementModel. The line is still
// needed, because a specialisation for a base type doesn't apply to types derived from it.
template <>
constexpr auto JsonMembers<M3RocketElementModel> = JsonMembers<M3ElementModel>;

template <>
constexpr auto JsonMembers<M3MatchAroundWholeModel> = JsonMembersWith<M3ElementModel>(JsonMember{
    "mawf", &M3MatchAroundWholeModel::Fillers, Required});

// Differs from the list above in its key, bmawf in place of mawf, so the two can't be exchanged in
// the data.
template <>
constexpr auto JsonMembers<M3BonusMatchAroundModel> = JsonMembersWith<M3ElementModel>(JsonMember{
    "bmawf", &M3BonusMatchAroundModel::Fillers, Required});

// In a wall hw is a flag for its direction, while in a tier hw is the list of horizontal walls.
template <>
constexpr auto JsonMembers<M3WallModel> = JsonMembersWith<M3EntityModel>(JsonMember{"hw", &M3WallModel::IsHorizontal},
                                                                         JsonMember{"d", &M3WallModel::IsDestroyable},
                                                                         JsonMember{"l", &M3WallModel::Lives});

template <>
constexpr auto JsonMembers<M3ConveyorModel> = JsonMembersWith<M3EntityModel>(
    JsonMember{"cnvd", &M3ConveyorModel::Direction}, JsonMember{"dg", &M3ConveyorModel::Connections, Required});

// The portal's own place is r and c from the base; tr and tc say where it leads.
template <>
constexpr auto JsonMembers<M3PortalModel> = JsonMembersWith<M3EntityModel>(
    JsonMember{"tr", &M3PortalModel::TargetRow}, JsonMember{"tc", &M3PortalModel::TargetColumn},
    JsonMember{"tend", &M3PortalModel::EnterDirection}, JsonMember{"texd", &M3PortalModel::ExitDirection});

// Such a record is nothing but a place, so the list of M3EntityModel serves as it is.
template <>
constexpr auto JsonMembers<M3KeyBunchSpawnIgnoreModel> = JsonMembers<M3EntityModel>;

// Colours, goals, tasks and spawners come in numbered slots from 1 to 3, and a slot's number has
// to agree in key and member. The keys ttrs1 to ttrs5 don't name their shapes, so this pairing
// alone gives them meaning; if two members of the same type were swapped, it would still compile
// and old levels would load with the wrong shapes.
template <>
constexpr auto JsonMembers<M3TierModel> = std::tuple{
    JsonMember{"MaxRowCount", &M3TierModel::MaxRowCount},
    JsonMember{"MaxColumnCount", &M3TierModel::MaxColumnCount},
    JsonMember{"trn", &M3TierModel::TurnLimit},
    JsonMember{"tm", &M3TierModel::TimeLimit},
    JsonMember{"m1c", &M3TierModel::Marble1Color},
    JsonMember{"m2c", &M3TierModel::Marble2Color},
    JsonMember{"m3c", &M3TierModel::Marble3Color},
    JsonMember{"m1", &M3TierModel::Marble1Goal},
    JsonMember{"m2", &M3TierModel::Marble2Goal},
    JsonMember{"m3", &M3TierModel::Marble3Goal},
    JsonMember{"t1k", &M3TierModel::Task1Kind},
    JsonMember{"t2k", &M3TierModel::Task2Kind},
    JsonMember{"t3k", &M3TierModel::Task3Kind},
    JsonMember{"ssc", &M3TierModel::SouvenirSpawnCount},
    JsonMember{"ssr", &M3TierModel::SouvenirSpawnRate},
    JsonMember{"s1k", &M3TierModel::Spawner1Kind},
    JsonMember{"s2k", &M3TierModel::Spawner2Kind},
    JsonMember{"s3k", &M3TierModel::Spawner3Kind},
    JsonMember{"s1ik", &M3TierModel::Spawner1IceKind},
    JsonMember{"s2ik", &M3TierModel::Spawner2IceKind},
    JsonMember{"s3ik", &M3TierModel::Spawner3IceKind},
    JsonMember{"s1c", &M3TierModel::Spawner1Count},
    JsonMember{"s2c", &M3TierModel::Spawner2Count},
    JsonMember{"s3c", &M3TierModel::Spawner3Count},
    JsonMember{"s1r", &M3TierModel::Spawner1Rate},
    JsonMember{"s2r", &M3TierModel::Spawner2Rate},
    JsonMember{"s3r", &M3TierModel::Spawner3Rate},
    JsonMember{"ttrs1", &M3TierModel::TetrisS},
    JsonMember{"ttrs2", &M3TierModel::TetrisT},
    JsonMember{"ttrs3", &M3TierModel::TetrisSquare},
    JsonMember{"ttrs4", &M3TierModel::TetrisG},
    JsonMember{"ttrs5", &M3TierModel::TetrisLine},
    JsonMember{"clr", &M3TierModel::Colors, Required},
    JsonMember{"cls", &M3TierModel::Cells, Required},
    JsonMember{"els", &M3TierModel::Elements, Required},
    JsonMember{"hw", &M3TierModel::HorizontalWalls, Required},
    JsonMember{"vw", &M3TierModel::VerticalWalls, Required},
    JsonMember{"cnv", &M3TierModel::Conveyors},
    JsonMember{"p", &M3TierModel::Portals, Required},
    JsonMember{"SmartDropSettings", &M3TierModel::SmartDropSettings},
    JsonMember{"kbsi", &M3TierModel::KeysBunchSpawnIgnores},
};

// All three tiers are marked Required, so a level with fewer played tiers still has ft, st and tt.
template <>
constexpr auto JsonMembers<M3LevelModel> = std::tuple{
    JsonMember{"id", &M3LevelModel::Udid},
    JsonMember{"lih", &M3LevelModel::IsHard},
    JsonMember{"level_version", &M3LevelModel::Version},
    JsonMember{"level_name", &M3LevelModel::Name},
    JsonMember{"ft", &M3LevelModel::FirstTier, Required},
    JsonMember{"st", &M3LevelModel::SecondTier, Required},
    JsonMember{"tt", &M3LevelModel::ThirdTier, Required},
};

template <>
constexpr auto JsonMembers<MatchLevelsModel> = std::tuple{
    JsonMember{"default", &MatchLevelsModel::Default},    JsonMember{"puzzle", &MatchLevelsModel::Puzzle},
    JsonMember{"lotd", &MatchLevelsModel::LevelOfTheDay}, JsonMember{"goldenRush", &MatchLevelsModel::GoldenRush},
    JsonMember{"roulette", &MatchLevelsModel::Roulette},
};

template <>
constexpr auto JsonMembers<M3WorldModel> = std::tuple{JsonMember{"wlvl", &M3WorldModel::Levels}};

// The key id leads to LevelsUdid here and to Udid in a level.
template <>
constexpr auto JsonMembers<IndexRootModel> = std::tuple{JsonMember{"id", &IndexRootModel::LevelsUdid}};

// An empty list: the record has no keys of its own, yet ParseRecord and ToJson are instantiated
// for it below.
template <>
constexpr auto JsonMembers<UserConfigRootModel> = std::tuple{};

// These are the entries under chargeTargets in the booster data that follows.
template <>
constexpr auto JsonMembers<ChargeTargetModel> =
    std::tuple{JsonMember{"type", &ChargeTargetModel::Type}, JsonMember{"kind", &ChargeTargetModel::Kind},
               JsonMember{"value", &ChargeTargetModel::Value}};

template <>
constexpr auto JsonMembers<M3BoosterDataModel> = std::tuple{
    JsonMember{"name", &M3BoosterDataModel::Name},
    JsonMember{"charge", &M3BoosterDataModel::ChargeType},
    JsonMember{"chargeTargets", &M3BoosterDataModel::ChargeTargets},
    JsonMember{"chargeCapacity", &M3BoosterDataModel::ChargeCapacity},
    JsonMember{"price", &M3BoosterDataModel::Price},
};

}  // namespace platform

namespace engine {

// The record begins with its default values and is filled in place, so each type read this way
// must be default constructible.
template <typename Record>
Record ParseRecord(std::string_view json) {
    Record record;
    platform::ReadJson(json, record);
    return record;
}

template <typename Record>
std::string ToJson(const Record& record) {
    return platform::WriteJson(record, platform::JsonStyle::Compact);
}

// The template bodies are in this source file, so other sources can link only to the types listed
// here. A new record needs a line in both groups, or its callers fail at link time. Nested models
// such as a tier need none, as they are handled within their level.
template M3LevelModel ParseRecord(std::string_view);
template MatchLevelsModel ParseRecord(std::string_view);
template M3WorldModel ParseRecord(std::string_view);
template IndexRootModel ParseRecord(std::string_view);
template UserConfigRootModel ParseRecord(std::string_view);
template M3BoosterDataModel ParseRecord(std::string_view);
template std::string ToJson(const M3LevelModel&);
template std::string ToJson(const MatchLevelsModel&);
template std::string ToJson(const M3WorldModel&);
template std::string ToJson(const IndexRootModel&);
template std::string ToJson(const UserConfigRootModel&);
template std::string ToJson(const M3BoosterDataModel&);

}  // namespace engine
