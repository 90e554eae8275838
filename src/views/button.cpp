#include "views/button.h"

#include "platform/stage/sounds.h"
#include "platform/tween.h"

namespace views {

void Button::Created() {
    onClick = Clicked.Subscribe([this] {
        platform::PunchScale(GetObject(), {0.12, -0.12}, 3).Over(0.25).Play();
        if (!sound.empty()) stage::Sounds::Play(sound);
        if (!calls.empty()) Operation::Call(GetObject(), calls, with);
    });
}

}  // namespace views
