#pragma once

#include <nlohmann/json.hpp>

#include "gamelab/lab_game.h"

namespace gamelab {

using Json = nlohmann::ordered_json;

// What the lab answers of the running game.
Json ShowScreen(const LabGame& game);
Json ShowRoom();
Json ShowLevel();  // its board
Json ShowProfile();

// Changes a member of the profile by its way through the document, as in "general.coins".
void ChangeProfileMember(const std::string& way, const std::string& json);

}  // namespace gamelab
