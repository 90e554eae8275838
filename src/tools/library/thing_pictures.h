#pragma once

#include <string>

#include "engine/model/board_entities.h"
#include "platform/color.h"
#include "tools/board/tool.h"

namespace tools {

// The game's own picture of each thing that can stand on a board.
std::string PictureOf(const engine::M3Element& piece);
std::string PictureOf(const engine::M3ElementBlocker& blocker);
std::string PictureOf(engine::M3CellBlockerKind cover, int lives);
std::string PictureOf(M3Color color);  // of a marble
std::string PictureOf(const Tool& tool);

platform::Color ColorOfMist(int cloud);  // the same number always has the same one, and its neighbours have others

}  // namespace tools
