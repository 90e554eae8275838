#pragma once

#include <string>
#include <string_view>

#include "platform/event.h"

namespace stage {

// The keyboard. Keys go by their names, as "A", "1", "Space", "Return", "Escape" or "Left Ctrl".
class Keys {
public:
    static bool WentDown(std::string_view key);  // in this frame, repeats left out
    static bool IsDown(std::string_view key);    // also when it was let go in this frame, as after a quick Ctrl+C
    static bool WentUp(std::string_view key);
    static bool IsKey(std::string_view name);

    // For text fields and the like, in the order in which keys and letters come; a key that is held comes again and
    // again.
    static platform::Event<const std::string&>& Struck();  // a key
    static platform::Event<const std::string&>& Typed();   // letters

    static void FeedDown(std::string_view key);
    static void FeedUp(std::string_view key);
    static void FeedText(std::string_view letters);

    static void NextFrame();      // called in each frame's input
    static void ForgetPresses();  // called after each step, so that only the first of a frame sees them
    static void Reset();
};

}  // namespace stage
