#pragma once

#include "platform/stage/sprite_view.h"

namespace board_view {

// How a cake and a pool say that they have lost something: they shrink and pale, and slowly come back.
void PlayPulse(platform::Object& shrinking, stage::SpriteView& paling);

}  // namespace board_view
