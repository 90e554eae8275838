#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> EventExhibits();  // what goes on for a while around the levels

}  // namespace gallery
