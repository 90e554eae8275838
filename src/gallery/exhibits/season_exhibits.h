#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> SeasonExhibits();  // the pages of the season's event, and its parcels

}  // namespace gallery
