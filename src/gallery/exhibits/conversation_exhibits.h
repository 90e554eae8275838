#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> ConversationExhibits();  // the menu beside the room, messages and who writes them

}  // namespace gallery
