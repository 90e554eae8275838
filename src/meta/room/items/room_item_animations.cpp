/*
 * Short tweens on a sprite view that start at once and run to their end; no handle is given back
 * to stop them.
 */
#include "meta/room/items/room_item_animations.h"

namespace meta {
namespace {

using platform::Ease;

platform::Sequence Hop(stage::SpriteView& view, double highest) {
    platform::Object& object = view.GetObject();
    platform::Sequence hop;
    hop.Insert(0, platform::ScaleTo(object, highest).Over(0.1).With(Ease::OutQuad));
    hop.Insert(0.116, platform::ScaleTo(object, 0.98).Over(0.066).With(Ease::InSine));
    hop.Insert(0.182, platform::ScaleTo(object, 1).Over(0.066));
    return hop;
}

}  // namespace

void RoomItemAnimations::AnimateScale(stage::SpriteView& view) {
    // The fade ends at 0.1, just as the hop is highest.
    UnFade(view, 0.1);
    Hop(view, 1.08).Play();
}

void RoomItemAnimations::AnimateShake(stage::SpriteView& view) { Hop(view, 1.05).Play(); }

void RoomItemAnimations::ShowBlink(stage::SpriteView& view, double time) {
    platform::Change(0, 1, [&view](double place) { view.SetLight(place); })
        .Over(time)
        .SetTarget(view)
        .OnComplete([&view] { view.SetLight(0); })
        .Play();
}

void RoomItemAnimations::Fade(stage::SpriteView& view, double time) { platform::Fade(view, 0).Over(time).Play(); }

void RoomItemAnimations::UnFade(stage::SpriteView& view, double time) {
    // Also replaces any tint with white.
    view.SetColor({1, 1, 1, 0});
    platform::Fade(view, 1).Over(time).Play();
}

}  // namespace meta
