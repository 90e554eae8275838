#include "game/profile/offer_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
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
using meta::WindowQueueManager;

void OpenOffer(OfferType type) { WindowQueueManager::Open(meta::OfferPopupModel(type)); }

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
    Cheats::GetSection("Events")
        .AddLabel("WinStreak")
        .AddButton("-1", [] { meta::WinStreakPort::Current().DecreaseProgress(); })
        .AddButton("+1", [] { meta::WinStreakPort::Current().IncreaseWinStreak(); });
    Cheats::GetSection("Integrations")
        .AddButton("Starter", [] { OpenOffer(OfferType::Starter); })
        .AddButton("Boosters", [] { OpenOffer(OfferType::Match3Boosters); })
        .AddButton("Pomexy", [] { OpenOffer(OfferType::PomexyChest); })
        .AddButton("Regular",
                   [] {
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
}

}  // namespace tools
