#pragma once

#include <string>

#include "game/databases/dialogs_service.h"
#include "game/registry/story_cast.h"
#include "meta/windows/players_name.h"

namespace meta {

std::string SpeakerOf(const game::DialogScriptableObject& dialog);  // whom one talks to there
bool IsPicture(const game::DBMessage& message);                     // which has no text
std::string DialogText(const std::string& textKey);                 // what a message of the story says, to this player

}  // namespace meta
