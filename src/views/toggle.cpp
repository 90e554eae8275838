#include "views/toggle.h"

#include "platform/asked_names.h"
#include "platform/stage/pointer_target.h"
#include "views/widget_sounds.h"

namespace views {

void Toggle::Made() {
    onClick = GetObject().Add<stage::PointerTarget>().Clicked.Subscribe([this] {
        SetOn(!isOn);
        WidgetSounds()("button-press"_sound);
        with = isOn;
        Switched.Raise(isOn);
        Call(GetObject());
    });
    SetOn(isOn);
}

void Toggle::SetOn(bool nowOn) {
    isOn = nowOn;
    if (on) on->SetActive(isOn);
    if (off) off->SetActive(!isOn);
}

}  // namespace views
