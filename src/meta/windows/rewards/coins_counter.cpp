/*
 * Shows an amount and animates it. SetCounter replaces the number and wobbles the plus button,
 * while UpdateCounter adds to it and bounces the whole counter; both keep shown and the label in
 * step. While subscribed to the timers, each tick compares shown with the player's crystals and
 * corrects it.
 */
#include "meta/windows/rewards/coins_counter.h"

#include "game/boot/timers_manager.h"
#include "game/profile/wallet.h"
#include "platform/random.h"

namespace meta {

void CoinsCounter::SetCounter(int count) {
    bouncing.Kill();
    GetObject().SetScale(1);
    shown = count;
    coinsCounterLbl->SetText(std::to_string(shown));
    StartPlusBtnBounce();
}

void CoinsCounter::UpdateCounter(int count) {
    shown += count;
    coinsCounterLbl->SetText(std::to_string(shown));
    Bounce();
}

void CoinsCounter::SubscribeToTimers(bool unsubscribe) {
    // Ended first, so that a repeated call doesn't leave an older subscription running.
    onTick.End();
    game::TimersManager* tick = game::TimersManager::Instance();
    if (unsubscribe || !tick) return;
    onTick = tick->OnTimerUpdate.Subscribe([this](double) {
        // Without the comparison every tick would start the wobble over.
        if (const int crystals = game::UserData::CrystalsCount(); crystals != shown) SetCounter(crystals);
    });
}

void CoinsCounter::Bounce() {
    bouncing.Kill();
    // A bounce that was killed midway leaves the counter smaller than 1.
    GetObject().SetScale(1);
    bouncing = {};
    bouncing.Append(platform::ScaleTo(GetObject(), 0.96).Over(0.1));
    bouncing.Append(platform::ScaleTo(GetObject(), 1).Over(0.1));
    bouncing.Play();
}

// Once now, and then every 20 to 60 seconds.
void CoinsCounter::StartPlusBtnBounce() {
    if (!plusBtn) return;
    wobbling.Kill();
    wobbling = {};
    plusBtn->SetAngle(0);
    wobbling.Append(platform::TurnBy(*plusBtn, -15).Over(0.5).With(platform::Ease::OutCubic));
    // Together with the first turn this makes 180 degrees, after which a plus looks the same, so
    // the next round's reset to 0 isn't seen.
    wobbling.Append(platform::TurnBy(*plusBtn, -165).Over(0.5).With(platform::Ease::InOutQuad));
    // The random time counts from the start of this round, not from the end of the turn.
    wobbling.Insert(platform::Random::ForLooks().Whole(20, 60), [this] { StartPlusBtnBounce(); });
    wobbling.Play();
}

void CoinsCounter::Disabled() {
    bouncing.Kill();
    wobbling.Kill();
    GetObject().SetScale(1);
    if (plusBtn) plusBtn->SetAngle(0);
}

}  // namespace meta
