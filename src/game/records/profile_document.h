#pragma once

#include <string>

#include "game/records/user_progress_model.h"
#include "platform/json_error.h"

namespace game {

// The profile as one JSON document, also with members that are as in a new profile, unless they are JsonNeed::Passing.
std::string WriteProfile(const UserProgressModel& profile);

// What the document lacks is as in a new profile, what the profile does not know is skipped. Throws platform::JsonError
// when something is of a wrong kind.
UserProgressModel ReadProfile(const std::string& document);

// Leaves out what is of a wrong kind as well, and names it. Throws when the document is no JSON object.
UserProgressModel ReadProfile(const std::string& document, platform::JsonFaults& leftOut);

}  // namespace game
