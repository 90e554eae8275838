/*
 * Shows the week's presents as tiles, lets the player take the one that is due, and pays it out.
 * The tiles come from the calendar's cycle and the number of bonuses already used. They are drawn
 * on opening and again when a timer tick finds another day of the week. A click caches the rewards
 * and marks the day as used, and the cached rewards are applied by the callback handed to the
 * closing. Every way out goes through CloseAnd, which ends the countdown and the tick first.
 */
#include "meta/economy/weekly/weekly_window.h"

#include <algorithm>
#include <utility>

#include "game/boot/analytics_calls.h"
#include "game/boot/timers_manager.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/user_data.h"
#include "game/profile/weekly_calendar.h"
#include "game/settings/game_settings.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_hud_port.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace meta {

namespace UserData = game::UserData;

void WeeklyWindow::Made() {
    if (std::ssize(cycles) != UserData::WeeklyCycles)
        platform::LogError("{}: it has {} cycles, but players are given one of {}", GetObject().Way(), cycles.size(),
                           UserData::WeeklyCycles);
}

void WeeklyWindow::Show(bool fromBtn) {
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Weekly Button"_template));
    CalculatePivot();
    ShowToday(fromBtn);
    if (auto* tick = game::TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this, fromBtn](double) {
            if (shownDay != UserData::GetDayOfWeek()) ShowToday(fromBtn);  // it was left open over the night
        });
    countdown.Follow(*timerLbl, [] { return game::GameSettings::Timestamp() + game::TimersManager::TimeToSunday(); });
    BaseShowAnim();
}

void WeeklyWindow::ShowToday(bool fromBtn) {
    shownDay = UserData::GetDayOfWeek();
    // The close button is missing only when the window opened by itself and a present is waiting.
    closeBtnRect->SetActive(!ShowDays() || fromBtn);
}

bool WeeklyWindow::ShowDays() {
    const game::WeeklyModel* calendar = UserData::GetWeeklyBonus();
    // A negative cycle becomes a huge number in the cast, so this one comparison refuses it as
    // well.
    if (!calendar || static_cast<std::size_t>(calendar->cycle) >= cycles.size()) return false;
    const std::vector<WeeklyDayModel>& items = cycles[static_cast<std::size_t>(calendar->cycle)].items;
    const std::size_t used = calendar->usedBonuses.size();
    const bool isOpen = UserData::IsHasWeeklyBonus();
    const auto& tiles = days->Children();
    for (std::size_t i = 0; i < std::min(tiles.size(), items.size()); ++i) {
        // With two bonuses used and one due, tiles 0 and 1 are Completed, tile 2 is Current and
        // the rest are Locked. With none due, tile 2 is Locked too.
        const auto state = i < used              ? WeeklyObject::State::Completed
                           : i == used && isOpen ? WeeklyObject::State::Current
                                                 : WeeklyObject::State::Locked;
        tiles[i]->Find<WeeklyObject>()->Config(static_cast<int>(i) + 1, items[i], state,
                                               [this, &day = items[i]] { OnGetClicked(day); });
    }
    return isOpen && used < items.size();
}

// A day is taken once, whatever the clock does while the window stands open.
void WeeklyWindow::OnGetClicked(const WeeklyDayModel& day) {
    if (IsClosing()) return;
    if (!UserData::IsHasWeeklyBonus()) return Hide();  // the clock was put back meanwhile
    {
        const game::SavePause together;
        for (const WeeklyRewardModel& reward : day.rewards) UserData::CacheReward(reward.type, reward.count, false);
        const game::WeeklyModel& week = *UserData::GetWeeklyBonus();
        // Counted before SetWeeklyBonusUsed, so the first present of a week reports 0.
        const int daysBefore = static_cast<int>(week.usedBonuses.size());
        UserData::AnalyticsGained(game::AnalyticsCall::WeeklyBonusGet,
                                  {game::sections::WeeklyBonusGet(daysBefore, week.cycle)});
        UserData::SetWeeklyBonusUsed();
    }
    CloseAnd([] { RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::WeeklyBonus, false); });
}

void WeeklyWindow::CloseAnd(Callback then) {
    countdown.Stop();
    onTick.End();
    Close(std::move(then));
}

}  // namespace meta
