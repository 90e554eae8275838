#pragma once

#include <cstdint>

namespace game {

// Whole seconds since 1970, which no cheat shifts. GameSettings::Timestamp is the clock that the rest of the game uses.
std::int64_t PlainTimestamp();

}  // namespace game
