#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace services {

// A file that can be downloaded. Its key is its name without the ending, its pack the folder that it lies in.
struct ContentFile {
    std::string key;
    std::string file;  // its path within the host's folder
    std::string pack;  // empty: it comes alone
    std::int64_t size = 0;
    std::string digest;
};

// What a content host has, in the file "catalog_vq.json" of its folder.
struct ContentCatalogue {
    static constexpr const char* FileName = "catalog_vq.json";

    static ContentCatalogue Of(const std::filesystem::path& folder);  // throws when two files have one key
    static ContentCatalogue Read(const std::filesystem::path& file);  // throws when it isn't there or isn't right
    void Write(const std::filesystem::path& file) const;

    const ContentFile* Find(const std::string& key) const;  // null when there is none

    std::vector<ContentFile> files;
};

}  // namespace services
