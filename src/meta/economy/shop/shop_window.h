#pragma once

#include <string>
#include <vector>

#include "meta/economy/shop/shop_card.h"
#include "meta/windows/rewards/coins_counter.h"
#include "meta/windows/window.h"
#include "platform/pool.h"
#include "ui/popups/base_popup.h"
#include "views/rect.h"
#include "views/scroll.h"

namespace meta {

// What the small shop shows to who has spent less than maxSpend dollars.
struct SmallShopContentModel {
    float maxSpend = 0;
    std::vector<int> contentIndexes;  // in the shop's catalogue

    std::string Fault() const;
};

// Presto's shop: a few parcels that suit the player. The last but one of them opens all there are.
class ShopWindow : public ui::BasePopup {
public:
    std::vector<SmallShopContentModel> smallShopContent;  // who has spent more gets the last one

    void Show(platform::Vector2 openPos, Callback onSuccess, const OnCancel& onClose);
    void Hide(Callback onHided = {});

private:
    std::vector<const game::ShopItemModel*> ConfigSmallContent() const;
    void ShowContent(const std::vector<const game::ShopItemModel*>& items, bool isFull);
    void MakeCard(const game::ShopItemModel& item, Object& place);
    void OnBuyClicked(const game::ShopItemModel& item);
    void Buy(const game::ShopItemModel& item);
    void OnBought();
    void OnHideClicked();
    void Talk();  // the keeper has something else to say each time
    static void CheckInfinityLives();

    Part<views::Scroll> shelves{*this, "Shelves"};
    Part<views::Row> content{*this, "Parcels"};
    Part<CoinsCounter> crystals{*this, "Crystals"};
    Part<> keeper{*this, "Presto"};
    Part<stage::TextView> words{*this, "Words"};
    Operation hide{*this, "OnHideClicked", [this] { OnHideClicked(); }};
    Operation talk{*this, "OnKeeperClicked", [this] { Talk(); }};

    platform::Tween nodding;
    // Each showing ends with one of them, once it closes.
    Callback mOnSuccess;
    OnCancel mOnClose;  // no Callback, as one made of an empty OnCancel wouldn't be empty
};

void AddShop();

}  // namespace meta
