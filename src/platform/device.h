#pragma once

#include <functional>
#include <string>

namespace platform {

// What the game asks about the device that it runs on. On a desktop these are settings.
struct Device {
    static Device& Here();

    bool isOnline = true;
    std::string language;            // of the system, as in "en"; empty when it has none
    int androidVersion = 34;         // the number of the system's interface, as packages name it
    std::function<void()> relaunch;  // starts the program anew, with the same arguments
};

}  // namespace platform
