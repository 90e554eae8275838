/*
 * Decides when a streak is offered, starts it, counts its stars and turns them into boosters.
 * CheckWinStreak opens a sale when one is due, and OnWinstreakBuyed follows up a free or paid
 * start. Wins and losses then change the stored level, and ApplyWinStreakReward gives one booster
 * for each star. All times are compared with GameSettings::Timestamp, and the state lives in the
 * profile, apart from the flag that tells OnLevelLeft whether to show the flash.
 */
#include "meta/economy/win_streak/winstreak_manager.h"

#include "game/profile/level_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/user_data.h"
#include "game/profile/win_streak.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"

namespace meta {

namespace UserData = game::UserData;
using game::GameSettings;
using game::PreBoosterType;

WinstreakManager& WinstreakManager::Instance() {
    static WinstreakManager manager;
    return manager;
}

// One that was paid for may arrive at any time.
WinstreakManager::WinstreakManager()
    : onGranted(game::VQPurchase::Granted.Subscribe([](const game::ShopItemModel& item) {
          if (item.inappId == "winstreak_new_sale") Instance().OnWinstreakBuyed(false);
      })) {
    Connect();
}

// A free streak counts as well, since only the end time is looked at.
bool WinstreakManager::IsWinstreakBuyed() { return UserData::WinStreakEndTime() > GameSettings::Timestamp(); }
bool WinstreakManager::IsWinstreakActive() const {
    return GameSettings::Timestamp() < UserData::WinStreakSaleEndTime();
}
bool WinstreakManager::NeedWinStreakShow() const { return IsWinstreakBuyed() && UserData::WinStreakLevel() > 0; }

std::int64_t WinstreakManager::SecondsToNextWinstreakEvent() {
    // Zero or less means that it is due. A sale shown 100,000 seconds ago leaves 159,200.
    return UserData::WinStreakSaleShowTime() + WinStreakSaleDelay - GameSettings::Timestamp();
}

std::int64_t WinstreakManager::EndOfPresentOne() {
    return IsWinstreakBuyed() ? UserData::WinStreakEndTime() : UserData::WinStreakSaleEndTime();
}

// When the clock was put back, no clear night lasts or stays away longer than if the last one began now.
void WinstreakManager::FollowClock() {
    const std::int64_t now = GameSettings::Timestamp();
    const auto keep = [](const auto& time, std::int64_t latest) {
        // Times are only ever moved back. If the clock reads 500 and the sale would end at
        // 100,000, it now ends at 43,700.
        if (time() > latest) time = latest;
    };
    keep(UserData::WinStreakSaleShowTime, now);
    keep(UserData::WinStreakSaleEndTime, now + WinStreakSaleActiveTime);
}

void WinstreakManager::CheckWinStreak(bool onGameStart) {
    // This must come first, or a show time left in the future would put off the next sale.
    FollowClock();
    const bool isElsewhere = RoomHudPort::Current().IsRoomEvent();  // where no level can be played
    const bool isTime = UserData::GetLevelIndex() >= kStartLevel && SecondsToNextWinstreakEvent() <= 0;
    if (isElsewhere || !isTime || !game::DataManager::Instance().IsLevelLeft()) return;
    {
        const game::SavePause together;
        const std::int64_t now = GameSettings::Timestamp();
        // Read before the next line overwrites the show time, or no streak would ever be free.
        UserData::WinStreakIsFree = UserData::WinStreakSaleShowTime() <= 0;  // the first one ever
        UserData::WinStreakSaleShowTime = now;
        UserData::WinStreakSaleEndTime = now + WinStreakSaleActiveTime;
    }
    WindowQueueManager::Instance().EnqueueWindow(WinStreakSalePopupModel());
    // Otherwise the popup just waits in the queue for its next check.
    if (onGameStart) WindowQueueManager::Instance().CheckQueue();
    RoomHudPort::Current().UpdateRoomUI();
}

void WinstreakManager::OnWinstreakBuyed(bool isFree) {
    // Only a free streak is started here, at level 0.
    if (isFree) {
        const game::SavePause together;
        UserData::StartWinStreak(0);
        UserData::WinStreakIsFree = false;  // only the first one is
    }
    RoomHudPort::Current().UpdateRoomUI();
    AskForSign();
}

void WinstreakManager::AskForSign() {
    if (UserData::UserZodiakSign() != 0) return;
    WindowQueueManager::Instance().EnqueueWindow(SelectZodiakModel({}));
    WindowQueueManager::Instance().CheckQueue();
}

void WinstreakManager::IncreaseWinStreak() {
    // Kept for OnLevelLeft, so a win at the highest level or after the sale time brings no flash.
    showWinStreak = IsWinstreakActive() && UserData::WinStreakLevel() < MaxLevel;
    if (showWinStreak) UserData::WinStreakLevel = UserData::WinStreakLevel() + 1;
}

// Takes a single star and never goes below 0, while ResetProgress takes them all.
void WinstreakManager::DecreaseProgress() {
    if (IsWinstreakActive() && UserData::WinStreakLevel() > 0)
        UserData::WinStreakLevel = UserData::WinStreakLevel() - 1;
}

void WinstreakManager::ResetProgress() { UserData::WinStreakLevel = 0; }

void WinstreakManager::ApplyWinStreakReward() {
    // An expired streak loses its stars before they can be paid out.
    if (UserData::WinStreakEndTime() < GameSettings::Timestamp()) ResetProgress();
    constexpr PreBoosterType Bonuses[]{PreBoosterType::Bomb, PreBoosterType::Spring, PreBoosterType::Lightning};
    // Level 2 gives a Bomb and a Spring. The level must not exceed the number of Bonuses.
    for (int i = 0; i < UserData::WinStreakLevel(); ++i) UserData::AddWinStreakBooster(Bonuses[i], 1);
}

void WinstreakManager::OnLevelLeft() {
    if (NeedWinStreakShow() && showWinStreak) UIManager::CreateWinStreakFlashPopup(false);
}

}  // namespace meta
