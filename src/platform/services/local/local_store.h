#pragma once

#include <string>
#include <vector>

#include "platform/services/local/stand_in.h"
#include "platform/services/store.h"

namespace services {

// Sells what stands in content/settings/local_store.json, for nothing.
class LocalStore : public Store, public StandIn {
public:
    LocalStore() : StandIn("store") {}

    bool IsAvailable() override { return IsOnline(); }
    Request<Found> FindProducts(const Wanted& wanted) override;
    void Buy(const std::string& productId, const std::string& payload) override;
    void RestorePurchases() override;

    // A purchase that comes by itself, or one that was pending. Without an order id it gets its own.
    void Deliver(const std::string& productId, const std::string& orderId = "");

    NextAnswer<> nextProducts;
    NextAnswer<Purchase::Result> next;

private:
    void Finish(Purchase purchase);

    std::vector<Purchase> undelivered;  // bought while nobody listened
};

}  // namespace services
