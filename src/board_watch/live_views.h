#pragma once

#include <nlohmann/json.hpp>

#include "engine/board/board.h"
#include "platform/object.h"

namespace board_watch {

using Json = nlohmann::ordered_json;

// All views that are on the board now, also those that can't be seen, the oldest first. Places are those of the world;
// an angle and a scale count everything up to the board.
Json LiveViews(const engine::Board& board);

bool CanBeSeen(const platform::Object& view);  // anything that it draws itself
int OrderOf(const platform::Object& view);     // in which it is drawn among the things on the board
double Rounded(double value);                  // to four places

}  // namespace board_watch
