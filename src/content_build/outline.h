#pragma once

#include <vector>

#include "platform/stage/picture.h"

namespace content_build {

// Closed paths around what can be seen well, as x, y, x, y ... in pixels. Specks are left out, and holes are filled.
std::vector<std::vector<double>> TraceOutline(const stage::Picture& picture);

}  // namespace content_build
