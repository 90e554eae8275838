#pragma once

#include <string>

#include "game/records/shop_item.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

std::string PriceOf(const std::string& inappId, float dollars);  // that of the store, as soon as it has told it

// What something costs at other times.
class StruckPrice : public views::View {
public:
    void Show(const std::string& price);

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
