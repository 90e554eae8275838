#pragma once

#include <string_view>

namespace stage {

// The keyboard. Keys go by their names, as "A", "1", "Space", "Return", "Escape" or "Left Ctrl".
class Keys {
public:
    static bool WentDown(std::string_view key);  // in this frame, repeats left out
    static bool IsDown(std::string_view key);
    static bool WentUp(std::string_view key);

    static void FeedDown(std::string_view key);
    static void FeedUp(std::string_view key);

    static void NextFrame();      // called in each frame's input
    static void ForgetPresses();  // called after the first step
    static void Reset();
};

}  // namespace stage
