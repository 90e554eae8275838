#pragma once

#include <filesystem>
#include <memory>
#include <string_view>

#include "platform/stage/mixer.h"

namespace stage {

// Finds sounds by name and keeps what it has read. A long one is only held by whoever plays it, and goes with the last
// of them.
class SoundFiles {
public:
    static void Load(const std::filesystem::path& folder);
    static bool Has(std::string_view name);
    static std::shared_ptr<const Samples> Get(std::string_view name);  // size 0 when missing, with one warning a name
    static std::shared_ptr<const Samples> GetNextTake(std::string_view name);  // of "bell", "bell 2", "bell 3" ...
};

}  // namespace stage
