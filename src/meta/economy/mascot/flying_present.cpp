/*
 * Shows what a bonus sends to the mascot's suitcase. FlyingPresent carries a picture with a trail
 * from one place to another and tells its caller on landing, while Match3FlyingScores lets the
 * points rise and fade. Both views come from the UI pool and go back there when their sequence
 * completes.
 */
#include "meta/economy/mascot/flying_present.h"

#include <fmt/core.h>

#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/tween.h"

namespace meta {

using platform::Ease;
using platform::Object;
using platform::Vector2;

void FlyingPresent::Show(Object& flights, Vector2 from, const Object& to, std::function<void()> onArrived) {
    constexpr double FlightTime = 0.75, Afterwards = 2;
    const auto flyer = UIManager::UIPool().Spawn<FlyingPresent>("Pomexy Match3 Flying Object"_template, &flights);
    Object& object = flyer->GetObject();
    object.SetWorldPosition(from);
    flyer->picture->GetObject().SetActive(true);
    flyer->trail->Play();

    platform::Sequence flight;
    flight.Insert(0, platform::MoveToInWorld(object, to.WorldPosition()).Over(FlightTime).With(Ease::InQuad));
    flight.Insert(0, platform::ScaleTo(object, 1).Over(FlightTime).With(Ease::Linear));
    // The view may be gone before the landing, and then onArrived isn't called. Otherwise it is
    // called without a check, so callers must not pass an empty function.
    flight.Append([flyer, onArrived = std::move(onArrived)] {
        if (!flyer) return;
        flyer->picture->GetObject().SetActive(false);
        flyer->trail->Stop();
        onArrived();
    });
    // The hidden object stays for 2 seconds after the landing, so it returns to the pool 2.75
    // seconds after the start.
    flight.AppendPause(Afterwards);
    flight.OnComplete([flyer] {
        if (flyer) UIManager::UIPool().Despawn(flyer->GetObject());
    });
    flight.Play();
}

void Match3FlyingScores::Show(int scores) {
    constexpr Vector2 Way[]{{0, 0}, {130, 40}, {160, 80}, {180, 120}};
    Object& label = lbl->GetObject();
    // Place and colour are set anew, because a label used before was left moved and transparent.
    label.SetPosition({});
    lbl->SetColor({1, 1, 1, 1});
    lbl->SetText(fmt::format("+{}", scores));
    platform::Sequence rise;
    rise.Insert(0, platform::Follow(label, {std::begin(Way), std::end(Way)}).Over(1.5));
    // The fade outlasts the climb by half a second, so the label ends its way still faintly
    // visible.
    rise.Insert(0, platform::Fade(*lbl, 0).Over(2));
    rise.OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); });
    rise.SetTarget(*this).Play();
}

}  // namespace meta
