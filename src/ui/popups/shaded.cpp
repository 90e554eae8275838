/*
 * Builds the optional shade behind an overlay, passes fades on to it and plays the overlay's clips
 * by state name. MakeShade has to come before the fades, which do nothing while no shade exists,
 * as when BackgroundEnabled is false or the overlay has no parent.
 */
#include "ui/popups/shaded.h"

#include <utility>

#include "platform/stage/group.h"

namespace ui {

void Shaded::MakeShade(Object& overlay, std::function<void()> onTap) {
    if (!BackgroundEnabled || !overlay.Parent()) return;
    const auto taps = BgPassThrough ? BackgroundShade::Taps::GoThrough : BackgroundShade::Taps::Stay;
    shade = std::make_unique<BackgroundShade>(*overlay.Parent(), BackgroundAlpha, bgColor, taps);
    // The shade is made under the overlay's parent, not under the overlay, so its order among the
    // siblings decides what it covers.
    shade->Shade().SetPlaceAmongSiblings(overlay.PlaceAmongSiblings());
    onShadeTap = shade->Clicked.Subscribe(std::move(onTap));
}

void Shaded::FadeShadeIn(double time) const {
    if (shade && BackgroundVisible) shade->FadeIn(time);
}

void Shaded::FadeShadeOut(double time) const {
    if (shade && BackgroundVisible) shade->FadeOut(time);
}

void Shaded::StopTakingPresses(Object& overlay) {
    auto* group = overlay.Find<stage::Group>();
    (group ? *group : overlay.Add<stage::Group>()).SetTakesTouch(false);
}

double Shaded::Length(std::string_view state) const {
    if (Animator)
        for (const stage::Clip* clip : Animator->Clips())
            if (clip->name == state) return clip->length;
    return 0;
}

bool Shaded::Restart(std::string_view state) const {
    return Animator && Animator->HasState(state) && Animator->Play(state);
}

}  // namespace ui
