#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> EventExhibits();  // events around the levels, and a level's reward

}  // namespace gallery
