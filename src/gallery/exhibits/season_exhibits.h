#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> SeasonExhibits();  // its pages and its parcels

}  // namespace gallery
