/*
 * Takes a purchase from the request to the granted content. The store's results arrive through a
 * subscription, simulated ones directly, and both end in HandleResult, which grants what was
 * bought, records the order's id in the profile and confirms the order once the profile is saved.
 * The recorded ids keep an order from being granted twice, whether it comes from the store or from
 * the profile's paid orders. A content reader also compares the price list with the products on
 * sale.
 */
#include "game/shop/vq_purchase.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/boot/analytics_calls.h"
#include "game/boot/crash_log.h"
#include "game/boot/game_events.h"
#include "game/profile/identity.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/settings/game_settings.h"
#include "game/settings/unique_id.h"
#include "game/shop/content_granting.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/shop_catalogue.h"
#include "platform/content_reader.h"
#include "platform/known_words.h"
#include "platform/log.h"
#include "platform/services/local/local_store.h"

namespace game {
namespace {

using services::Purchase;
using services::Store;

platform::Ref<VQPurchase> shared;

// Points into the catalogues instead of copying, the shop's items first. Offers' items without an
// id can't be bought from the store and are left out.
std::vector<const ShopItemModel*> AllProducts() {
    std::vector<const ShopItemModel*> all;
    for (const ShopItemModel& item : ShopCatalogue::AllShopItems()) all.push_back(&item);
    for (const ShopItemModel* item : OfferCatalogue::GetAllItems())
        if (!item->inappId.empty()) all.push_back(item);
    return all;
}

// Where the shop and an offer share an id, the shop's item is found, as it comes first.
const ShopItemModel* FindProduct(const std::string& id) {
    const auto all = AllProducts();
    const auto found = std::ranges::find(all, id, &ShopItemModel::inappId);
    return found == all.end() ? nullptr : *found;
}

using Dollars = platform::OrderedMap<std::string, double>;

// The usual price is that of oldInappId when the list has one, otherwise the item's own
// oldDefaultPrice. With a usual price of 6.99, a sale at 7.99 is logged and one at 4.99 is not; a
// usual price of 0 means there is nothing to compare.
void LookForSale(const OfferItemModel& item, const Dollars& dollars) {
    const double *price = dollars.Find(item.product.inappId), *usual = dollars.Find(item.oldInappId);
    const double before = usual ? *usual : item.product.oldDefaultPrice;
    if (price && before > 0 && *price > before)
        platform::LogError("{} costs {:.2f}, and without its sale only {:.2f}", item.product.inappId, *price, before);
}

// Packs of a kind are numbered, and a higher one is never worth less.
void LookForOrder(const Dollars& dollars) {
    constexpr std::string_view Digits = "0123456789";
    // Cuts the digits off the end: gems_pack_04 and gems_pack_05 both become gems_pack_, so they
    // are compared. An id of digits alone becomes empty.
    const auto kindOf = [&](std::string_view id) { return id.substr(0, id.find_last_not_of(Digits) + 1); };
    // Compares neighbours in the map's own order. Both iterators start at the first entry, so the
    // first round compares it with itself and finds nothing, and an empty map needs no case of its
    // own.
    for (auto pack = dollars.begin(), next = pack; next != dollars.end(); pack = next++)
        if (kindOf(pack->first) == kindOf(next->first) && next->second < pack->second)
            platform::LogError("{} costs {}, and {}, which has more, {}", pack->first, pack->second, next->first,
                               next->second);
}

// Checks both ways: each product needs a price, and each price needs a product. It only logs, so
// one run shows all the mismatches; an empty list ends it at once, since every product would be
// reported otherwise.
const platform::ContentReader reader("settings/local_store.json", [](const auto&) {
    const auto dollars = services::PriceList::Read().dollars;
    if (dollars.empty()) return platform::LogError("there are no prices");
    std::vector<std::string_view> ids;
    for (const ShopItemModel* item : AllProducts()) {
        ids.push_back(item->inappId);
        const double* price = dollars.Find(item->inappId);
        if (!price)
            platform::LogError("there is no price for {}", item->inappId);
        else if (item->priceType == ShopItemModel::PriceType::Real &&
                 std::lround(*price * 100) != std::lround(item->defaultPrice * 100))
            platform::LogError("{} costs {:.2f}, but its record in src/game/shop has the defaultPrice {:.2f}",
                               item->inappId, *price, item->defaultPrice);
    }
    for (const auto& [id, price] : dollars) {
        const ShopItemModel* item = FindProduct(id);
        if (!item) platform::LogError("nobody sells {}{}", id, platform::InPlaceOf(id, ids));
        // Zero is accepted only where the product's own defaultPrice is 0 too. Other whole
        // amounts, such as 2.00, are reported along with negative ones.
        const bool isFree = price == 0 && item && item->defaultPrice == 0;
        if (price < 0 || (price == std::floor(price) && !isFree))
            platform::LogError("{} costs {}; a price is dollars with their cents, as in 1.99", id, price);
    }
    LookForOrder(dollars);
    for (const OfferItemModel& offer : OfferCatalogue::Offers()) {
        LookForSale(offer, dollars);
        for (const OfferItemModel& item : offer.itemsToBuy) LookForSale(item, dollars);
    }
});

// Whether the copy in the cloud may still take the profile's place; as long as it may, the store keeps the order.
// Whether there is a copy is known after the login.
bool MayBeReplaced() {
    const GameSettings& settings = GameSettings::SharedManager();
    const bool isLoginAwaited = settings.launch.useServer && GameSettings::UseRestoreProgress() &&
                                UserData::IsDeviceKnown() && !GameSettings::HasAccessToken();
    return isLoginAwaited || UserData::NeedToLoadOldUserData;
}

constexpr const char* OfSimulated = "sim-";

bool IsSimulated(const std::string& orderId) { return orderId.starts_with(OfSimulated); }

// The order of the conditions matters: SaveNow runs only for a real order in a profile that stays,
// and Confirm only after SaveNow has succeeded. If one of them fails, the order remains
// unconfirmed.
void ConfirmWhatIsKept(const std::string& orderId) {
    if (!IsSimulated(orderId) && !MayBeReplaced() && UserData::SaveNow()) Store::Here().Confirm(orderId);
}

}  // namespace

VQPurchase* VQPurchase::Instance() { return shared.Get(); }

void VQPurchase::Created() {
    shared = *this;
    // inApps hears of the result first, so its own state is up to date when the content is given
    // and the analytics ask it for the product.
    onPurchase = Store::Here().Purchased.Subscribe([this](const Purchase& purchase) {
        inApps.HandleResult(purchase);
        HandleResult(purchase);
    });
    ReinitIfNeeded();
}

void VQPurchase::ReinitIfNeeded() {
    std::vector<std::string> ids;
    for (const ShopItemModel* item : AllProducts()) ids.push_back(item->inappId);
    Start(inApps.Initialize(std::move(ids)));
}

std::string VQPurchase::GetPrice(const std::string& productId, float dollars) const {
    const services::StoreProduct* product = inApps.GetProduct(productId);
    return product ? product->price : fmt::format("${}", dollars);
}

void VQPurchase::BuyProductID(const std::string& productId, std::function<void()> onPurchaseComplete) {
    // The buyer is set before the purchase starts, because a simulated one ends inside this call
    // and HandleResult looks for the callback there. If the store refuses to start, the earlier
    // buyer is put back, so a purchase still pending keeps its callback.
    Buyer before = std::exchange(buyer, {productId, std::move(onPurchaseComplete)});
    if (GameSettings::UseDummyInApp()) return (this->*DummyInApp)(productId);
    if (inApps.Buy(productId) != PurchaseInitiateResult::Success) buyer = std::move(before);
}

bool VQPurchase::Sells(const std::string& productId) const {
    return GameSettings::UseDummyInApp() ? FindProduct(productId) != nullptr : inApps.GetProduct(productId) != nullptr;
}

void VQPurchase::SimulateDummySuccess(const std::string& productId) { Simulate(Purchase::Result::Bought, productId); }
void VQPurchase::SimulateDummyFail(const std::string& productId) { Simulate(Purchase::Result::Failed, productId); }
void VQPurchase::SimulateDummyCancel(const std::string& productId) { Simulate(Purchase::Result::Cancelled, productId); }

void VQPurchase::Simulate(Purchase::Result result, const std::string& productId) {
    // Skips inApps and the store's event. The new id for each call lets the same product be
    // simulated repeatedly without being taken for an order already rewarded.
    HandleResult({.result = result, .productId = productId, .orderId = OfSimulated + NewGuid(), .error = {}});
}

bool VQPurchase::IsOnItsWay(const std::string& productId) const {
    const ShopItemModel* item = FindProduct(productId);
    return item && item->isForGood && inApps.IsAwaited(productId);
}

void VQPurchase::HandleResult(const Purchase& purchase) {
    platform::LogInfo("Purchase of {}: {}", purchase.productId, platform::NameOf(purchase.result));
    if (purchase.result == Purchase::Result::Failed)
        platform::LogWarning("InApp Failed. Reason: {}", purchase.error.description);
    // Returns before the buyer is cleared, so that the callback is still there when the payment
    // arrives.
    if (purchase.result == Purchase::Result::Pending) {
        LogToCrashReporter("Purchase pending. Product id: " + purchase.productId, "", true);
        return Pending.Raise();
    }
    // Taken out before anything is granted, so onComplete may start another purchase without its
    // buyer being wiped. A result for some other product leaves the waiting buyer alone and has no
    // callback.
    const Buyer asked = purchase.productId == buyer.productId ? std::exchange(buyer, {}) : Buyer();
    if (purchase.result == Purchase::Result::Bought) GiveInAppContentRealtime(purchase, asked.onComplete);
}

void VQPurchase::GiveInAppContentRealtime(const Purchase& purchase, const std::function<void()>& onComplete) {
    if (!LoadedProfile()) return;  // the store brings it again
    // A known order is only confirmed again, which is needed when the earlier save failed or the
    // profile could still be replaced.
    if (std::ranges::count(UserData::RewardedOrderIds(), purchase.orderId) > 0)
        return ConfirmWhatIsKept(purchase.orderId);
    const ShopItemModel* item = FindProduct(purchase.productId);
    if (!item)  // a later version may have sold it
        return platform::LogWarning("Nobody knows what \"{}\" holds, which was bought", purchase.productId);
    {
        // The pause covers both the id and the content, so neither is saved without the other. The
        // block must close before ConfirmWhatIsKept, which saves.
        const SavePause together;
        UserData::AddRewardedOrderId(purchase.orderId, IsSimulated(purchase.orderId) ? "" : purchase.productId);
        GrantContent(*item);
    }
    ConfirmWhatIsKept(purchase.orderId);
    Granted.Raise(*item);
    if (onComplete) onComplete();

    const services::StoreProduct* product = inApps.GetProduct(item->inappId);
    const std::string currency = product ? product->currency : "";
    UserData::SendEventInAppConfirmed(item->inappId, purchase.orderId, item->defaultPrice, currency,
                                      TPurchasePlace::Shop);
    UserData::AnalyticsGained(
        AnalyticsCall::InAppConfirmed,
        {sections::InApp(item->inappId, purchase.orderId, item->defaultPrice, currency, TPurchasePlace::Shop)});
}

void VQPurchase::GiveWhatOthersBought() {
    const auto orders = Profile().paidOrders;
    if (!orders) return;
    for (const auto& [order, product] : *orders) {
        const ShopItemModel* item = FindProduct(product);
        // An order for an unknown product is skipped without recording its id, so a later call can
        // still grant it.
        if (!item || std::ranges::count(UserData::RewardedOrderIds(), order) > 0) continue;
        // Made anew for each order, to keep that order's id and its content together.
        const SavePause together;
        UserData::AddRewardedOrderId(order, product);
        GrantContent(*item);
    }
}

// There is no order id here, so nothing stops a repeat: two calls grant the content twice.
void VQPurchase::OnPurchaseCompleted(const ShopItemModel& item) {
    GrantContent(item);
    Granted.Raise(item);
}

}  // namespace game
