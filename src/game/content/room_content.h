#pragma once

#include <vector>

#include "game/settings/vocabulary.h"

namespace game {

// One object of a room that the player decorates.
struct RoomObjectSO {
    RoomObjectType type = RoomObjectType::None;
    RoomObjectType subType = RoomObjectType::None;  // the slot that this one is a part of
    bool ignoreSubtypeInInteractionsCount = false;  // that slot counts as an iteration of its own all the same
};

// What a room consists of.
struct RoomSO {
    int roomIndex = -1;
    bool isEvent = false;
    std::vector<RoomObjectSO> roomObjects;
};

}  // namespace game
