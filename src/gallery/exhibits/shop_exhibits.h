#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> ShopExhibits();  // Presto's shop, and most offers

}  // namespace gallery
