#pragma once

#include <vector>

#include "game/content/room_content.h"

namespace meta {

// What the first choice for a slot costs, whichever look it is: as much as the dearest one.
int FirstPriceOf(const game::RoomObjectSO& slot);

// After how many levels each room of the house is done by somebody who spends all coins on them, in the order of the
// rooms. Each level pays `onTop` coins more than the reward for winning it.
std::vector<int> LevelsThatPayFor(const std::vector<game::RoomSO>& rooms, int onTop = 0);

}  // namespace meta
