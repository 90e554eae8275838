/*
 * Keeps four booster buttons in step with what the player has, and passes taps on them to whoever
 * runs the level. Serve stores the tutorials and the callback, and has to come before the buttons
 * are updated, since updates read the tutorials. A tap goes through BoosterButtonClicked to that
 * callback, and the resulting selection comes back through OnBoosterSelectStateChanged.
 */
#include "meta/level/boosters/booster_bar.h"

#include <algorithm>
#include <utility>

#include "game/records/reward_traits.h"
#include "platform/log.h"
#include "ui/popups/second_tap.h"

namespace meta {
namespace {

// Set by Enabled and not cleared when the bar is hidden, which is why Current also asks whether it
// is active.
platform::Ref<BoosterBar> shown;

}  // namespace

BoosterBar* BoosterBar::Current() { return shown && shown->IsActive() ? shown.Get() : nullptr; }

void BoosterBar::Made() {
    for (const game::RewardTraits& reward : game::Boosters())
        if (!GetBoosterButtonByKind(reward.booster.kind))
            platform::LogError("{}: the booster {} has no button", GetObject().Way(),
                               platform::NameOf(reward.booster.kind));
}

// What was bought while it was hidden is counted now.
void BoosterBar::Enabled() {
    shown = *this;
    // The bar may be enabled before Serve, when there are no tutorials to ask yet.
    if (tutorials) UpdateBoosterButtons();
}

void BoosterBar::Serve(engine::MatchTutorialsBase& itsTutorials,
                       std::function<void(M3BoosterKind)> boosterButtonClicked) {
    tutorials = &itsTutorials;
    onClicked = std::move(boosterButtonClicked);
}

void BoosterBar::UpdateBoosterButtons() {
    for (Match3BoosterButton* button : Buttons()) button->UpdateButton(*tutorials);
    boostersBG->SetActive(true);
}

void BoosterBar::UpdateBoosterButtonByKind(M3BoosterKind kind) {
    if (Match3BoosterButton* button = GetBoosterButtonByKind(kind)) button->UpdateButton(*tutorials);
}

Match3BoosterButton* BoosterBar::GetBoosterButtonByKind(M3BoosterKind kind) const {
    // Held in a local because Buttons returns a new array and found points into it.
    const auto buttons = Buttons();
    const auto* found = std::ranges::find(buttons, kind, &Match3BoosterButton::kind);
    return found == buttons.end() ? nullptr : *found;
}

void BoosterBar::OnBoosterSelectStateChanged(M3BoosterKind kind, bool state) {
    constexpr double Time = 0.7;  // a second tap would put it back, or waste one that was just bought
    if (state) ui::ShieldFromSecondTap(*GetObject().Parent(), Time);
    for (Match3BoosterButton* button : Buttons()) {
        // With Shovel selected, Shovel pulses and the other three darken; a false state undoes
        // both.
        if (button->kind != kind)
            button->DarkLight(state);
        else if (state)
            button->StartScaleAnim();
        else
            button->StopScaleAnim();
    }
}

void BoosterBar::BoosterButtonClicked(M3BoosterKind kind) const {
    if (onClicked) onClicked(kind);
}

}  // namespace meta
