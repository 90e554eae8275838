#pragma once

#include "platform/object.h"
#include "platform/stage/sprite.h"

namespace meta {

stage::Box BoxOf(const platform::Object& thing);  // what it takes up, in its own units

// Whether a finger on the middle of a thing would press it, or what it is a part of. Something else may lie over it, or
// it may not take any touch now.
bool IsInReach(const platform::Object& thing, const platform::Object* lookedThrough = nullptr);

}  // namespace meta
