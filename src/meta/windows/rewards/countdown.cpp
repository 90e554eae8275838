/*
 * Writes the remaining time on a label at every timer tick until none is left. Label and plate are
 * kept by address, so they have to exist for as long as the countdown follows them. A new Follow
 * replaces the label, the end and the callback of the one before.
 */
#include "meta/windows/rewards/countdown.h"

#include <algorithm>
#include <utility>

#include "game/boot/timers_manager.h"
#include "game/settings/game_settings.h"

namespace meta {

void Countdown::Follow(stage::TextView& label, std::function<std::int64_t()> endsAt, std::function<void()> onOver) {
    game::TimersManager* tick = game::TimersManager::Instance();
    if (!tick) return;
    timerLbl = &label;
    end = std::move(endsAt);
    over = std::move(onOver);
    onTick = tick->OnTimerUpdate.Subscribe([this](double) { Show(); });
    // Comes after subscribing, so that an end which has already passed also ends the subscription.
    Show();
}

void Countdown::Follow(platform::Object& plate, stage::TextView& label, std::function<std::int64_t()> endsAt) {
    const bool isOn = game::GameSettings::Timestamp() < endsAt();
    plate.SetActive(isOn);
    if (isOn)
        Follow(label, std::move(endsAt), [&plate] { plate.SetActive(false); });
    else
        Stop();
}

void Countdown::Show() {
    // An end 5 seconds ago gives 0 here, not -5.
    const std::int64_t left = std::max<std::int64_t>(end() - game::GameSettings::Timestamp(), 0);
    timerLbl->SetText(game::TimersManager::FormatTimerForLabel(left));
    if (left > 0) return;
    // Otherwise each later tick would call over again.
    onTick.End();
    if (over) over();
}

}  // namespace meta
