/*
 * Keeps the fixed traits of each kind of goal in one table and answers from it. FindTraits
 * searches the table by kind, and OfferedGoals gives the goals of the level editor in the order of
 * their places. That order is worked out at compile time, where two assertions also check the
 * table, so a mistake in either respect stops the build.
 */
#include "engine/model/goal_traits.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

using enum M3TaskKind;
using Piece = M3ElementKind;
using Flight = FlyingObjectKind;

// The bare names in the first column are kinds of goal, while pieces and flights carry a prefix
// because many share the same name. Only kind identifies a row: several goals have no piece, and
// MatchRound and MatchAroundWhole share one flight. A place of 0 keeps a goal out of the level
// editor; the places of the offered ones must run from 1 upwards without gap or repeat.
struct Goals : GoalTraits {  // inherits the words that stand in the columns
    // clang-format off
    static constexpr GoalTraits Rows[] = {
    // kind            piece                     level   place  flight
    {None,             Piece::None,              Skips,    0, {}},
    {FooDummy,         Piece::None,              Skips,    0, {}},
    {MarbleOne,        Piece::None,              Colours,  0, {}},
    {MarbleTwo,        Piece::None,              Colours,  0, {}},
    {MarbleThree,      Piece::None,              Colours,  0, {}},
    {Snow,             Piece::None,              Skips,    0, Flight::Snow},
    {Souvenir,         Piece::None,              Skips,    0, Flight::Souvenir},
    {Gold,             Piece::GoldGround,        Skips,    0, Flight::Gold},
    {Honey,            Piece::None,              Skips,    0, {}},
    {Topaz,            Piece::None,              Skips,    0, {}},
    {Hearts,           Piece::None,              Skips,    0, Flight::Heart},
    {Cupcake,          Piece::Cupcake,           Asks,     2, Flight::Cupcake},
    {Trash,            Piece::Trash,             Asks,     0, Flight::None},
    {TetrisS,          Piece::None,              Skips,    0, {}},
    {TetrisT,          Piece::None,              Skips,    0, {}},
    {TetrisSquare,     Piece::None,              Skips,    0, {}},
    {TetrisG,          Piece::None,              Skips,    0, {}},
    {TetrisLine,       Piece::None,              Skips,    0, {}},
    {EvoBomb2,         Piece::EvoBomb2,          Asks,     0, Flight::EvoBomb2},
    {EvoBomb3,         Piece::EvoBomb3,          Asks,     3, Flight::EvoBomb3},
    {EvoBomb4,         Piece::EvoBomb4,          Asks,     0, Flight::EvoBomb4},
    {Mold,             Piece::Mold,              Asks,     0, Flight::Mold},
    {Box,              Piece::Box,               Asks,     0, Flight::Box},
    {Fireworks,        Piece::Fireworks,         Asks,     0, Flight::Fireworks},
    {Bush,             Piece::Bush,              Counts,   4, Flight::Bush},
    {Granite,          Piece::Granite,           Asks,     0, Flight::Granite},
    {Ground,           Piece::Ground,            Counts,   5, Flight::Ground},
    {Ice,              Piece::IceCube,           Asks,     6, Flight::Ice},
    {PseudoMarble,     Piece::Marble,            Colours,  1, {}},
    {Crown,            Piece::None,              Asks,     0, {}},
    {Vine,             Piece::None,              Counts,   0, Flight::Vine},
    {Kite,             Piece::Kite,              Asks,     8, Flight::None},
    {Spring,           Piece::Spring,            Asks,     9, Flight::None},
    {Lightning,        Piece::Lightning,         Asks,    10, Flight::None},
    {BoxWithBolts,     Piece::BoxWithBolts,      Asks,    11, Flight::BoxWithBolts},
    {MatchRound,       Piece::MatchRound,        Fails,    0, Flight::MatchRound},
    {MatchAroundWhole, Piece::MatchAroundWhole,  Fails,    0, Flight::MatchRound},
    {RollWallpaper,    Piece::RollWallpaper,     Asks,     0, Flight::RollWallpaper},
    {ClueBlocker,      Piece::ClueBlocker,       Asks,    12, Flight::ClueBlocker},
    {Pinata,           Piece::Pinata,            Asks,    13, Flight::Pinata},
    {Coin,             Piece::None,              Fails,    0, {}},
    {Shell,            Piece::Shell,             Asks,     7, Flight::Shell},
    {KeysBunch,        Piece::KeysBunch,         Fails,    0, {}},
    {Rocket,           Piece::Rocket,            Asks,    14, Flight::None},
    {Jar,              Piece::Jar,               Asks,    15, Flight::Jar},
    {BonusMatchAround, Piece::BonusMatchAround,  Fails,    0, Flight::BonusMatchRound},
    {Cake,             Piece::Cake,              Asks,    16, Flight::Cake},
    {JewelryBox,       Piece::JewelryBox,        Asks,    17, Flight::JewelryBox},
    };
    // clang-format on
};

// Compares the kinds of the rows with the members of the enum one by one. A missing, extra or
// misplaced row breaks the build, so a new goal needs its row at the same position as in the enum.
static_assert(std::ranges::equal(Goals::Rows, platform::EnumMembers<M3TaskKind>, {}, &GoalTraits::kind,
                                 &platform::EnumMember<M3TaskKind>::value),
              "Every kind of goal has its row, in the order of the vocabulary.");

// Has exactly as many slots as there are offered goals, and each goal goes to the slot of its
// place less one: PseudoMarble with place 1 to index 0, Cupcake with place 2 to index 1. A place
// beyond the count makes at() throw, which during constant evaluation is a compile error.
constexpr auto Offered = [] {
    std::array<M3TaskKind, std::ranges::count_if(Goals::Rows, &GoalTraits::IsOffered)> kinds{};
    for (const GoalTraits& goal : Goals::Rows)
        if (goal.IsOffered()) kinds.at(static_cast<std::size_t>(goal.place) - 1) = goal.kind;
    return kinds;
}();
// If two goals had the same place, the later would overwrite the earlier and some other slot would
// keep its initial value, M3TaskKind(). Finding that value therefore reveals a repeated place.
static_assert(std::ranges::find(Offered, M3TaskKind()) == Offered.end(),
              "Each goal of the level editor has a place of its own.");

}  // namespace

// Gives null for a value that has no row, such as a number cast to the enum that matches no
// member. Otherwise the pointer leads into the static table and stays valid for the whole run.
const GoalTraits* FindTraits(M3TaskKind kind) {
    const auto* found = std::ranges::find(Goals::Rows, kind, &GoalTraits::kind);
    return found == std::end(Goals::Rows) ? nullptr : found;
}

// The span looks at a static array, so callers may keep it.
std::span<const M3TaskKind> OfferedGoals() { return Offered; }

}  // namespace engine
