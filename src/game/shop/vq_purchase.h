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
    // useDummyInApp every purchase ends so, in the way that DummyInApp names.
    void SimulateDummySuccess(const std::string& productId);
    void SimulateDummyFail(const std::string& productId);
    void SimulateDummyCancel(const std::string& productId);
    static inline void (VQPurchase::*DummyInApp)(const std::string&) = &VQPurchase::SimulateDummySuccess;

    bool Sells(const std::string& productId) const;       // the store lists it; a simulated one lists all products
    bool IsOnItsWay(const std::string& productId) const;  // needed only once, and an earlier purchase may still be paid
    std::string GetPrice(const std::string& productId, float dollars) const;  // the store's own, when it has told it

    // What the player has bought on another device, as soon as the profile has heard of it and is loaded anew.
    static void GiveWhatOthersBought();

    // For what was paid with a video, and for presents.
    void OnPurchaseCompleted(const ShopItemModel& item);

    // What the product holds is in the profile: time to let it be seen.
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
