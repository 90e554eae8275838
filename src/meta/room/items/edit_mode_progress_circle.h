#pragma once

#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Fills while an object of the room is held.
class EditModeProgressCircle : public views::View {
public:
    void Show(double time);  // and goes when it is full
    void KillSequence() { filling.Kill(); }

private:
    views::Part<stage::SpriteView> fillImage{*this, "Fill"};
    platform::Sequence filling;
};

}  // namespace meta
