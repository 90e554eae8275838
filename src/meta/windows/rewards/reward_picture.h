#pragma once

#include "game/settings/vocabulary.h"

namespace meta {

const char* RewardPicture(game::RewardType type);  // none for what is never shown

}  // namespace meta
