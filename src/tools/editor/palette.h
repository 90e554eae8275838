#pragma once

#include <string>
#include <vector>

#include "tools/board/tool.h"

namespace tools {

// A tool on the palette. Its object there is called `name`, as "Wall" or "Marble4"; people read the caption.
struct PaletteEntry {
    std::string name;
    std::string caption;
    Tool tool;
};

const std::vector<PaletteEntry>& AllTools();
std::string HelpFor(const Tool& tool);    // what a hand does with it
std::string RefusalOf(const Tool& tool);  // by the square under the pointer

}  // namespace tools
