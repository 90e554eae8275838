#pragma once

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
    platform::Routine Initialize(std::vector<std::string> productIds);  // nothing while it does or has
    bool IsInitialized() const { return isInitialized; }

    PurchaseInitiateResult Buy(const std::string& productId);
    bool IsBusy() const { return !currentPurchasingProductId.empty(); }
    void HandleResult(const services::Purchase& purchase);

    const services::StoreProduct* GetProduct(std::string_view id) const;  // none when the store doesn't list it

private:
    PurchaseInitiateResult CanBuy(const std::string& productId) const;

    std::vector<services::StoreProduct> products;
    bool isInitializing = false;
    bool isInitialized = false;
    std::string currentPurchasingProductId;
};

}  // namespace game
