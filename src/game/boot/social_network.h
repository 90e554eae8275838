#pragma once

#include "platform/routine.h"

namespace game {

// Tells the social network that the game is played. One that hasn't started yet is started first.
platform::Routine TellSocialNetwork();

}  // namespace game
