/*
 * Sets up the one shared Device with the system's language and a way to start the program again.
 */
#include "platform/device.h"

#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <string>
#include <system_error>
#include <vector>

#include "platform/files.h"

namespace platform {
namespace {

void RunAgain() {
    std::string arguments = Files::Read("/proc/self/cmdline").value_or("");
    std::vector<char*> starts;
    // A zero byte ends each argument: "game\0-x\0" gives the starts 0 and 5. The pointers lead
    // into arguments, which must stay unchanged until execv.
    for (std::size_t at = 0; at < arguments.size(); at = arguments.find('\0', at) + 1)
        starts.push_back(arguments.data() + at);
    starts.push_back(nullptr);
    execv("/proc/self/exe", starts.data());
    // Reached only when execv fails, since on success it doesn't return.
    throw std::system_error(errno, std::generic_category(), "the program can't be started again");
}

std::string SystemLanguage() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = std::getenv(name); locale && *locale)
            return std::string(locale).substr(0, std::string_view(locale).find_first_of("_.@"));
    return "";
}

}  // namespace

Device& Device::Here() {
    static Device here{.language = SystemLanguage(), .relaunch = RunAgain};
    return here;
}

}  // namespace platform
