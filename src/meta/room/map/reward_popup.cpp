/*
 * Shows a pooled popup, turns its rays each update, and returns it to the pool once its closing
 * animation has ended.
 */
#include "meta/room/map/reward_popup.h"

#include <utility>

#include "meta/ports/action_bus.h"
#include "platform/clock.h"

namespace meta {

void RewardPopup::ShowCommingSoon() {
    canHide = true;
    BaseShowAnim();
}

void RewardPopup::Hide() {
    // The flag is cleared on the first call, so a second press while it closes can't return it to
    // the pool twice.
    if (!std::exchange(canHide, false)) return;
    BaseHideAnim([this] {
        ReturnToPool();
        ActionBus::OnAction("commingSoonPopupOpened"_action);
    });
}

void RewardPopup::Update() {
    constexpr double Turn = 20;  // degrees a second
    linesContainer->SetAngle(linesContainer->Angle() + Turn * platform::Clock::Delta());
}

}  // namespace meta
