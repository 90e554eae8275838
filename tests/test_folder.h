#pragma once

#include <gtest/gtest.h>
#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

// A new folder for one test, which goes with it.
class TestFolder : public std::filesystem::path {
public:
    explicit TestFolder(const std::filesystem::path& place = testing::TempDir()) {
        std::string name = place / "test.XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for a test in " + place.string());
        assign(name);
    }
    TestFolder(const TestFolder&) = delete;
    ~TestFolder() { std::filesystem::remove_all(*this); }
};
