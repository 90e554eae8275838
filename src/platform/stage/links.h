#pragma once

#include <string>

#include "platform/event.h"

namespace stage {

// Opens pages and letters in the player's own programs.
class Links {
public:
    // Only https, http, mailto and pages of the store; anything else is refused with a warning. Without a window it is only said.
    static bool Open(const std::string& address);
    static platform::Event<const std::string&>& Opened();
};

}  // namespace stage
