#pragma once

#include <string>

#include "game/registry/story_cast.h"
#include "meta/windows/players_name.h"

namespace meta {

std::string SpeakerOf(const game::DialogScriptableObject& dialog);  // whom one talks to there
std::string DialogText(const std::string& textKey);                 // what a message of the story says, to this player

}  // namespace meta
