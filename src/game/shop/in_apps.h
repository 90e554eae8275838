#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/named_enum.h"
#include "platform/routine.h"
#include "platform/services/store.h"

namespace game {

NAMED_ENUM(PurchaseInitiateResult, None = -1, Success = 0, InAppsNotInitialized = 1, ProductNotFound = 2,
           AnotherPurchasingInProcess = 3);

// The store as the game deals with it: it sells only what it has listed, and one thing at a time.
class InApps {
public:
    // Asks the store what it sells, unless it has told that or still has time to answer: a minute. A later answer
    // counts, too.
    platform::Routine Initialize(std::vector<std::string> productIds);
    bool IsInitialized() const { return isInitialized; }

    PurchaseInitiateResult Buy(const std::string& productId);
    bool IsBusy() const;                                 // with a purchase, for as long as a player would wait for it
    bool IsAwaited(const std::string& productId) const;  // not being bought now, but it may still be paid
    void HandleResult(const services::Purchase& purchase);

    const services::StoreProduct* GetProduct(std::string_view id) const;  // none when the store doesn't list it

private:
    PurchaseInitiateResult CanBuy(const std::string& productId) const;

    std::vector<services::StoreProduct> products;
    bool isInitialized = false;
    double nextQuestion = 0;  // when the store may be asked again for what it sells
    std::string currentPurchasingProductId;
    double endOfPatience = 0;  // with the purchase of that product
    std::set<std::string> awaited;
};

}  // namespace game
