/*
 * Two views that work together: a popup, and the single looks inside it. The popup calls Config on
 * each look with its item and a callback, and a press on the look hands the look itself back
 * through that callback.
 */
#pragma once

#include <functional>

#include "game/databases/dialogs_service.h"
#include "game/registry/story_cast.h"
#include "meta/economy/shop/product_views.h"
#include "platform/event.h"
#include "ui/popups/base_popup.h"

namespace meta {

// One look of the player's character.
class HairOfferItem : public views::View {
public:
    using OnBuy = std::function<void(const HairOfferItem& look)>;

    // As the layout has them.
    game::DialogAuthorEmotion emotion = game::DialogAuthorEmotion::Neutral;
    // Together with the emotion it picks the sprite, and it is what the profile's character
    // becomes when a free look is chosen.
    game::MainAuthorEmotionsVariants variant = game::MainAuthorEmotionsVariants::TypeA;

    void Config(const game::DialogAuthorScriptableObject& author, const game::OfferItemModel& item, OnBuy onBuyClicked);
    // Config must have been called before, as curItem is null until then; the same goes for
    // IsFree.
    const game::OfferItemModel& Item() const { return *curItem; }
    bool IsFree() const;  // it costs nothing, or nothing any more

private:
    Part<stage::SpriteView> character{*this, "Character"};
    Part<stage::TextView> descLbl{*this, "Name"};
    Part<stage::TextView> priceLbl{*this, "Price"};
    Part<> crystalsHolder{*this, "Present"};
    Part<stage::TextView> crystalsCountLbl{*this, "Crystals"};
    // Before Config the callback is empty, and calling an empty std::function throws.
    Operation click{*this, "OnClick", [this] { _onBuyClicked(*this); }};

    const game::OfferItemModel* curItem = nullptr;
    OnBuy _onBuyClicked;
};

class HairOfferPopup : public ui::BasePopup {
public:
    void Show();
    void Hide();

private:
    void OnBuyClicked(const HairOfferItem& look);

    Part<> items{*this, "Looks"};  // as many as the offer has
    Operation close{*this, "Hide", [this] { Hide(); }};

    // Set by Show and ended by Hide, so purchases are followed only while the popup is open.
    platform::Subscription onGranted;
};

void AddHairOffer();

}  // namespace meta
