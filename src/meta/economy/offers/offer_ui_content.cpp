/*
 * Fills the body of an offer's window and sells what is in it. Config chooses the items for the
 * two sides, starts the countdown and subscribes to granted products. A press leads either to a
 * video or to a purchase in the shop, and neither path closes the window itself: OnGranted does
 * that through the callback once one of the shown products has been granted.
 */
#include "meta/economy/offers/offer_ui_content.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/boot/web_controller.h"
#include "game/profile/offer_progress.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/shop/buying.h"
#include "meta/ports/ad_video_port.h"
#include "meta/ports/room_objects_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {

using game::OfferItemModel;
using game::OfferType;

namespace {

bool IsForVideo(const OfferItemModel& item) { return item.product.priceType == game::ShopItemModel::PriceType::Ad; }

// The regular offer has another thing each time.
const OfferItemModel& PresentItem(const OfferItemModel& regular) {
    // The stored index is held within the list: with three items 5 becomes 2, and -1 becomes 0.
    // The list must not be empty, which Choose checks before it calls this.
    const auto last = static_cast<int>(regular.itemsToBuy.size()) - 1;
    const int index = game::UserData::GetOfferModelByType(OfferType::Regular)->itemIndex;
    return regular.itemsToBuy[static_cast<std::size_t>(std::clamp(index, 0, last))];
}

std::string LengthOf(const OfferItemModel& offer) {
    // These lengths are fixed here and not read from the offer, so they have to be kept in step
    // with it by hand.
    constexpr int Turns = 30, HappyPack = 15;
    const std::string minutes = stage::Texts::Of("date_minutes"_text);
    if (offer.type == OfferType::Turns)
        return fmt::format("{}\n{} {}", stage::Texts::Of("on_lbl"_text), Turns, minutes);
    if (offer.type == OfferType::HappyPack) return fmt::format("{} {}", HappyPack, minutes);
    return stage::Texts::Of(offer.aditionalDesc);
}

}  // namespace

// ---- What it shows

void OfferUIContent::Config(const OfferItemModel& offer, std::function<void()> onBought, std::function<void()> onOver) {
    onPurchaseSuccess = std::move(onBought);
    Choose(offer);
    left->Show(*leftItem);
    if (offer.type == OfferType::Clever) left->ShowInstead(RoomObjectsPort::Current().GetM3RoomObject());
    if (right) right->Show(*rightItem);
    if (offerDescription && !offer.description.empty()) offerDescription->SetKey(offer.description);
    if (offerTimeLbl) offerTimeLbl->SetText(LengthOf(offer));
    const auto end = [type = offer.type] { return OfferManager::EndOf(type); };
    // Without its callback the countdown can't close a window that was opened after the offer's
    // end.
    if (end() <= game::GameSettings::Timestamp()) onOver = {};  // developers open it at any time
    if (timerLbl) countdown.Follow(*timerLbl, end, std::move(onOver));
    if (IsForVideo(*leftItem)) videos.Follow([this] { left->SetAvailable(AdVideoPort::Current().CanShowVideo()); });
    onGranted = game::VQPurchase::Granted.Subscribe([this](const auto& product) { OnGranted(product); });
}

void OfferUIContent::Choose(const OfferItemModel& offer) {
    // An offer without a list is itself the item on both sides. With one item in the list both
    // sides share it, and with several the right side gets the last.
    leftItem = rightItem = &offer;
    if (offer.itemsToBuy.empty()) return;
    leftItem = offer.type == OfferType::Regular ? &PresentItem(offer) : &offer.itemsToBuy.front();
    rightItem = &offer.itemsToBuy.back();
}

// ---- Buying

void OfferUIContent::OnBuyClicked(const OfferItemModel& item) {
    if (IsForVideo(item))
        WatchVideo(item);
    else
        BuyProduct(item.product.inappId);
}

// Who has watched it gets the things, also when the window has closed since.
void OfferUIContent::WatchVideo(const OfferItemModel& item) {
    if (!game::WebController::HasInternetConnection()) {
        UIManager::CreateNoInternetPopup();
        return;
    }
    // The callback holds the item and not this view, as the view may be gone when the video ends.
    // So the item has to outlive the window.
    const bool isShown = AdVideoPort::Current().ShowVideo(
        [&item](const AdVideoPort::Result& result) {
            game::VQPurchase* purchases = game::VQPurchase::Instance();
            if (result.IsRewarded() && purchases) purchases->OnPurchaseCompleted(item.product);
        },
        AdVideoPort::Placement::OfferPopup);
    if (!isShown)
        UIManager::Instance().CreateTutorialTooltipDialog("offer_no_video"_text, false, true, TooltipPosition::Top, 3);
}

void OfferUIContent::OnGranted(const game::ShopItemModel& product) {
    // Products are compared by address, so an equal copy of a shown product wouldn't count.
    if (&product != &leftItem->product && &product != &rightItem->product) return;
    // Emptying the callback first means that a second grant does nothing.
    if (const auto onBought = std::exchange(onPurchaseSuccess, {})) onBought();
}

}  // namespace meta
