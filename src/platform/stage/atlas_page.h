#pragma once

#include <filesystem>
#include <memory>

#include "platform/stage/picture_reader.h"

namespace stage {

// A page of an atlas as the content build writes it: packed in strips, so that a large one is read in a few
// milliseconds.
class AtlasPage {
public:
    static void Save(const Picture& picture, const std::filesystem::path& file);
    // None with a warning when there is no page in the file.
    static std::unique_ptr<PictureReader> Open(const std::filesystem::path& file);
};

}  // namespace stage
