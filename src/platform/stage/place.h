#pragma once

#include "platform/affine.h"
#include "platform/color.h"
#include "platform/object.h"

namespace stage {

// What drawing uses of platform, under short names.
using platform::Affine;
using platform::Color;
using platform::Object;
using platform::Vector2;

}  // namespace stage
