/*
 * Declares a layered lantern view whose lamp sprite is chosen by colour, with separate parts for
 * the glass, the light and two bursts of sparks.
 */
#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/stage/particles.h"

namespace board_view {

// A lantern that can light up in a colour.
class M3JarView : public LayeredView<M3BaseJarView> {
public:
    // A colour without an entry leaves the lamp as it is.
    platform::OrderedMap<M3Color, platform::PictureName> coloredLampSprites;  // from the template; None: the unlit one

    Sounds SoundsOfIt() const override { return {.touch = "Marbles tap"_sound, .damage = "ice_destroy"_sound}; }
    void PreshowConfig() override;
    void SetLampSprite(M3Color color) override;
    void SetLampSpriteWithDelay(double delay, M3Color color) override;

private:
    void AnimateLamp(Color tint);

    views::Part<SpriteView> lampRend{*this, "Lamp"};
    views::Part<Object> lampTransformToScale{*this, "Glass"};
    views::Part<Object> lampLightTransform{*this, "Light"};
    views::Part<stage::Particles> effect1{*this, "Sparks 1"};
    views::Part<stage::Particles> effect2{*this, "Sparks 2"};
    // Drives the glass and the light together, so one kill stops both before a new pulse.
    platform::Sequence lampSeq;
};

}  // namespace board_view
