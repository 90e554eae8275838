#pragma once

#include "platform/object.h"

namespace ui {

// The second tap of a hasty finger was meant for what stood there before: for a moment nothing below it takes one.
void ShieldFromSecondTap(platform::Object& appeared);

}  // namespace ui
