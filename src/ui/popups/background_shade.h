#pragma once

#include <optional>

#include "platform/event.h"
#include "platform/object.h"
#include "platform/stage/sprite_view.h"

namespace stage {
struct PointerEvent;
}

namespace ui {

using platform::Color;
using platform::Object;

// Darkens what lies behind an overlay, catches fingers there and tells when one has tapped.
class BackgroundShade {
public:
    enum class Taps { Stay, GoThrough };  // also to what lies below

    explicit BackgroundShade(Object& container, double alpha = 0.8, Color color = {0, 0, 0, 1}, Taps taps = Taps::Stay);
    BackgroundShade(const BackgroundShade&) = delete;
    BackgroundShade& operator=(const BackgroundShade&) = delete;
    ~BackgroundShade();

    Object& Shade() const { return *shade; }  // its owner gives it its place among its siblings
    void FadeIn(double time) { FadeTo(alpha, time); }
    void FadeOut(double time) { FadeTo(0, time); }

    platform::Event<> Clicked;

private:
    void FadeTo(double newAlpha, double time);
    void PassOn(const stage::PointerEvent& tap) const;

    platform::Ref<Object> shade;
    stage::SpriteView& image;
    double alpha;
    platform::Tween fading;
    platform::Subscription onTap;
};

}  // namespace ui
