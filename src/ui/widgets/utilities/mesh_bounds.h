#pragma once

#include "platform/object.h"
#include "platform/stage/sprite.h"

namespace ui {

// A box in the space of `parent` around all pictures of the object and of what is active below it; without any, the one
// that was given.
stage::Box CalcMeshBounds(const platform::Object& object, const platform::Object& parent, stage::Box defaultBounds);

}  // namespace ui
