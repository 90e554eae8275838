#pragma once

#include <cstdint>

// When the season ends, in seconds since 1970. Whoever wants to have another one sets both.
namespace game {

inline constexpr std::int64_t LastDayInFirstRoom = 1636243200;  // 7 November 2021: until then also from the first room
inline constexpr std::int64_t EndOfSeason = 1638316800;  // 1 December 2021: what is sold there, and its countdown

}  // namespace game
