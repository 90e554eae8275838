#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> FeedExhibits();  // the pictures of finished rooms, and the player's own page

}  // namespace gallery
