#pragma once

#include "game/records/shop_item.h"

namespace game {

// Puts all that a product holds into the profile, and the purchase with it, as one change. What flies to its counter
// waits there among the cached rewards.
void GrantContent(const ShopItemModel& item);

}  // namespace game
