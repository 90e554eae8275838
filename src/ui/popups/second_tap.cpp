/*
 * Blocks taps for a moment around the pointer's position. ShieldFromSecondTap puts a temporary
 * pointer target there, which a timer removes; PriceShield stays on its object and answers Covers
 * from the finger position and deadline that Begin stored, so Begin has to come first.
 */
#include "ui/popups/second_tap.h"

#include "platform/clock.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"
#include "platform/tween.h"

namespace ui {

void ShieldFromSecondTap(platform::Object& appeared, double time) {
    constexpr double Reach = 24;
    platform::Object& shield = platform::Object::Make("Shield", &appeared);
    shield.SetWorldPosition(stage::Pointer::Position());
    shield.Add<stage::PointerTarget>().SetBox({-Reach, -Reach, Reach, Reach});
    platform::After(time, [shield = platform::Ref(shield)] {  // it may be gone with what appeared
        if (shield) shield->Destroy();
    });
}

void PriceShield::Begin() {
    constexpr double Time = 0.7;
    finger = stage::Pointer::Position();
    end = platform::Clock::Now() + Time;
}

bool PriceShield::Covers(platform::Vector2 place) const {
    constexpr double Reach = 80;  // a second tap may land beside the first one
    if (platform::Clock::Now() >= end || (place - finger).Length() > Reach * stage::Canvas::PixelsPerUnit())
        return false;
    // The button is looked up anew at each call, and without a parent or a pointer target on it
    // nothing is covered.
    const platform::Object* button = GetObject().Parent();
    const auto* pressed = button ? button->Find<stage::PointerTarget>() : nullptr;
    return pressed && pressed->Covers(place);
}

}  // namespace ui
