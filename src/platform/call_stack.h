#pragma once

#include <string>

namespace platform {

// The calls that lead here, the nearest first, in one line. addr2line tells what stands at their addresses.
std::string CallStack();

}  // namespace platform
