#pragma once

#include "platform/stage/sprite_view.h"

// How the objects of a room come, go and draw the eye. Each plays at once.
namespace meta::RoomItemAnimations {

void AnimateScale(stage::SpriteView& view);                  // appears with a hop
void AnimateShake(stage::SpriteView& view);                  // hops
void ShowBlink(stage::SpriteView& view, double time = 0.7);  // a light runs over it
void Fade(stage::SpriteView& view, double time);
void UnFade(stage::SpriteView& view, double time);  // from nothing

}  // namespace meta::RoomItemAnimations
