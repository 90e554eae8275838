#pragma once

#include <vector>

#include "game/content/room_content.h"
#include "platform/files.h"

namespace game {

// The rooms of a folder, by their index, that of the event last. A file that can't be played with is left out, and the
// log says why.
std::vector<RoomSO> ReadRooms(const platform::Files::Path& folder);

// Those of the game that can be played with, for who looks something up in them while the content is checked: what is
// wrong with the others is said where they are read.
std::vector<RoomSO> PlayableRooms();

// Throws when it can't be played with.
RoomSO ReadRoom(const platform::Files::Path& file);

}  // namespace game
