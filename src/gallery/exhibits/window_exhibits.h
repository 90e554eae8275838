#pragma once

#include <functional>
#include <string>
#include <vector>

namespace gallery {

// A window in one of its states. `close` makes room for the next one; it may do nothing where the window closes by
// itself.
struct WindowExhibit {
    std::string name;
    std::function<void()> open;
    std::function<void()> close;
};

void OpenRoom();  // what players see behind the windows; some of these need it

// Every window that there is, also those that a player hopes never to see. They need a player's profile.
const std::vector<WindowExhibit>& WindowExhibits();

}  // namespace gallery
