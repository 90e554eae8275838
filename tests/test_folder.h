#pragma once

#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

// A new folder for one test, which goes with it. Tests run side by side, so none shares its folder.
class TestFolder : public std::filesystem::path {
public:
    explicit TestFolder(const std::filesystem::path& place = std::filesystem::temp_directory_path()) {
        std::string name = place / "test.XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for a test in " + place.string());
        assign(name);
    }
    TestFolder(const TestFolder&) = delete;
    ~TestFolder() { std::filesystem::remove_all(*this); }
};
