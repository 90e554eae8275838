/*
 * Keeps the fixed properties of the kinds of pieces in one constant table and finds the row for a
 * given kind. The rows stand in the order of the vocabulary's member list, which is checked while
 * compiling. A second, smaller array turns the numeric value of a kind into a row number, so the
 * values themselves may have gaps. TraitsOf goes through that array and falls back on the first
 * row, that of None. Nothing here changes at run time, so lookups need no set-up and no locking. A
 * new kind needs its row at the same place as in the vocabulary.
 */
#include "engine/model/piece_traits.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <iterator>

namespace engine {
namespace {

using enum M3ElementKind;
using Goal = M3TaskKind;
using Quest = QuestKind;
using Wish = M3MoldKind;

// The rows cannot stand inside PieceTraits, which is still incomplete there, so they live in a
// type derived from it. Names are looked up in the class and its base before the namespace: a
// column word spelled like a kind would hide that kind here. Values are matched to fields by
// position. Swapped columns of different enum types do not compile, but shovel and rocket share a
// type, as do the two kite priorities and the two view names, and a swap there goes unnoticed. The
// Box row ends in 60 points, coin chance 0.05, kite priority 20 and line kite priority 10.
struct Pieces : PieceTraits {  // inherits the words that stand in the columns
    // clang-format off
    static constexpr PieceTraits Rows[] = {
    // kind                  size    role      fall    swap    threat  match    line     heart    harm      shovel rocket
    // goal                  quest              mold             points coin kite line view           view in ice
    {None,                   Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {NoPlace,                Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, "NoPlace",     nullptr},
    {Marble,                 Single, Plain,    Hops,   Moves,  Taken,  Strikes, Joins,   Yields,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,        60,    0,  5,  0, "Marble",      nullptr},
    {Souvenir,               Single, Plain,    Drops,  Swaps,  Frozen, Ignores, Answers, Yields,  Nothing,  Never, Many,
     Goal::Souvenir,         Quest::Souvenir,   Wish::Souvenir,  1000, 0.05,  0,  0, "Souvenir",    "souvenir_static"},
    {IceBomb,                Single, Plain,    Falls,  Fixed,  Taken,  Strikes, Joins,   Resists, Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,        20, 0.05,  0,  0, "",            nullptr},
    {HoneyKite,              Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {Trash,                  Single, Plain,    Falls,  Swaps,  Taken,  Suffers, Dims,    Breaks,  Anything, Many,  Many,
     Goal::Trash,            Quest::Trash,      Wish::Trash,       60, 0.05, 15,  0, "Trash",       "marble_random"},
    {Box,                    Single, Obstacle, Drops,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Box,              Quest::Box,        Wish::Box,         60, 0.05, 20, 10, "Box",         nullptr},
    {Granite,                Single, Obstacle, Falls,  Fixed,  Spared, Suffers, Answers, Resists, Blasts,   Many,  Many,
     Goal::Granite,          Quest::Granite,    Wish::None,        60, 0.05, 60, 30, "Granite",     nullptr},
    {Ground,                 Tile,   Obstacle, Stays,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Ground,           Quest::Ground,     Wish::None,        60, 0.05, 30, 20, "Ground",      nullptr},
    {Bush,                   Tile,   Obstacle, Stays,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Bush,             Quest::Bush,       Wish::None,        60, 0.05, 50,  0, "Bush",        nullptr},
    {ImmortalBush,           Tile,   Obstacle, Stays,  Fixed,  Spared, Suffers, Answers, Resists, Nothing,  Never, Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, "Immo Bush",   nullptr},
    {Fireworks,              Single, Obstacle, Drops,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Fireworks,        Quest::Box,        Wish::Fireworks,   60, 0.05,  0,  5, "Fireworks",   nullptr},
    {IceCube,                Single, Obstacle, Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Ice,              Quest::Ice,        Wish::Ice,         60, 0.05, 20, 20, "Ice Cube",    nullptr},
    {GoldGround,             Tile,   Obstacle, Stays,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::Gold,       500, 0.05,  0, 70, "Gold Ground", nullptr},
    {HoneyPot,               Single, Blocker,  Drops,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::Honeypot,    60, 0.05,  0,  0, "Honey Pot",   nullptr},
    {Heart,                  Single, Plain,    Stays,  Fixed,  Spared, Suffers, Answers, Meets,   Anything, Never, Once,
     Goal::Hearts,           Quest::None,       Wish::None,         0,    0, 20, 70, "Heart",       nullptr},
    {HeartPair,              Single, Plain,    Stays,  Fixed,  Spared, Suffers, Answers, Meets,   Anything, Never, Once,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0, 70, "Heart",       nullptr},
    {Cupcake,                Group,  Plain,    Stays,  Fixed,  Spared, Suffers, Dims,    Breaks,  Anything, Many,  Many,
     Goal::Cupcake,          Quest::None,       Wish::None,        60, 0.05, 50,  0, "Cupcake",     nullptr},
    {BoxWithBolts,           Single, Blocker,  Stays,  Absent, Spared, Suffers, Answers, Resists, Nothing,  Many,  Once,
     Goal::BoxWithBolts,     Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {Mold,                   Group,  Plain,    Stays,  Fixed,  Spared, Ignores, Dims,    Breaks,  Nothing,  Never, Many,
     Goal::Mold,             Quest::None,       Wish::None,        60, 0.05,  0,  0, "Mold",        nullptr},
    {EvoBombRandom,          Single, Plain,    Falls,  Moves,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, "EvoBomb",     "evo_bomb-random"},
    {EvoBomb2,               Single, Bomb,     Hops,   Moves,  Taken,  Ignores, Dims,    Yields,  Anything, Many,  Many,
     Goal::EvoBomb2,         Quest::EvoBomb2,   Wish::EvoBomb2,   250,  0.3,  0,  0, "EvoBomb",     "evo_bomb-2"},
    {EvoBomb3,               Single, Bomb,     Hops,   Moves,  Taken,  Ignores, Dims,    Yields,  Anything, Many,  Many,
     Goal::EvoBomb3,         Quest::EvoBomb3,   Wish::EvoBomb3,   500,  0.4,  0,  0, "EvoBomb",     "evo_bomb-3"},
    {EvoBomb4,               Single, Bomb,     Hops,   Moves,  Taken,  Ignores, Dims,    Yields,  Anything, Many,  Many,
     Goal::EvoBomb4,         Quest::EvoBomb4,   Wish::EvoBomb4,   750,  0.5,  0,  0, "EvoBomb",     "evo_bomb-4"},
    {Spring,                 Single, Bonus,    Falls,  Moves,  Taken,  Ignores, Dims,    Yields,  Anything, Many,  Many,
     Goal::Spring,           Quest::Spring,     Wish::None,       500,  0.4,  0,  0, "Spring",      nullptr},
    {Kite,                   Single, Bonus,    Falls,  Moves,  Taken,  Ignores, Dims,    Yields,  Anything, Many,  Many,
     Goal::Kite,             Quest::Kite,       Wish::None,       500,  0.4,  0,  0, "Kite Bonus",  "kite_static"},
    {Lightning,              Single, Bonus,    Falls,  Moves,  Taken,  Ignores, Dims,    Yields,  Firing,   Never, Many,
     Goal::Lightning,        Quest::Lightning,  Wish::None,       500,  0.4,  0,  0, "Lightning",   "lightning_static"},
    {TetrisS,                Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {TetrisT,                Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {TetrisSquare,           Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {TetrisG,                Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {TetrisLine,             Single, Plain,    Falls,  Fixed,  Taken,  Ignores, Joins,   Breaks,  Anything, Many,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {MatchRound,             Square, Blocker,  Stays,  Fixed,  Spared, Suffers, Dims,    Resists, Anything, Many,  Many,
     Goal::MatchRound,       Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {MatchAroundWhole,       Large,  Plain,    Stays,  Fixed,  Taken,  Suffers, Dims,    Breaks,  Anything, Once,  Many,
     Goal::MatchAroundWhole, Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {MatchAroundWholeFiller, Filler, Plain,    Stays,  Fixed,  Spared, Suffers, Joins,   Breaks,  Anything, Once,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {RollWallpaper,          Single, Plain,    Falls,  Absent, Spared, Suffers, Dims,    Breaks,  Anything, Many,  Many,
     Goal::RollWallpaper,    Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {Clue,                   Single, Plain,    Falls,  Absent, Spared, Suffers, Dims,    Breaks,  Anything, Many,  Many,
     Goal::ClueBlocker,      Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {ClueBlocker,            Single, Blocker,  Drops,  Absent, Spared, Suffers, Dims,    Breaks,  Anything, Many,  Many,
     Goal::ClueBlocker,      Quest::None,       Wish::None,         0,    0,  0,  0, nullptr,       nullptr},
    {Pinata,                 Single, Blocker,  Falls,  Mixes,  Spared, Shakes,  Dims,    Breaks,  Hits,     Many,  Many,
     Goal::Pinata,           Quest::None,       Wish::None,         0,    0, 60,  0, nullptr,       nullptr},
    {Shell,                  Single, Hurdle,   Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Shell,            Quest::Shell,      Wish::None,        60, 0.05,  0, 20, "Shell",       nullptr},
    {KeysBunch,              Single, Hurdle,   Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Once,  Many,
     Goal::KeysBunch,        Quest::KeyBunch,   Wish::None,        60, 0.05, 50, 50, "Key Bunch",   nullptr},
    {Rocket,                 Single, Hurdle,   Slides, Fixed,  Spared, Ignores, Answers, Breaks,  Nothing,  Never, Many,
     Goal::Rocket,           Quest::Rocket,     Wish::None,        60, 0.05,  0,  0, "Rocket",      nullptr},
    {Jar,                    Single, Plain,    Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Once,  Many,
     Goal::Jar,              Quest::None,       Wish::None,        60, 0.05, 25, 20, "Jar",         nullptr},
    {BonusMatchAround,       Large,  Plain,    Stays,  Fixed,  Taken,  Ignores, Dims,    Breaks,  Anything, Once,  Many,
     Goal::BonusMatchAround, Quest::None,       Wish::None,         0,    0, 60,  0, nullptr,       nullptr},
    {BonusMatchAroundFiller, Filler, Plain,    Stays,  Fixed,  Spared, Ignores, Joins,   Breaks,  Anything, Once,  Many,
     Goal::None,             Quest::None,       Wish::None,         0,    0, 60,  0, nullptr,       nullptr},
    {Cake,                   Single, Hurdle,   Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  Anything, Many,  Many,
     Goal::Cake,             Quest::Cake,       Wish::None,        60, 0.05, 20, 20, "Cake",        nullptr},
    {JewelryBox,             Single, Hurdle,   Falls,  Fixed,  Spared, Suffers, Answers, Breaks,  WhenOpen, Many,  Many,
     Goal::JewelryBox,       Quest::JewelryBox, Wish::None,        60, 0.05, 20, 20, "JewelryBox",  nullptr},
    };
    // clang-format on
};

// A reference to the platform's list and not a copy. The check below and the index after it both
// read this one list, and that is what lets a position in it serve as a row number in the table.
// Its entries carry the enum value in their value field.
constexpr auto& Kinds = platform::EnumMembers<M3ElementKind>;
// Compares the kind of row 0 with member 0, row 1 with member 1 and so on, and the lengths too, so
// a missing, extra or misplaced row stops the build. With the rows of Box and Granite exchanged,
// for instance, row 7 would say Granite where the list says Box. The index below depends on this
// check: it numbers the members of the list and never looks at the rows, so without the check a
// misplaced row would quietly give one kind the properties of another.
static_assert(std::ranges::equal(Pieces::Rows, Kinds, {}, &PieceTraits::kind,
                                 &platform::EnumMember<M3ElementKind>::value),
              "Every kind of piece has its row, in the order of the vocabulary.");

// Maps the value of a kind to its row, so that a lookup takes one step instead of a search through
// the table. The lambda is called on the spot, and since the result is constexpr the array is
// filled by the compiler. Were the values 0, 1 and 5, the array would have six entries: 0, 1, 0,
// 0, 0, 2.
constexpr auto RowNumbers = [] {
    // The size comes from the last member, so that member must have the highest value. A higher
    // value earlier in the list would write past the end, which the compiler refuses in a constant
    // expression. The braces set every entry to 0, so a value that belongs to no member leads to
    // row 0. An entry is one byte and can hold row numbers up to 255; the table is well below
    // that, but from row 256 on the cast would wrap round to 0 without a word.
    std::array<std::uint8_t, static_cast<std::size_t>(Kinds.back().value) + 1> numbers{};
    for (std::size_t row = 0; row < Kinds.size(); ++row)
        numbers[static_cast<std::size_t>(Kinds[row].value)] = static_cast<std::uint8_t>(row);
    // Entries that the loop did not reach still hold 0 here, the same row that TraitsOf picks for
    // values beyond the array.
    return numbers;
}();

}  // namespace

// Gives a reference into the constant table, so the result stays valid for the whole run and may
// be kept. It does not fail on an unknown value but answers with the row of None: a piece that
// falls, cannot be swapped, has no goal, gives 0 points and has a null view. A caller that must
// tell the two apart can compare the kind in the result with the one it asked for.
const PieceTraits& TraitsOf(M3ElementKind kind) {
    // The conversion to an unsigned type turns a negative value into a very large one, so the
    // single upper bound below catches both ends.
    const auto number = static_cast<std::size_t>(kind);
    // The bound is tested before the array is read, as its square brackets do no checking of their
    // own. Values beyond the last member take row 0 here, while gaps between members reach the
    // same row through the zeros in RowNumbers.
    return Pieces::Rows[number < RowNumbers.size() ? RowNumbers[number] : 0];
}

}  // namespace engine
