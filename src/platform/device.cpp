#include "platform/device.h"

#include <unistd.h>

#include <cerrno>
#include <string>
#include <system_error>
#include <vector>

#include "platform/files.h"

namespace platform {
namespace {

void RunAgain() {
    std::string arguments = Files::Read("/proc/self/cmdline").value_or("");
    std::vector<char*> starts;
    for (std::size_t at = 0; at < arguments.size(); at = arguments.find('\0', at) + 1)
        starts.push_back(arguments.data() + at);
    starts.push_back(nullptr);
    execv("/proc/self/exe", starts.data());
    throw std::system_error(errno, std::generic_category(), "the program can't be started again");
}

}  // namespace

Device& Device::Here() {
    static Device here{.relaunch = RunAgain};
    return here;
}

}  // namespace platform
