/*
 * Lays a coloured sprite over what stands behind an overlay and listens for clicks on it. The
 * sprite starts with zero alpha, so nothing darkens until a fade is asked for. A click goes first
 * to what lies below, where that was chosen, and is then raised as Clicked, unless the shade was
 * destroyed on the way.
 */
#include "ui/popups/background_shade.h"

#include "platform/asked_names.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "views/rect.h"

namespace ui {
namespace {

using stage::PointerTarget;

// The one that listens, on this object or the nearest above it.
PointerTarget* ListenerFrom(const Object& object) {
    // The climb starts at the object itself and passes over targets without handlers, so a tap on
    // a bare label reaches the button that holds it.
    for (const Object* at = &object; at; at = at->Parent())
        if (auto* target = at->Find<PointerTarget>())
            if (target->Happened.HasHandlers() || target->Clicked.HasHandlers()) return target;
    return nullptr;
}

}  // namespace

BackgroundShade::BackgroundShade(Object& container, double itsAlpha, Color color, Taps taps)
    : shade(Object::Make("BackgroundShade", &container)),
      image(shade->Add<stage::SpriteView>("white"_picture)),
      alpha(itsAlpha) {
    image.SetColor({color.r, color.g, color.b, 0});
    auto& rect = shade->Add<views::Rect>();
    rect.fillWidth = rect.fillHeight = 0;
    onTap = shade->Add<PointerTarget>().Happened.Subscribe([this, taps](const stage::PointerEvent& event) {
        if (event.phase != stage::PointerPhase::Click) return;
        // This local reference is asked after PassOn because the member may be gone by then, along
        // with the whole BackgroundShade.
        const platform::Ref<Object> itself = shade;
        if (taps == Taps::GoThrough) PassOn(event);
        if (!itself->IsDestroyed()) Clicked.Raise();  // else what lies below has closed the overlay, and this with it
    });
}

BackgroundShade::~BackgroundShade() {
    if (shade) shade->Destroy();
}

void BackgroundShade::FadeTo(double newAlpha, double time) {
    if (!shade) return;
    // Two tweens at once would both write the alpha.
    fading.Kill();
    fading = platform::Fade(image, newAlpha).Over(time).With(platform::Ease::Linear).Play();
}

void BackgroundShade::PassOn(const stage::PointerEvent& tap) const {
    for (const PointerTarget* hit : stage::PointerTargets::AllAt(tap.position)) {
        // The shade is under the finger too and has a handler, so without this it would pass the
        // tap to itself over and over.
        if (&hit->GetObject() == shade.Get()) continue;
        if (const platform::Ref<PointerTarget> listener = ListenerFrom(hit->GetObject())) {
            listener->Happened.Raise(tap);
            // The first event may destroy the listener, so the reference is checked again.
            if (listener) listener->Clicked.Raise();
            return;
        }
    }
}

}  // namespace ui
