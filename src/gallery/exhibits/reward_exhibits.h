#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

// The video that rewards are given for, and the daily reward.
std::vector<WindowExhibit> RewardExhibits();

}  // namespace gallery
