/*
 * Answers a click with a sound and then with the operation that the layout names.
 */
#include "views/button.h"

#include "platform/asked_names.h"
#include "views/widget_sounds.h"

namespace views {

void Button::Created() {
    SpringyTarget::Created();
    // Fills in the usual sound only where none was set before.
    if (sound.empty()) sound = "button-press"_sound;
    onClick = Clicked.Subscribe([this] {
        WidgetSounds()(sound);
        Call(GetObject());
    });
}

const Caller* FindButton(const platform::Object& object) {
    // The target found is asked whether it is a Caller as well. One that isn't gives null, and so
    // does an object without a target.
    return dynamic_cast<const Caller*>(object.Find<stage::PointerTarget>());
}

}  // namespace views
