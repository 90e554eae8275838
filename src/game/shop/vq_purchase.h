#pragma once

#include <functional>
#include <string>

#include "game/records/shop_item.h"
#include "game/shop/in_apps.h"
#include "platform/component.h"
#include "platform/event.h"

namespace game {

// Sells for real money, and gives what was bought, whenever and wherever it arrives. All that a product holds reaches
// the disk with one write, together with the order's id. Only then is the order confirmed to the store, which brings
// again what isn't; what the profile knows already is not given twice.
class VQPurchase : public platform::Component {
public:
    static VQPurchase* Instance();  // none before the boot scene

    void ReinitIfNeeded();  // has the store list all products, when it hasn't yet

    // Nobody hears of a purchase that was refused, cancelled or has failed.
    void BuyProductID(const std::string& productId, std::function<void()> onPurchaseComplete = {});
    // For developers: a purchase ends as if the store had said so, which never hears of it. With the setting
    // useDummyInApp all do, in the way of DummyInApp.
    void SimulateDummySuccess(const std::string& productId);
    void SimulateDummyFail(const std::string& productId);
    void SimulateDummyCancel(const std::string& productId);
    static inline void (VQPurchase::*DummyInApp)(const std::string&) = &VQPurchase::SimulateDummySuccess;

    bool Sells(const std::string& productId) const;       // it can be bought now
    bool IsOnItsWay(const std::string& productId) const;  // the payment of what is owned for good: no second one
    std::string GetPrice(const std::string& productId, float dollars) const;  // the store's own, when it has told it

    // What the player has bought on another device, as soon as the profile has heard of it and is loaded anew.
    static void GiveWhatOthersBought();

    // For what was paid in another way, as with a video.
    void OnPurchaseCompleted(const ShopItemModel& item);

    // It is in the profile, among the cached rewards: time to let it be seen.
    static inline platform::Event<const ShopItemModel&> Granted;
    static inline platform::Event<> Pending;  // something will be paid later

protected:
    void Created() override;

private:
    struct Buyer {
        std::string productId;
        std::function<void()> onComplete;
    };
    void Simulate(services::Purchase::Result result, const std::string& productId);
    void HandleResult(const services::Purchase& purchase);
    void GiveInAppContentRealtime(const services::Purchase& purchase, const std::function<void()>& onComplete);

    InApps inApps;
    Buyer buyer;  // until the purchase ends; one that is pending may end much later
    platform::Subscription onPurchase;
};

}  // namespace game
