#pragma once

#include <filesystem>

namespace meta {

// A data folder for games that are forgotten. The one before is there again at the end.
struct PassingDataFolder {
    PassingDataFolder();
    ~PassingDataFolder();
    PassingDataFolder(const PassingDataFolder&) = delete;

    const std::filesystem::path before, own;
};

}  // namespace meta
