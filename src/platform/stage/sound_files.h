#pragma once

#include <filesystem>
#include <memory>
#include <string_view>

#include "platform/stage/mixer.h"

namespace stage {

// Finds sounds by name and reads each once. Whoever plays a tune holds it, and it goes with the last of them.
class SoundFiles {
public:
    static void Load(const std::filesystem::path& folder);
    static bool Has(std::string_view name);
    static std::shared_ptr<const Samples> Get(std::string_view name);  // empty when missing, with one warning a name
    static std::shared_ptr<const Samples> GetNextTake(std::string_view name);  // of "bell", "bell 2", "bell 3" ...
};

}  // namespace stage
