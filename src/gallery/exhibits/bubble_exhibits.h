#pragma once

#include <vector>

#include "gallery/exhibits/window_exhibits.h"

namespace gallery {

std::vector<WindowExhibit> BubbleExhibits();  // chats and talks, answers in them, and faces in all their moods

}  // namespace gallery
