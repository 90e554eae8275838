#pragma once

namespace stage {

// Hands on what the window system reports: to the pointer, the keys and the screen.
class WindowEvents {
public:
    static void Take();
};

}  // namespace stage
