#include "views/toggle.h"

#include "platform/asked_names.h"
#include "views/springy_target.h"
#include "views/widget_sounds.h"

namespace views {

void Toggle::Made() {
    onClick = GetObject().Add<SpringyTarget>().Clicked.Subscribe([this] {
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
