#include "game/shop/in_apps.h"

#include <algorithm>
#include <utility>

#include "platform/log.h"

namespace game {

using services::Store;

platform::Routine InApps::Initialize(std::vector<std::string> productIds) {
    if (isInitialized || std::exchange(isInitializing, true)) co_return;
    platform::LogInfo("Purchase bank available: {}", Store::Here().IsAvailable() ? "True" : "False");
    const services::Request<Store::Found> found =
        Store::Here().FindProducts({.consumables = std::move(productIds), .nonConsumables = {}, .subscriptions = {}});
    co_await found;
    isInitializing = false;
    isInitialized = found.HasSucceeded();
    if (!isInitialized) {
        platform::LogInfo("Inapps initialization failed! error: {}", found.Failure());
        co_return;
    }
    platform::LogInfo("Inapps initialization success!");
    products = found.Answer().products;
    for (const std::string& id : found.Answer().invalidIds) platform::LogWarning("Invalid product id: {}", id);
}

const services::StoreProduct* InApps::GetProduct(std::string_view id) const {
    const auto found = std::ranges::find(products, id, &services::StoreProduct::id);
    return found == products.end() ? nullptr : &*found;
}

PurchaseInitiateResult InApps::CanBuy(const std::string& productId) const {
    if (!isInitialized) return PurchaseInitiateResult::InAppsNotInitialized;
    if (IsBusy()) return PurchaseInitiateResult::AnotherPurchasingInProcess;
    return GetProduct(productId) ? PurchaseInitiateResult::Success : PurchaseInitiateResult::ProductNotFound;
}

PurchaseInitiateResult InApps::Buy(const std::string& productId) {
    const PurchaseInitiateResult result = CanBuy(productId);
    if (result == PurchaseInitiateResult::Success) {
        currentPurchasingProductId = productId;
        Store::Here().Buy(productId, "");
    } else {
        platform::LogWarning("BuyProductID FAIL. {}: {}", productId, platform::NameOf(result));
    }
    return result;
}

void InApps::HandleResult(const services::Purchase& purchase) {
    if (purchase.productId == currentPurchasingProductId) currentPurchasingProductId.clear();
}

}  // namespace game
