#pragma once

#include <cstdint>

// When the season ends, in seconds since 1970. Whoever wants another season sets both.
namespace game {

// 7 November 2021: from then on the season is closed to players who are still in the first room.
inline constexpr std::int64_t LastDayInFirstRoom = 1636243200;
// 1 December 2021: its countdowns are over, and its packs are no longer sold.
inline constexpr std::int64_t EndOfSeason = 1638316800;

}  // namespace game
