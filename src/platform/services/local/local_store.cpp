/*
 * Sells products at listed prices and keeps the orders in purchases.json in the data folder. Buy
 * and Deliver both end in Finish, which gives an order its id, writes it down and only then raises
 * Purchased. An order stays unconfirmed until Confirm is called with its id, and RestorePurchases
 * raises it again until then. Products that are pending are kept apart from orders, and leave that
 * list when an order for them is kept.
 */
#include "platform/services/local/local_store.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/log.h"
#include "platform/preferences.h"
#include "platform/settings.h"
#include "platform/shared_settings.h"

template <>
constexpr auto platform::JsonMembers<services::PriceList> =
    std::tuple{JsonMember{"dollars", &services::PriceList::dollars}};

template <>
constexpr auto platform::JsonMembers<services::PaidPurchases::Order> =
    std::tuple{JsonMember{"id", &services::PaidPurchases::Order::id},
               JsonMember{"product", &services::PaidPurchases::Order::product},
               JsonMember{"isConfirmed", &services::PaidPurchases::Order::isConfirmed}};

template <>
constexpr auto platform::JsonMembers<services::PaidPurchases> = std::tuple{
    JsonMember{"orders", &services::PaidPurchases::orders}, JsonMember{"pending", &services::PaidPurchases::pending}};

namespace services {
namespace {

// Never the same twice, because what was granted for an order is not granted again.
std::string NewOrderId() {
    // The count is stored in the preferences and goes up with each order, so two orders made at
    // the same instant still differ: after a stored 6 the id ends in "-7".
    const int count = platform::Preferences::Whole("localStoreOrders") + 1;
    platform::Preferences::SetWhole("localStoreOrders", count);
    return fmt::format("{}-{}", platform::WallClock::Now().time_since_epoch().count(), count);
}

}  // namespace

PriceList PriceList::Read() { return platform::ShippedSettings<PriceList, "local_store">(); }

// The purchases are loaded from the path in file, so file must stay declared before paid in the
// class.
LocalStore::LocalStore()
    : StandIn("store"),
      file(platform::Files::DataFolder() / "purchases.json"),
      paid(platform::LoadSettings<PaidPurchases>(file)) {}

Request<Store::Found> LocalStore::FindProducts(const Wanted& wanted) {
    Note("find products", {{"count", static_cast<int>(wanted.consumables.size())}});
    // The price list is read when the answer is made, not when it is asked for. A price of 4.99
    // becomes "$4.99" and 4990000 micros, rounded because the product of doubles may fall just
    // beside the whole number. An id without a price goes to invalidIds.
    return Answer(nextProducts, [wanted] {
        const PriceList list = PriceList::Read();
        Found found;
        for (const auto* ids : {&wanted.consumables, &wanted.nonConsumables, &wanted.subscriptions})
            for (const std::string& id : *ids)
                if (const double* price = list.dollars.Find(id))
                    found.products.push_back({.id = id,
                                              .title = id,
                                              .description = "",
                                              .price = fmt::format("${:.2f}", *price),
                                              .priceMicros = std::llround(*price * 1e6),
                                              .currency = "USD"});
                else
                    found.invalidIds.push_back(id);
        return found;
    });
}

void LocalStore::Buy(const std::string& productId, const std::string& payload) {
    Note("buy", {{"product", productId}, {"payload", payload}});
    // The result is settled when Buy is called, but the network is looked at again when the answer
    // is due, so a purchase fails if the network has gone in the meantime. Without a network at
    // the start there is no delay.
    After(IsOnline() ? next.delay : 0, [this, productId, result = next.fails ? Purchase::Result::Failed : next.value] {
        Finish({.result = IsOnline() ? result : Purchase::Result::Failed,
                .productId = productId,
                .orderId = "",
                .error = {}});
    });
}

void LocalStore::Deliver(const std::string& productId, const std::string& orderId) {
    After(0, [this, productId, orderId] { Finish({.productId = productId, .orderId = orderId, .error = {}}); });
}

// The order of the steps matters. The id comes first because Keep looks orders up by it, and the
// error comes last so that a purchase that couldn't be written down carries it too.
void LocalStore::Finish(Purchase purchase) {
    if (purchase.result == Purchase::Result::Bought && purchase.orderId.empty()) purchase.orderId = NewOrderId();
    if (purchase.result == Purchase::Result::Bought && !Keep(purchase)) purchase.result = Purchase::Result::Failed;
    if (purchase.result == Purchase::Result::Pending) {
        paid.pending.push_back(purchase.productId);
        Write();
    }
    if (purchase.result == Purchase::Result::Failed) purchase.error = {-1, "The purchase has failed", "local"};
    Purchased.Raise(purchase);
}

// What can't be written down is not paid.
bool LocalStore::Keep(const Purchase& purchase) {
    auto& orders = paid.orders;
    // An order that is known already counts as kept and isn't added again, so delivering it twice
    // raises Purchased twice but leaves one entry.
    if (std::ranges::count(orders, purchase.orderId, &PaidPurchases::Order::id) > 0) return true;
    // Both lists change below, so the whole is copied to put them back together if the writing
    // fails.
    const PaidPurchases before = paid;
    orders.push_back({.id = purchase.orderId, .product = purchase.productId});
    // Only one entry goes for each order: with gems pending twice, one delivery leaves one of
    // them.
    if (const auto late = std::ranges::find(paid.pending, purchase.productId); late != paid.pending.end())
        paid.pending.erase(late);
    if (Write()) return true;
    paid = before;
    return false;
}

// Gives false in place of throwing, which lets Keep undo its change.
bool LocalStore::Write() const {
    try {
        platform::Files::Write(file, platform::WriteJson(paid, platform::JsonStyle::Whole),
                               platform::Files::Readers::OwnerOnly);
        return true;
    } catch (const std::exception& error) {
        platform::LogWarning("The purchases can't be written down: {}", error.what());
        return false;
    }
}

void LocalStore::Confirm(const std::string& orderId) {
    Note("confirm", {{"order", orderId}});
    const auto order = std::ranges::find(paid.orders, orderId, &PaidPurchases::Order::id);
    // The exchange gives the old value, so the file is written only when the order was not
    // confirmed before. An unknown id changes nothing.
    if (order != paid.orders.end() && !std::exchange(order->isConfirmed, true)) Write();
}

void LocalStore::RestorePurchases() {
    Note("restore purchases");
    Tell(next, [this] {
        // Both loops go over copies, so that handlers of Purchased can change the lists meanwhile.
        for (const auto& order : std::vector(paid.orders))
            if (!order.isConfirmed) Purchased.Raise({.productId = order.product, .orderId = order.id, .error = {}});
        for (const std::string& product : std::vector(paid.pending))
            Purchased.Raise({.result = Purchase::Result::Pending, .productId = product, .orderId = "", .error = {}});
    });
}

}  // namespace services
