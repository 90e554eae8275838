#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>
#include <vector>

#include "content_build/drawing.h"

namespace content_build {

// Packs drawings into pages, writes them in both sizes, and answers what the index says about them.
nlohmann::json MakeAtlas(const std::string& name, const std::vector<Drawing>& drawings,
                         const std::filesystem::path& folder);

}  // namespace content_build
