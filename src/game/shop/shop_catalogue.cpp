/*
 * Builds the list of products that the shop always sells and finds one by its id. The helpers
 * assemble each record from a pack number, a price and a content; the list is made at the first
 * call and then shared, so pointers to its items stay good while the program runs.
 */
#include "game/shop/shop_catalogue.h"

#include <algorithm>

namespace game {
namespace {

using Content = std::vector<ShopItemContentItem>;

// Boosters of both kinds are left out at 0 rather than listed with an amount of 0: Boosters(300,
// 1, 0) holds four entries, Boosters(2400, 3, 3) six.
Content Boosters(int crystals, int preBoosters, int boosters) {
    Content content{{"crystals", crystals},
                    {"prebooster_bomb_line", preBoosters},
                    {"prebooster_lightning", preBoosters},
                    {"prebooster_double_kite", preBoosters}};
    if (boosters > 0) content.insert(content.end(), {{"brush", boosters}, {"hammer", boosters}});
    return content;
}

ShopItemModel BoostersPack(const char* number, float price, Content content) {
    return {.inappId = std::string("boosters_pack_") + number,
            .defaultPrice = price,
            .title = std::string("shop_boosters_pack_") + number,
            .iconName = std::string("shop_pack_") + number,
            .content = std::move(content)};
}

ShopItemModel GemsPack(const char* number, float price, int crystals) {
    return {.inappId = std::string("gems_pack_") + number, .defaultPrice = price, .content = {{"crystals", crystals}}};
}

std::vector<ShopItemModel> MakeShopItems() {
    std::vector<ShopItemModel> items{
        BoostersPack("01", 0.99F, Boosters(300, 1, 0)),
        BoostersPack("02", 6.99F, Boosters(1100, 2, 0)),
        BoostersPack("03", 15.99F, Boosters(2400, 3, 3)),
        BoostersPack("04", 31.99F, Boosters(5000, 6, 6)),
        BoostersPack("05", 53.99F, Boosters(10500, 7, 7)),
        BoostersPack("06", 99.99F, Boosters(22000, 13, 13)),
        GemsPack("04", 19.99F, 5000),
        GemsPack("01", 1.99F, 200),
        GemsPack("05", 39.99F, 10500),
        GemsPack("02", 6.99F, 1100),
        GemsPack("06", 77.99F, 22000),
        GemsPack("03", 15.99F, 2400),
    };
    // Counts by place in the list above, so index 2 is boosters_pack_03; whoever reorders the
    // packs must change it too.
    items[2].playerChoose = true;
    return items;
}

}  // namespace

const std::vector<ShopItemModel>& ShopCatalogue::AllShopItems() {
    static const std::vector<ShopItemModel> items = MakeShopItems();
    return items;
}

const ShopItemModel* ShopCatalogue::GetProductByInappId(std::string_view id) {
    // Compares whole ids, one item after another; the first match wins.
    const auto found = std::ranges::find(AllShopItems(), id, &ShopItemModel::inappId);
    return found == AllShopItems().end() ? nullptr : &*found;
}

}  // namespace game
