/*
 * Runs the timed event on the player's own room from two sources: the room's content gives
 * duration, picture and maximum, the saved progress gives end time and count. Starting it only
 * stores the moment it ends. The other functions compare that with the clock at each call, so no
 * timer has to stop it.
 */
#include "meta/room/room_objects_event.h"

#include "game/profile/room_progress.h"
#include "game/settings/game_settings.h"
#include "meta/room/shown_room.h"

namespace meta {
namespace {

const game::RoomModel& Progress() { return game::UserData::GetRoomByIndex(game::UserData::CurrentRoomIndex()); }

}  // namespace

void StartM3RoomObjectEvent() {
    const game::RoomSO* room = PlayersRoom();
    // An end time that has passed is still above zero, so the event starts once: begun at 1000 for
    // 600, it stores 1600, and a call at 1700 changes nothing.
    if (room && room->m3RoomObjectsTime > 0 && Progress().roomObjectsEventTime <= 0)
        game::UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + room->m3RoomObjectsTime);
}

std::string GetM3RoomObject() {
    const game::RoomSO* room = PlayersRoom();
    return room ? room->m3RoomObject : "";
}

int GetM3RoomObjectMaxCount() {
    const game::RoomSO* room = PlayersRoom();
    return room ? room->maxRoomObjectsCount : 0;
}

// Without a room the maximum is 0, so this is true and the event counts as inactive.
bool isM3RoomObjectEventMaxReached() { return Progress().roomObjectsCount >= GetM3RoomObjectMaxCount(); }

bool IsM3RoomObjectEventActive() {
    return !isM3RoomObjectEventMaxReached() && game::GameSettings::Timestamp() < Progress().roomObjectsEventTime &&
           !Progress().isFinished;
}

bool IsHaveDoubleObjects() { return game::GameSettings::Timestamp() < Progress().doubleObjectsEndTimestamp; }

}  // namespace meta
