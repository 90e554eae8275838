#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace content_build {

// Throws when somebody has put a file of another kind there, as a photo among the drawings. Files .md may lie there.
void ExpectOnly(const std::filesystem::path& folder, std::string_view extension, std::string_view expected);

std::vector<std::filesystem::path> FilesBelow(const std::filesystem::path& folder,
                                              std::string_view extension);  // sorted
std::string ReadText(const std::filesystem::path& file);
std::string Fingerprint(const std::filesystem::path& file);  // changes with what is in it
std::string FingerprintOf(std::string_view text);
void WriteText(const std::filesystem::path& file, std::string_view text);  // replaces it

}  // namespace content_build
