#pragma once

#include <string>

#include "game/registry/story_cast.h"

namespace meta {

std::string PlayersName();                      // as it was typed; the hedgehog's own when it has none
std::string WithPlayersName(std::string text);  // in place of "%username%"
std::string SpeakerOf(const game::DialogScriptableObject& dialog);  // whom one talks to there
std::string DialogText(const std::string& textKey);                 // what a message of the story says, to this player

}  // namespace meta
