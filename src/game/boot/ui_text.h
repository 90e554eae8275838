#pragma once

#include <string>

namespace game {

// A text of the screens in the player's language; the key itself when there is none.
std::string UiText(const std::string& key);

}  // namespace game
