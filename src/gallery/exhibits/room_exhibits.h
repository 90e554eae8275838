#pragma once

#include <string>
#include <vector>

namespace gallery {

// A room of the house that is finished, without the buttons around it and with its tune. A look is a number for all
// slots, from 1, or for one of them, as in "z3=2"; 0 is what stands there before any choice. What isn't named has its
// first look.
void OpenFinishedRoom(int index, const std::vector<std::string>& looks);

}  // namespace gallery
