#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "platform/ordered_map.h"
#include "platform/services/local/stand_in.h"
#include "platform/services/store.h"

namespace services {

struct PaidPurchases {
    struct Order {
        std::string id;
        std::string product;
        bool isConfirmed = false;
    };
    std::vector<Order> orders;
    std::vector<std::string> pending;  // products that will be paid later
};

// What a product costs in dollars, by its id. The file is content/settings/local_store.json.
struct PriceList {
    platform::OrderedMap<std::string, double> dollars;

    static PriceList Read();
};

// Sells what stands in content/settings/local_store.json, for nothing. What was sold stands in the player's folder.
class LocalStore : public Store, public StandIn {
public:
    LocalStore();

    bool IsAvailable() override { return IsOnline(); }
    Request<Found> FindProducts(const Wanted& wanted) override;
    void Buy(const std::string& productId, const std::string& payload) override;
    void Confirm(const std::string& orderId) override;
    void RestorePurchases() override;

    // A purchase that comes by itself, or one that was pending. Without an order id it gets its own.
    void Deliver(const std::string& productId, const std::string& orderId = "");

    NextAnswer<> nextProducts;
    NextAnswer<Purchase::Result> next;

private:
    void Finish(Purchase purchase);

    bool Keep(const Purchase& purchase);
    bool Write() const;

    std::filesystem::path file;
    PaidPurchases paid;
};

}  // namespace services
