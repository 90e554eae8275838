#pragma once

#include <string>

namespace stage {

// What a frame would show now: a line for each thing, from the back to the front. It has the pixel of the thing's first
// corner, its width and height, the area that its corners go round, which tells what is turned or cut, its colour (red,
// green, blue, alpha) and its picture, text or class. Needs an open screen.
std::string FrameInWords();

}  // namespace stage
