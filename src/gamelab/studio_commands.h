#pragma once

#include <nlohmann/json.hpp>
#include <string>

#include "gamelab/lab_game.h"

namespace gamelab {

using Json = nlohmann::ordered_json;

// Calls an operation of the studio's framework and plays until it is done: its answer, and the signals that were fired
// meanwhile.
Json CallStudio(LabGame& game, const std::string& operation, const Json& arguments);

Json ShowStudioSettings(LabGame& game);

}  // namespace gamelab
