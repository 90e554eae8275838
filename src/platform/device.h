#pragma once

#include <functional>
#include <string>

namespace platform {

// What the game asks about the device that it runs on. Stand-ins for services and gamelab may change it.
struct Device {
    static Device& Here();

    bool isOnline = true;
    std::string language;            // of the system, as in "en"; may be empty
    int androidVersion = 34;         // its API level: 34 is Android 14
    std::function<void()> relaunch;  // starts the program anew, with the same arguments
};

}  // namespace platform
