#pragma once

#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// The picture of an option, which turns grey while that is off.
class SettingsButton : public views::View {
public:
    platform::Color grayColor{0.66, 0.62, 0.62};

    void SetState(bool isActive) {
        constexpr double Time = 0.5;
        fading.Kill();
        fading = platform::ColorTo(*iconImg, isActive ? platform::Color{} : grayColor).Over(Time).Play();
    }

private:
    views::Part<stage::SpriteView> iconImg{*this};
    platform::Tween fading;
};

}  // namespace meta
