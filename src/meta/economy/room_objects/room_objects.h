#pragma once

namespace meta {

// For a while levels hide objects for the room that the player decorates.
void AddRoomObjects();

}  // namespace meta
