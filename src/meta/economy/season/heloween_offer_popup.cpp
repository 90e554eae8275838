/*
 * Sells the packs of the season's offer and shows how many of them the player has. What is bought
 * is read from the profile each time, so ShowItems and ShowProgress can simply run again when a
 * purchase is granted. A press only asks for the purchase; the views change when the grant
 * arrives. The bar's animation closes the popup once no pack is left, and GivePresentForAll grants
 * the offer's own product on top.
 */
#include "meta/economy/season/heloween_offer_popup.h"

#include <algorithm>

#include "game/profile/wallet.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/shop/buying.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

const game::OfferItemModel& Offer() { return game::OfferCatalogue::GetOfferByType(game::OfferType::HeloweenPacks); }
bool IsBought(const game::OfferItemModel& pack) { return UserData::IsInappBuyed(pack.product.inappId); }
bool AreAllBought() { return std::ranges::all_of(Offer().itemsToBuy, IsBought); }

}  // namespace

// ---- One pack

class HeloweenPack : public views::View {
public:
    void Show(const game::OfferItemModel& pack) {
        // Show runs again after a purchase in the offer, so the rows are filled only while the
        // first of them is still empty. Otherwise the content would be added twice.
        if (rows->Children().front()->Children().empty()) ShowPackContent(pack.product, *rows);
        if (IsBought(pack))
            priceLbl->SetKey("purchased_lbl"_text);
        else
            ShowPrice(*priceLbl, pack.product);
    }

private:
    Part<> rows{*this, "Content"};
    Part<stage::TextView> priceLbl{*this, "Price"};
};

// ---- All packs

void HeloweenOfferPopup::Show() {
    constexpr double TurnOfRays = 24;  // in seconds
    platform::TurnBy(*linesContainer, 360).Over(TurnOfRays).With(platform::Ease::Linear).Loop(platform::Endless).Play();
    ShowItems();
    // If all packs are bought already, the animated way is taken, since only the end of that
    // animation closes the popup.
    ShowProgress(AreAllBought());
    onGranted = game::VQPurchase::Granted.Subscribe([this](const game::ShopItemModel& product) {
        // Purchases from elsewhere in the shop are granted through the same event and change
        // nothing here.
        if (game::OfferCatalogue::GetOfferWith(product) != &Offer()) return;
        ShowItems();
        ShowProgress(true);
    });
    BaseShowAnim();
    const bool isCounted = game::GameSettings::Timestamp() < OfferManager::EndOfHeloweenPacks();
    timerPlate->SetActive(isCounted);
    if (isCounted) countdown.Follow(*timerLbl, OfferManager::EndOfHeloweenPacks, [this] { OnCloseClicked(); });
    GivePresentForAll();
}

void HeloweenOfferPopup::ShowItems() {
    const auto& packs = Offer().itemsToBuy;
    for (std::size_t i = 0; i < packs.size(); ++i) items->Children().at(i)->Find<HeloweenPack>()->Show(packs[i]);
}

// With the last pack the offer is over.
void HeloweenOfferPopup::ShowProgress(bool isAnimated) {
    const auto& packs = Offer().itemsToBuy;
    const double part = static_cast<double>(std::ranges::count_if(packs, IsBought)) / static_cast<double>(packs.size());
    // A second pack may be granted while the bar still moves. The old run must end first, or both
    // would write to the same fill.
    filling.Kill();
    // With one of three packs bought, part is 1/3, and the bar stands there at once.
    if (!isAnimated) return progressFill->SetFill(part);
    filling = platform::ChangeTo([this] { return progressFill->GetFill(); }, part,
                                 [this](double now) { progressFill->SetFill(now); })
                  .Over(1)
                  .SetTarget(*this)
                  .OnComplete([this] {
                      if (AreAllBought()) OnCloseClicked();
                  })
                  .Play();
}

void HeloweenOfferPopup::OnItemClicked(int index) {
    const game::OfferItemModel& pack = Offer().itemsToBuy.at(static_cast<std::size_t>(index));
    // A pack that shows as purchased can still be pressed, but it is not asked for again.
    if (!IsBought(pack)) BuyProduct(pack.product.inappId);
}

// The offer itself has no id in the store. An empty id among what was bought says that its present was given.
void HeloweenOfferPopup::GivePresentForAll() {
    game::VQPurchase* purchases = game::VQPurchase::Instance();
    if (purchases && AreAllBought() && !UserData::IsInappBuyed(Offer().product.inappId))
        purchases->OnPurchaseCompleted(Offer().product);
}

void HeloweenOfferPopup::OnCloseClicked() {
    // Both are ended before closing, so that neither the countdown nor a late grant reaches a
    // popup on its way out.
    countdown.Stop();
    onGranted.End();
    Close();
}

void AddHeloweenOfferPopup() {
    platform::ComponentTypes::Add<HeloweenOfferPopup, HeloweenPack>();
    UIManager::CreateHeloweenOfferPopup.Is<HeloweenOfferPopup>(&HeloweenOfferPopup::Show);
}

}  // namespace meta
