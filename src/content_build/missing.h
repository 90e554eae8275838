#pragma once

#include <filesystem>

namespace content_build {

// Names every picture and sound that the data below a folder asks for and that was not made.
void ReportMissing(const std::filesystem::path& content, const std::filesystem::path& built);

}  // namespace content_build
