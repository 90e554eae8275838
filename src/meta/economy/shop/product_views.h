#pragma once

#include <string>

#include "game/records/shop_item.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// Says on the button of a product what it costs, or that it is on its way. The second tap of a hasty finger buys
// nothing there.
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

// Shows all that a product holds in the rows of the layout, but not the type `without`, which is shown in another way.
void ShowPackContent(const game::ShopItemModel& item, const platform::Object& rows, const std::string& without = {});

// Has the check of the content look up all texts and pictures that the catalogues name.
void AskForProducts();

}  // namespace meta
