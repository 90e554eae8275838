#pragma once

#include <string_view>
#include <vector>

#include "game/records/shop_item.h"

// What the shop always has.
namespace game::ShopCatalogue {

const std::vector<ShopItemModel>& AllShopItems();
const ShopItemModel* GetProductByInappId(std::string_view id);  // none when the shop doesn't have it

}  // namespace game::ShopCatalogue
