#pragma once

#include <string>
#include <vector>

#include "game/content/room_content.h"
#include "meta/room/tutorial/tutorial_step_model.h"

namespace meta {

// Goes through a room's script as a player does who plays levels and decorates. Says what would hold them up first;
// nothing when they get out of the room, with all of it decorated. After the last room no map opens.
std::string FaultOnTheWay(const std::vector<TutorialStepModel>& steps, const game::RoomSO& room, bool isLastRoom);

}  // namespace meta
