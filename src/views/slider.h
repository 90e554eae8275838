#pragma once

#include "platform/event.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "views/caller.h"
#include "views/rect.h"
#include "views/view.h"

namespace views {

// A number that a finger sets along the length of its rectangle. The part "Knob" stands at it, "Fill" is filled up to
// there.
class Slider : public View, public Caller {
public:
    Slider() { with = 0.0; }

    double least = 0;
    double most = 1;
    bool isWhole = false;

    double Value() const;
    void SetValue(double value);  // tells nobody

    platform::Event<double> Moved;  // by the player; the operation is called with it
    platform::Event<double> LetGo;

protected:
    void Made() override;

private:
    void Hear(const stage::PointerEvent& event);
    void MoveTo(Vector2 screen);
    void Show();
    double Share() const;  // of the way from the least to the most

    Part<Rect> bar{*this};
    Part<Rect> knob{*this, "Knob", Missing::IsAllowed};
    Part<stage::SpriteView> fill{*this, "Fill", Missing::IsAllowed};
    double value = 0;
    Vector2 grip;  // from the knob to the finger that holds it
    bool isDragged = false;
    platform::Subscription onTouch;
};

}  // namespace views
