#pragma once

#include <filesystem>

namespace platform {

// A new folder with a name of its own, which goes with everything in it when this does.
class PassingFolder : public std::filesystem::path {
public:
    explicit PassingFolder(const std::filesystem::path& place = std::filesystem::temp_directory_path());
    PassingFolder(const PassingFolder&) = delete;
    PassingFolder& operator=(const PassingFolder&) = delete;
    ~PassingFolder();
};

}  // namespace platform
