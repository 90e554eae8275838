#pragma once

#include <string>

namespace meta {

// The event in which levels hide objects for the player's room.
void StartM3RoomObjectEvent();  // unless the room has none, or it has begun
std::string GetM3RoomObject();  // their picture
int GetM3RoomObjectMaxCount();
bool isM3RoomObjectEventMaxReached();
bool IsM3RoomObjectEventActive();
bool IsHaveDoubleObjects();  // each counts twice for a while

}  // namespace meta
