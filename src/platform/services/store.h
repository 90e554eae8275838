#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/event.h"
#include "platform/named_enum.h"
#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

struct StoreProduct {
    std::string id;
    std::string title;
    std::string description;
    std::string price;             // as the player reads it
    std::int64_t priceMicros = 0;  // in millionths of the currency
    std::string currency;
};

struct StoreError {
    int code = 0;
    std::string description;
    std::string domain;
};

struct Purchase {
    NAMED_MEMBER_ENUM(Result, Bought, Failed, Cancelled,
                      Pending);  // pending is paid later: its success comes by itself
    Result result = Result::Bought;
    std::string productId;
    std::string orderId;  // of what was bought
    StoreError error;     // of what has failed
};

// Sells products for real money.
class Store : public Service<Store> {
public:
    struct Wanted {
        std::vector<std::string> consumables;
        std::vector<std::string> nonConsumables;
        std::vector<std::string> subscriptions;
    };
    struct Found {
        std::vector<StoreProduct> products;
        std::vector<std::string> invalidIds;
    };

    virtual bool IsAvailable() = 0;
    virtual Request<Found> FindProducts(const Wanted& wanted) = 0;
    virtual void Buy(const std::string& productId, const std::string& payload) = 0;

    // Says that the player has what was bought, for good. Until then RestorePurchases brings the purchase again, under
    // the same order id. What is still pending comes again, too, as pending.
    virtual void Confirm(const std::string& orderId) = 0;
    virtual void RestorePurchases() = 0;

    platform::Event<const Purchase&> Purchased;  // whatever its result
};

}  // namespace services
