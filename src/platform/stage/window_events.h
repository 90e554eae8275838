#pragma once

namespace stage {

// Hands on what the window system reports of mouse, fingers, keys and window.
class WindowEvents {
public:
    static void Take();
};

}  // namespace stage
