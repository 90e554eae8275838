/*
 * Turns drags and clicks along a bar into a number between two ends. Hear notes where the knob was
 * gripped, and MoveTo turns the finger's place into a value, shows it and, if it has changed,
 * raises Moved and calls the operation. LetGo follows at the end of a drag or click.
 */
#include "views/slider.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace views {

void Slider::Made() {
    auto& target = GetObject().Add<stage::PointerTarget>();
    target.SetTakesDrags(true, stage::DragWay::Sideways);
    onTouch = target.Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
    Show();
}

double Slider::Value() const {
    // The ends may be given in either order; clamp needs the lower one first.
    const double kept = std::clamp(value, std::min(least, most), std::max(least, most));
    return isWhole ? std::round(kept) : kept;
}

void Slider::SetValue(double newValue) {
    value = newValue;
    Show();
}

double Slider::Share() const { return most == least ? 0 : (Value() - least) / (most - least); }

void Slider::Show() {
    if (knob) knob->anchor.x = Share();
    if (fill) fill->SetFill(Share());
}

// A finger that comes down moves nothing yet, as it may begin a drag that belongs to a list around.
void Slider::Hear(const stage::PointerEvent& event) {
    if (event.phase == stage::PointerPhase::Down) {
        const Box reach = knob ? knob->Inside() : Box{};
        const Vector2 from = knob ? knob->GetObject().ToLocal(event.start) : Vector2{};
        // Gripped off its middle, the knob keeps that distance and doesn't jump to the finger.
        grip = reach.Holds(from) ? from : Vector2{};
    }
    if (event.phase == stage::PointerPhase::Drag || event.phase == stage::PointerPhase::Click) MoveTo(event.position);
    const bool wasDragged = std::exchange(isDragged, event.phase == stage::PointerPhase::Drag);
    if (event.phase == stage::PointerPhase::Click || (event.phase == stage::PointerPhase::Up && wasDragged))
        LetGo.Raise(Value());
}

void Slider::MoveTo(Vector2 screen) {
    const Box inside = bar->Inside();
    const double width = knob ? knob->Size().x : 0;  // it stays inside
    const double from = GetObject().ToLocal(screen).x - grip.x - inside.left - width / 2;
    // With a bar of 200 and a knob of 20, a finger at 100 gives 90 of 180, a half. At least 1
    // keeps the divisor above zero.
    const double part = from / std::max(inside.Width() - width, 1.0);
    const double before = Value();
    SetValue(least + std::clamp(part, 0.0, 1.0) * (most - least));
    if (Value() == before) return;
    with = Value();
    Moved.Raise(Value());
    Call(GetObject());
}

}  // namespace views
