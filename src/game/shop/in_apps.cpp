/*
 * Keeps the list of products that the store has confirmed and follows purchases from the order to
 * the result. Initialize must have succeeded before Buy accepts anything; Buy notes the product
 * and passes the order on, and HandleResult takes the store's answer and clears what was noted. A
 * purchase blocks others for a limited time only, while its id stays among the awaited ones until
 * a final result comes.
 */
#include "game/shop/in_apps.h"

#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "platform/log.h"

namespace game {

using platform::Clock;
using services::Purchase;
using services::Store;

namespace {

constexpr double LongestWait = 60;  // for an answer of the store

}  // namespace

platform::Routine InApps::Initialize(std::vector<std::string> productIds) {
    if (isInitialized || Clock::Now() < nextQuestion) co_return;
    // Set before the wait, so that further calls return at once while the question is open. Asked
    // at 100, the store can be asked again from 160 on.
    nextQuestion = Clock::Now() + LongestWait;
    platform::LogInfo("Purchase bank available: {}", Store::Here().IsAvailable() ? "True" : "False");
    const services::Request<Store::Found> found =
        Store::Here().FindProducts({.consumables = std::move(productIds), .nonConsumables = {}, .subscriptions = {}});
    co_await found;
    // A second question may have been asked after the minute and answered first. The first success
    // stays: products is never replaced afterwards, which keeps the pointers from GetProduct
    // valid.
    if (isInitialized) co_return;
    if (!found.HasSucceeded()) {
        // After a plain failure there is no answer left to wait for, so the next call may ask at
        // once.
        nextQuestion = 0;
        platform::LogInfo("Inapps initialization failed! error: {}", found.Failure());
        co_return;
    }
    isInitialized = true;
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
    // Checked before the product, so an unknown id also gets AnotherPurchasingInProcess while a
    // purchase runs.
    if (IsBusy()) return PurchaseInitiateResult::AnotherPurchasingInProcess;
    return GetProduct(productId) ? PurchaseInitiateResult::Success : PurchaseInitiateResult::ProductNotFound;
}

PurchaseInitiateResult InApps::Buy(const std::string& productId) {
    const PurchaseInitiateResult result = CanBuy(productId);
    if (result == PurchaseInitiateResult::Success) {
        // All three are noted before the store is called, so that an answer arriving during the
        // call would find them in place.
        currentPurchasingProductId = productId;
        endOfPatience = Clock::Now() + LongestWait;
        awaited.insert(productId);
        Store::Here().Buy(productId, "");
    } else {
        platform::LogWarning("BuyProductID FAIL. {}: {}", productId, platform::NameOf(result));
    }
    return result;
}

// Nothing clears the id when the time runs out; the clock alone ends the wait. A purchase begun at
// 100 without a result blocks others until 160, and from then on IsAwaited reports it.
bool InApps::IsBusy() const { return !currentPurchasingProductId.empty() && Clock::Now() < endOfPatience; }

bool InApps::IsAwaited(const std::string& productId) const {
    const bool isBeingBought = IsBusy() && productId == currentPurchasingProductId;
    return !isBeingBought && awaited.contains(productId);
}

void InApps::HandleResult(const Purchase& purchase) {
    // A late result for an earlier product must not end the wait for the one being bought now.
    if (purchase.productId == currentPurchasingProductId) currentPurchasingProductId.clear();
    // Pending ends the wait but not the purchase: the id stays awaited until another result
    // removes it.
    if (purchase.result == Purchase::Result::Pending)
        awaited.insert(purchase.productId);
    else
        awaited.erase(purchase.productId);
}

}  // namespace game
