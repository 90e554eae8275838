#include "views/button.h"

#include "platform/asked_names.h"
#include "views/widget_sounds.h"

namespace views {

void Button::Created() {
    if (sound.empty()) sound = "button-press"_sound;
    squash.Begin(GetObject());
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
}

void Button::Hear(const stage::PointerEvent& event) {
    if (event.phase == stage::PointerPhase::Down) squash.Press();
    if (event.phase == stage::PointerPhase::Up) squash.Release();
    if (event.phase != stage::PointerPhase::Click) return;
    squash.Click();
    WidgetSounds()(sound);
    Call(GetObject());
}

}  // namespace views
