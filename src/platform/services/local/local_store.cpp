#include "platform/services/local/local_store.h"

#include <fmt/core.h>

#include <cmath>
#include <utility>

#include "platform/preferences.h"
#include "platform/shared_settings.h"

namespace services {

struct PriceList {
    platform::OrderedMap<std::string, double> dollars;
};

}  // namespace services

template <>
constexpr auto platform::JsonMembers<services::PriceList> =
    std::tuple{JsonMember{"dollars", &services::PriceList::dollars}};

namespace services {
namespace {

// Never the same twice, because what was granted for an order is not granted again.
std::string NewOrderId() {
    const int count = platform::Preferences::Whole("localStoreOrders") + 1;
    platform::Preferences::SetWhole("localStoreOrders", count);
    return fmt::format("{}-{}", platform::WallClock::Now().time_since_epoch().count(), count);
}

}  // namespace

Request<Store::Found> LocalStore::FindProducts(const Wanted& wanted) {
    Note("find products", {{"count", static_cast<int>(wanted.consumables.size())}});
    return Answer(nextProducts, [wanted] {
        const auto list = platform::ShippedSettings<PriceList, "local_store">();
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

void LocalStore::Finish(Purchase purchase) {
    if (purchase.result == Purchase::Result::Bought && purchase.orderId.empty()) purchase.orderId = NewOrderId();
    if (purchase.result == Purchase::Result::Failed) purchase.error = {-1, "The purchase has failed", "local"};
    if (purchase.result == Purchase::Result::Bought && !Purchased.HasHandlers())
        undelivered.push_back(std::move(purchase));
    else
        Purchased.Raise(purchase);
}

void LocalStore::RestorePurchases() {
    Note("restore purchases");
    Tell(next, [this] {
        for (Purchase& purchase : std::exchange(undelivered, {})) Finish(std::move(purchase));
    });
}

}  // namespace services
