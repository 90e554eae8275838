#include "views/scroll.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "platform/clock.h"
#include "platform/stage/pointer_targets.h"

namespace views {
namespace {

constexpr double LongestStep = 0.05;         // of real time, so that a long frame makes no leap
constexpr double Memory = 25;                // a second; how fast the speed of a drag follows the finger
constexpr double Friction = 2;               // a second; how fast it slows down once it is let go
constexpr double Pull = 12;                  // a second, back from beyond an end
constexpr double Give = 0.4;                 // of a drag beyond an end
constexpr double Standing = 15, Fast = 300;  // units a second
constexpr double WheelStep = 120;
constexpr double WheelPace = 25;  // a second; how fast it comes to where the wheel has turned it

}  // namespace

void Scroll::Created() {
    SetTakesDrags(true, isSideways ? stage::DragWay::Sideways : stage::DragWay::UpAndDown);
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
    window = GetObject().Find<Rect>();
    content = GetObject().Children().empty() ? nullptr : GetObject().Children().front()->Find<Rect>();
    if (!window || !content) throw std::logic_error("a scrolled area needs a rectangle, and one below it to move");
    (isSideways ? content->anchor.x : content->anchor.y) = isSideways ? 0 : 1;
}

double Scroll::Length() {
    if (!content) return 0;
    const Vector2 more = content->Size() - window->Size();
    return std::max(isSideways ? more.x : more.y, 0.0);
}

double Scroll::Beyond() { return place - std::clamp(place, 0.0, Length()); }

void Scroll::MoveTo(double newPlace) {
    const double way = newPlace - std::exchange(place, newPlace);
    if (way == 0 || !content) return;
    Object& moved = content->GetObject();
    moved.SetPosition(moved.Position() + (isSideways ? Vector2{-way, 0} : Vector2{0, way}));
    Moved.Raise();
}

void Scroll::GoTo(double newPlace, double seconds) {
    const double end = std::clamp(newPlace, 0.0, Length());
    Stop();
    if (seconds <= 0) return MoveTo(end);
    going = platform::Change(place, end, [this](double at) { MoveTo(at); })
                .Over(seconds)
                .With(platform::Ease::InOutSine)
                .SetTarget(*this)
                .Play();
}

void Scroll::Stop() {
    speed = 0;
    goal.reset();
    going.Kill();
}

void Scroll::Hear(const stage::PointerEvent& event) {
    if (event.phase == stage::PointerPhase::Down) {
        isHeld = true;
        speed = 0;
        goal.reset();
    } else if (event.phase == stage::PointerPhase::Drag) {
        going.Kill();  // a tap lets it arrive
        const Vector2 moved = GetObject().ToLocal(event.position) - GetObject().ToLocal(event.position - event.moved);
        const double way = isSideways ? -moved.x : moved.y;
        const double followed = way * Beyond() > 0 ? way * Give : way;
        dragged += followed;
        MoveTo(place + followed);
    } else if (event.phase == stage::PointerPhase::Up) {
        isHeld = false;
    }
}

// The wheel belongs to the nearest one that a finger at the pointer could move, so to none behind a window.
bool Scroll::HasWheel() const {
    if (!stage::Pointer::AreTargetsOn()) return false;
    const stage::PointerTarget* top = stage::PointerTargets::TopAt(stage::Pointer::Position());
    for (const Object* object = top ? &top->GetObject() : nullptr; object; object = object->Parent())
        if (const auto* scroll = object->Find<Scroll>(); scroll && scroll->TakesDrags()) return scroll == this;
    return false;
}

void Scroll::TurnWheel(double lines) {
    const double from = goal.value_or(place);
    Stop();
    goal = std::clamp(from - lines * WheelStep, 0.0, Length());
}

void Scroll::FollowWheel(double seconds) {
    if (!goal) return;
    const double left = (*goal - place) * std::exp(-seconds * WheelPace);
    MoveTo(*goal - (std::abs(left) < 0.5 ? 0 : left));
    if (goal == place) goal.reset();
}

void Scroll::Update() {
    const double seconds = std::min(platform::Clock::RealDelta(), LongestStep);
    if (seconds <= 0) return;
    if (const double lines = stage::Pointer::Wheel(); lines != 0 && HasWheel()) TurnWheel(lines);
    FollowWheel(seconds);
    if (isHeld || dragged != 0) {
        const double taken = platform::Clock::RealDelta();  // a finger goes on through a slow frame
        speed += (std::exchange(dragged, 0) / taken - speed) * (1 - std::exp(-taken * Memory));
    }
    if (isHeld) return;
    const double beyond = Beyond();
    speed *= std::exp(-seconds * (beyond == 0 ? Friction : Pull));
    if (std::abs(speed) < Standing) speed = 0;
    if (std::abs(beyond) < 0.5 && speed == 0)
        MoveTo(place - beyond);
    else
        MoveTo(place + speed * seconds - beyond * (1 - std::exp(-seconds * Pull)));
    SetTakesPresses(std::abs(speed) > Fast);  // a finger that stops it presses nothing
}

}  // namespace views
