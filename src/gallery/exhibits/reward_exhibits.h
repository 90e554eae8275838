#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

// What is given away: for a video, and every day.
std::vector<WindowExhibit> RewardExhibits();

}  // namespace gallery
