#pragma once

#include <cstdint>

namespace framework {

std::uint64_t ReceivedBytes(int socket);  // since it was opened; 0 when the system doesn't tell

}  // namespace framework
