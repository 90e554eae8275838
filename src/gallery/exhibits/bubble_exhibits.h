#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> BubbleExhibits();  // what is said in chats, what one may say, and who lives in the house

}  // namespace gallery
