#pragma once

#include "game/records/user_progress_model.h"
#include "platform/stage/sprite.h"

namespace meta {

// The picture that was taken of a finished room. A picture of the garden stands in for one that isn't on this device.
const stage::Sprite* PictureOf(const game::UserInstagramPostModel& post);

}  // namespace meta
