#pragma once

#include <string>

#include "game/records/shop_item.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// Puts the price of a product on its button: that of the store, as soon as it has told it. The second tap of a hasty
// finger buys nothing there.
void ShowPrice(stage::TextView& label, const game::ShopItemModel& product);

// What something costs at other times.
class StruckPrice : public views::View {
public:
    void Show(const std::string& inappId, float dollars);

private:
    Part<stage::TextView> oldPriceLbl{*this, "Old Price"};
    Part<stage::SpriteView> strike{*this, "Strike"};
};

// One line of what a product holds.
class ShopPackObject : public views::View {
public:
    void Setup(const game::ShopItemContentItem& line);

    static std::string PictureOf(const std::string& type);

private:
    Part<stage::SpriteView> icon{*this, "Icon"};
    Part<stage::TextView> count{*this, "Count"};
};

// All of them in the rows of the layout, but for those of a type that is shown in another way.
void ShowPackContent(const game::ShopItemModel& item, const platform::Object& rows, const std::string& without = {});

// The check of the content looks up what the catalogues say.
void AskForProducts();

}  // namespace meta
