#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/wall_clock.h"

namespace gamelab {

// The world in which the game is played.
struct LabOptions {
    std::filesystem::path data{};      // empty: a fresh folder that goes at the end
    std::filesystem::path content{};   // laid over what the game comes with
    std::filesystem::path host{};      // laid over what can be downloaded
    std::filesystem::path accounts{};  // of the account service; empty: in the data folder
    platform::WallClock::Instant clock =
        std::chrono::sys_days(std::chrono::year(2021) / 3 / 7) + std::chrono::hours(12);
    std::chrono::minutes zone{0};  // how far local time is ahead of UTC
    std::string language = "en";
    std::string version{};  // empty: that of the build
    std::uint64_t seed = 1;
    int width = 1920;
    int height = 1080;
    double framesPerSecond = 60;
    bool isOnline = true;
    bool isEditor = false;                                        // the level editor in place of the game
    std::vector<std::pair<std::string, std::string>> settings{};  // members by name, as JSON
};

// They read texts as "2021-03-07T12:00:00Z" and "+03:00", and throw a std::runtime_error for any other.
platform::WallClock::Instant ReadClock(const std::string& text);
std::chrono::minutes ReadZone(const std::string& text);

}  // namespace gamelab
