/*
 * Turns a tap on a price into a purchase, or into a popup that says why there is none. The checks
 * exclude one another: first the network, then a purchase already on its way, then whether the
 * store sells the id at all.
 */
#include "meta/economy/shop/buying.h"

#include <utility>

#include "game/boot/web_controller.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

void meta::BuyProduct(const std::string& inappId, std::function<void()> onBought) {
    game::VQPurchase* purchases = game::VQPurchase::Instance();
    const bool needsNetwork = !game::GameSettings::UseDummyInApp();
    // Dummy purchases pass without a network.
    if (needsNetwork && !game::WebController::HasInternetConnection())
        UIManager::CreateNoInternetPopup();
    else if (purchases && purchases->IsOnItsWay(inappId))
        UIManager::CreateAttentionPopup("shop_name"_text, "shop_on_its_way"_text);
    else if (purchases && purchases->Sells(inappId))
        purchases->BuyProductID(inappId, [onBought = std::move(onBought)] {
            // This runs when the purchase reports back, not when BuyProduct returns. The caller's
            // function may be empty, which is the default, and calling an empty std::function
            // throws.
            ui::SoundManager::Instance().PlaySound("sfx_main_buy"_sound);
            if (onBought) onBought();
        });
    else
        UIManager::CreateAttentionPopup("shop_name"_text, "shop_no_answer"_text);
    if (purchases) purchases->ReinitIfNeeded();  // who started without a network may buy later
}
