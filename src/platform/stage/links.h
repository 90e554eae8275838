#pragma once

#include <string>
#include <string_view>

#include "platform/event.h"

namespace stage {

// Opens pages and letters in the player's own programs.
class Links {
public:
    // Only https, http, mailto and pages of the store; anything else is refused with a warning. Without a window
    // nothing opens, but Opened is raised all the same.
    static bool Open(const std::string& address);
    static std::string AsText(std::string_view words);  // as they are written into an address
    static platform::Event<const std::string&>& Opened();
};

}  // namespace stage
