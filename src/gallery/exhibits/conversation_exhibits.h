#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> ConversationExhibits();  // the menu beside the room, and what it leads to

}  // namespace gallery
