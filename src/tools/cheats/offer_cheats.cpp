/*
 * Fills the sections for events, offer popups, outside services and simulated purchases. The
 * buttons act as soon as they are pressed and keep no state here. Who sells is held in two places,
 * the useDummyInApp setting and VQPurchase::DummyInApp; the purchase buttons write them, and
 * WhoSells reads them again whenever its label is drawn.
 */
#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <utility>

#include "game/profile/offer_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/windows/notices/update_app_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/log.h"
#include "platform/preferences.h"
#include "platform/services/videos.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {
namespace {

namespace UserData = game::UserData;
using game::OfferType;
using game::VQPurchase;
using meta::WindowQueueManager;

// How purchases end while they are simulated.
constexpr std::pair<const char*, decltype(VQPurchase::DummyInApp)> Simulations[]{
    {"Success", &VQPurchase::SimulateDummySuccess},
    {"Fail", &VQPurchase::SimulateDummyFail},
    {"Cancel", &VQPurchase::SimulateDummyCancel}};

// Returns a reference, so that the buttons can assign to the setting through it as well as read
// it.
bool& UseDummyInApp() { return game::GameSettings::SharedManager().launch.useDummyInApp; }

std::string WhoSells() {
    if (!UseDummyInApp()) return "The store sells";
    // The name is found by comparing function pointers, so an outcome that can be chosen needs its
    // own entry in Simulations.
    const auto chosen =
        std::ranges::find(Simulations, VQPurchase::DummyInApp, [](const auto& one) { return one.second; });
    return fmt::format("Simulated: {}", chosen->first);
}

void AddPurchases() {
    CheatsSection& purchases = Cheats::GetSection("Purchases");
    // "Store" only turns the simulation off. After "Fail" and then "Store" the label says "The
    // store sells", while DummyInApp still holds the failing outcome.
    purchases.AddDynamicLabel(WhoSells).AddLineBreaker().AddButton("Store", [] { UseDummyInApp() = false; });
    for (const auto& [name, simulation] : Simulations)
        purchases.AddButton(name, [simulation = simulation] {
            // Choosing an outcome also turns the simulation on, so one press is enough: "Cancel"
            // changes the label to "Simulated: Cancel".
            UseDummyInApp() = true;
            VQPurchase::DummyInApp = simulation;
        });
}

void OpenOffer(OfferType type) { WindowQueueManager::Open(meta::OfferPopupModel(type)); }

// Sets the three times to -1 and clears the rest of the streak's state. The room's display is
// refreshed last, so it is drawn from the values already reset.
void ResetWinStreak() {
    UserData::WinStreakEndTime = -1;
    UserData::WinStreakSaleEndTime = -1;
    UserData::WinStreakSaleShowTime = -1;
    UserData::WinStreakIsFree = false;
    UserData::UserZodiakSign = 0;
    meta::RoomHudPort::Current().UpdateRoomUI();
}

}  // namespace

void AddOfferCheats() {
    // Both buttons go through the port and don't write the profile themselves, unlike
    // ResetWinStreak.
    Cheats::GetSection("Events")
        .AddLabel("WinStreak")
        .AddButton("-1", [] { meta::WinStreakPort::Current().DecreaseProgress(); })
        .AddButton("+1", [] { meta::WinStreakPort::Current().IncreaseWinStreak(); });
    // Nothing here asks for confirmation. "Delete PPrefs" deletes all preferences with one press,
    // and "Clear purchesed inapps" likewise clears the cached purchases at once.
    Cheats::GetSection("Integrations")
        .AddButton("Starter", [] { OpenOffer(OfferType::Starter); })
        .AddButton("Boosters", [] { OpenOffer(OfferType::Match3Boosters); })
        .AddButton("Pomexy", [] { OpenOffer(OfferType::PomexyChest); })
        .AddButton("Regular",
                   [] {
                       // The index is set back before the popup opens, so the offer starts from
                       // its first item however far it had come.
                       UserData::SetRegularOfferItemIndex(0);
                       OpenOffer(OfferType::Regular);
                   })
        .AddButton("Delete PPrefs", [] { platform::Preferences::DeleteAll(); })
        .AddButton("Infinity Lives", [] { OpenOffer(OfferType::InfinityLives); })
        .AddButton("Turns", [] { OpenOffer(OfferType::Turns); })
        .AddLineBreaker()
        .AddButton("WinStreak Sale", [] { WindowQueueManager::Open(meta::WinStreakSalePopupModel()); })
        .AddButton("WinStreak Reset", ResetWinStreak)
        .AddButton("Simulate error", [] { platform::LogError("Simulate error"); })
        .AddButton("Ads Check", [] { services::Videos::Here().CheckIntegration(); })
        .AddButton("App Update", [] { meta::UpdateAppManager::Instance().StartCheckAvailableUpdates(); })
        .AddButton("Characters Packs", [] { meta::WindowTable::CreateHairOfferPopup(); })
        .AddButton("Heloween Offer", [] { WindowQueueManager::Open(meta::HeloweenOfferPopupModel()); })
        .AddButton("Clear purchesed inapps", [] { UserData::ClearCachedInapps(); });
    AddPurchases();
}

}  // namespace tools
