#include "views/button.h"

#include "platform/asked_names.h"
#include "views/widget_sounds.h"
#include "platform/tween.h"

namespace views {

void Button::Created() {
    if (sound.empty()) sound = "button-press"_sound;
    onClick = Clicked.Subscribe([this] {
        platform::PunchScale(GetObject(), {0.12, -0.12}, 3).Over(0.25).Play();
        WidgetSounds()(sound);
        Call(GetObject());
    });
}

}  // namespace views
