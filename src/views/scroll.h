#pragma once

#include <optional>

#include "platform/event.h"
#include "platform/stage/pointer_target.h"
#include "platform/tween.h"
#include "views/rect.h"

namespace views {

// A window on something larger, its first child, which a finger or the wheel moves. That glides on when it is let go,
// and comes back softly from beyond its ends.
class Scroll : public stage::PointerTarget {
public:
    bool isSideways = false;

    double Place() const { return place; }        // how far it has gone from its start, which is its top or its left
    virtual double Length();                      // how far it can go
    void GoTo(double place, double seconds = 0);  // between its ends
    platform::Event<> Moved;

protected:
    void Created() override;
    void Update() override;
    virtual void Hear(const stage::PointerEvent& event);
    virtual void TurnWheel(double lines);
    double Speed() const { return speed; }  // in a second
    void SetSpeed(double newSpeed) { speed = newSpeed; }
    Rect* window = nullptr;  // its own
    Rect* content = nullptr;

private:
    bool HasWheel() const;
    void FollowWheel(double seconds);
    void Stop();
    void MoveTo(double newPlace);
    double Beyond();  // its ends; below 0 before the start

    double place = 0;
    double speed = 0;
    double dragged = 0;  // in this frame
    bool isHeld = false;
    platform::Tween going;
    std::optional<double> goal;  // to which the wheel has turned it
    platform::Subscription onTouch;
};

}  // namespace views
