#pragma once

#include <string>

namespace gallery {

// Shows every view of the board with its looks and movements, in as many pages as it takes; a click turns the page.
void HangBoard(int page, const std::string& look);

}  // namespace gallery
