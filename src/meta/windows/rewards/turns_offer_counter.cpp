/*
 * Draws the time left of an offer as a ring that empties and turns from green to red. Follow
 * updates it at once and then at every timer tick. When the offer is over, UpdateTimer hides the
 * object and ends the subscription, so a later offer needs a new Follow.
 */
#include "meta/windows/rewards/turns_offer_counter.h"

#include <algorithm>

#include "game/boot/timers_manager.h"
#include "game/profile/offer_progress.h"
#include "game/settings/game_settings.h"

namespace meta {
namespace {

constexpr double Length = 1800;  // of the offer, in seconds
constexpr platform::Color Fresh{0.36F, 0.76F, 0.18F, 1}, Late{0.93F, 0.23F, 0.24F, 1};

platform::Color Between(const platform::Color& from, const platform::Color& to, float part) {
    const auto mix = [part](float one, float other) { return one + (other - one) * part; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), 1};
}

}  // namespace

void TurnsOfferCounter::Follow() {
    if (auto* tick = game::TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this](double) { UpdateTimer(); });
    UpdateTimer();
}

void TurnsOfferCounter::UpdateTimer() {
    const auto left = game::UserData::TurnsOfferEndTime() - game::GameSettings::Timestamp();
    // With 450 seconds left the ring is a quarter full and its red is 0.93 - 0.57 * 0.25, about
    // 0.79. More than 1800 seconds still show a full ring.
    const double part = std::clamp(static_cast<double>(left) / Length, 0.0, 1.0);
    // At exactly 0 the empty ring is still there; it goes with the next second.
    GetObject().SetActive(left >= 0);
    if (left < 0) onTick.End();
    turnsTimerImage->SetFill(part, stage::SpriteView::Fill::Round);
    turnsTimerImage->SetColor(Between(Late, Fresh, static_cast<float>(part)));
}

}  // namespace meta
