#pragma once

#include "platform/named_enum.h"

namespace engine {

// The words that praise a great turn.
NAMED_ENUM(AwesomeWordType, breathtaking = 0, excellent = 1, fabulous = 2, marvelous = 3, masterful = 4, astounding = 5,
           colourful = 6, incredible = 7, luxurious = 8, refreshing = 9, sparkling = 10, stunning = 11, superb = 12);

}  // namespace engine
