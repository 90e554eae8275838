/*
 * Holds the table of rewards as a constant array and answers lookups in it by reward type or by
 * booster kind. Two compile-time checks keep the table complete, and the lookups lean on them.
 * Callers get views, references and pointers into the array, which stay valid as long as the
 * program runs. Boosters are the rows whose kind isn't None, so the functions for them go through
 * that filtered view.
 */
#include "game/records/reward_traits.h"

#include <algorithm>
#include <stdexcept>

#include "platform/asked_names.h"

namespace game {
namespace {

using enum RewardType;
using Kind = M3BoosterKind;
using Resource = ResourcesType;

// clang-format off
constexpr RewardTraits Rows[] = {
    // type                 shop word                 picture
    {Coin,                  "coins",                  "coin"_picture},
    {Turns,                 "turns",                  "moves_badge"_picture},
    {Crystal,               "crystals",               "crystal"_picture},
    // boosters                                                                  kind           resource          first level, place, help
    {Vacuum,                "vacuum",                 "booster_vacuum"_picture, {Kind::UFO,     Resource::Booster_Vacuum, 12, 3, "level_13_step_1_tutorial"_text}},
    {Brush,                 "brush",                  "booster_brush"_picture,  {Kind::Tornado, Resource::Booster_Brush,  17, 2, "level_18_step_1_tutorial"_text}},
    {Cross,                 "cross",                  "booster_cross"_picture,  {Kind::Cross,   Resource::Booster_Cross,  21, 4, "booster_cross_desc"_text}},
    {Hammer,                "hammer",                 "booster_shovel"_picture, {Kind::Shovel,  Resource::Booster_Hammer, 10, 1, "level_11_step_1_tutorial"_text}},
    // pre-boosters
    {Prebooster_DoubleKite, "prebooster_double_kite", "prebooster_two_kites"_picture,   {}, PreBoosterType::DoubleKite},
    {Prebooster_Bomb_Line,  "prebooster_bomb_line",   "prebooster_spring_bomb"_picture, {}, PreBoosterType::KitePlusBomb},
    {Prebooster_Lightning,  "prebooster_lightning",   "lightning"_picture,              {}, PreBoosterType::Lightning},

    {M3RoomObjects,         "",                       "odd_sock"_picture},
    {InfinityLives,         "infinity_lives",         "life"_picture},
    {Lives,                 "",                       nullptr},
};
// clang-format on

static_assert(std::ranges::all_of(platform::EnumMembers<RewardType>,
                                  [](const auto& reward) {
                                      // Exactly one, not at least one: a second row for the same
                                      // type would never be found by TraitsOf, which stops at the
                                      // first.
                                      return std::ranges::count(Rows, reward.value, &RewardTraits::type) == 1;
                                  }),
              "Every reward has its row.");
static_assert(std::ranges::all_of(Rows,
                                  [](const RewardTraits& reward) {
                                      const RewardTraits::Booster& booster = reward.booster;
                                      // Rows that are no boosters pass at once. For the others a
                                      // place or first level left at 0, or an empty help key,
                                      // stops the build.
                                      return booster.kind == Kind::None ||
                                             (booster.resource != Resource::None && booster.firstLevel > 0 &&
                                              booster.place > 0 && *booster.help);
                                  }),
              "A booster is reported, comes with a level and is explained.");

}  // namespace

std::span<const RewardTraits> AllRewards() { return Rows; }

const RewardTraits& TraitsOf(RewardType type) {
    const auto* row = std::ranges::find(Rows, type, &RewardTraits::type);
    // Reached only by a number that is no member of the enum, since each member is proven above to
    // have a row.
    if (row == std::end(Rows)) throw std::logic_error("there is no reward " + platform::NameOf(type));
    return *row;
}

// Empty means that it can be given. The missing picture decides: Lives has none, so it gets a
// text, while Coin gets "".
std::string FaultOfGift(RewardType type) {
    return TraitsOf(type).picture ? "" : "nobody is ever given " + platform::NameOf(type);
}

const RewardTraits* FindBooster(M3BoosterKind kind) {
    // The view needs a name: searching a temporary filter view would yield no usable iterator. The
    // row itself lies in the table, so its address outlives the view. None is filtered out
    // beforehand and gives null.
    auto boosters = Boosters();
    const auto row = std::ranges::find(boosters, kind, [](const RewardTraits& reward) { return reward.booster.kind; });
    return row == boosters.end() ? nullptr : &*row;
}

std::vector<M3BoosterKind> BoostersByPlace() {
    std::vector<M3BoosterKind> kinds;
    for (const RewardTraits& reward : Boosters()) kinds.push_back(reward.booster.kind);
    // FindBooster can't return null here, as the kinds were just taken from the same rows. The
    // table's order UFO, Tornado, Cross, Shovel has places 3, 2, 4, 1 and becomes Shovel, Tornado,
    // UFO, Cross.
    std::ranges::sort(kinds, {}, [](M3BoosterKind kind) { return FindBooster(kind)->booster.place; });
    return kinds;
}

}  // namespace game
