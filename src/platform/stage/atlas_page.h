#pragma once

#include <filesystem>

#include "platform/stage/picture.h"

namespace stage {

// A page of an atlas as the content build writes it: packed so that a large one is read in a few milliseconds.
class AtlasPage {
public:
    static void Save(const Picture& picture, const std::filesystem::path& file);
    static Picture Load(const std::filesystem::path& file);  // empty with a warning when it is missing or broken
};

}  // namespace stage
