#pragma once

#include "platform/passing_folder.h"

namespace meta {

// A data folder for games that are forgotten. The one before is there again at the end.
struct PassingDataFolder {
    PassingDataFolder();
    ~PassingDataFolder();

    const std::filesystem::path before;
    const platform::PassingFolder own;
};

}  // namespace meta
