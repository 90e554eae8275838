/*
 * Looks up the sprite that stands for a reward in a fixed table. A type without a row gives a null
 * pointer, so callers have to check the answer before they use it.
 */
#include "meta/windows/rewards/reward_picture.h"

#include <algorithm>

#include "platform/asked_names.h"

namespace meta {
namespace {

using game::RewardType;

struct Picture {
    RewardType type;
    const char* sprite;
};
// The sprite's name needn't resemble that of the type: Hammer shows booster_shovel. A new reward
// type has no picture until it gets a row here. The order of the rows doesn't matter as long as
// each type has just one, as the search stops at the first match.
constexpr Picture Pictures[]{{RewardType::Coin, "coin"_picture},
                             {RewardType::Crystal, "crystal"_picture},
                             {RewardType::Vacuum, "booster_vacuum"_picture},
                             {RewardType::Brush, "booster_brush"_picture},
                             {RewardType::Cross, "booster_cross"_picture},
                             {RewardType::Hammer, "booster_shovel"_picture},
                             {RewardType::Prebooster_DoubleKite, "kite_bonus"_picture},
                             {RewardType::Prebooster_Bomb_Line, "evo_bomb_3"_picture},
                             {RewardType::Prebooster_Lightning, "lightning"_picture},
                             {RewardType::M3RoomObjects, "odd_sock"_picture},
                             {RewardType::InfinityLives, "life"_picture},
                             {RewardType::Turns, "moves_badge"_picture}};

}  // namespace

const char* RewardPicture(RewardType type) {
    const auto picture = std::ranges::find(Pictures, type, &Picture::type);
    return picture == std::end(Pictures) ? nullptr : picture->sprite;
}

}  // namespace meta
