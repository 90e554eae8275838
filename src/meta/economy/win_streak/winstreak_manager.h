#pragma once

#include <cstdint>

#include "game/profile/win_streak.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/win_streak_port.h"
#include "platform/event.h"

namespace meta {

// From some level on, every third day is a clear night: for half a day the player may begin a streak of two hours.
// While it runs, wins light stars, and levels begin with a bonus for each.
class WinstreakManager : public WinStreakPort, public RoomGuest {
public:
    static constexpr std::int64_t WinStreakSaleDelay = 259'200, WinStreakSaleActiveTime = 43'200;  // in seconds
    static constexpr int kStartLevel = 25, MaxLevel = game::UserData::MostWinStreakLevel;

    static WinstreakManager& Instance();

    void OnWinstreakBuyed(bool isFree);  // one that was paid for runs by then
    void ResetProgress();

    static bool IsWinstreakBuyed();  // it runs
    static std::int64_t SecondsToNextWinstreakEvent();
    static std::int64_t EndOfPresentOne();  // of the streak that runs, else of the clear night

    bool IsWinstreakActive() const override;
    void CheckWinStreak(bool onGameStart) override;
    void ApplyWinStreakReward() override;
    void IncreaseWinStreak() override;
    void DecreaseProgress() override;
    bool NeedWinStreakShow() const override;

    void OnLevelLeft() override;

private:
    WinstreakManager();
    static void FollowClock();
    static void AskForSign();  // only who hasn't chosen one yet

    bool showWinStreak = true;  // false when the last win added nothing to the streak
    platform::Subscription onGranted;
};

}  // namespace meta
