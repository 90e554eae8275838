#include "platform/call_stack.h"

#include <execinfo.h>

#include <array>
#include <cstdlib>
#include <memory>
#include <string_view>

namespace platform {

std::string CallStack() {
    std::array<void*, 64> calls{};
    const int count = backtrace(calls.data(), static_cast<int>(calls.size()));
    const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(calls.data(), count), std::free);
    std::string stack;
    for (int i = 0; names && i < count; ++i) {
        // Of "folder/game(+0x5a1) [0x55e0c2]" the folder is the player's own, and the end is another in each run.
        const std::string_view call = names.get()[i];
        const std::string_view place = call.substr(0, call.rfind(" ["));
        stack.append(place.substr(place.rfind('/') + 1)) += ' ';
    }
    return stack;
}

}  // namespace platform
