#pragma once

#include "platform/affine.h"
#include "platform/color.h"
#include "platform/object.h"

namespace stage {

// The words of the layer below that drawing speaks in.
using platform::Affine;
using platform::Color;
using platform::Object;
using platform::Vector2;

}  // namespace stage
