#include "meta/room/room_objects_event.h"

#include "game/profile/room_progress.h"
#include "game/settings/game_settings.h"
#include "meta/room/shown_room.h"

namespace meta {
namespace {

const game::RoomModel& Progress() { return game::UserData::GetRoomByIndex(game::UserData::CurrentRoomIndex()); }

}  // namespace

std::string GetM3RoomObject() {
    const game::RoomSO* room = PlayersRoom();
    return room ? room->m3RoomObject : "";
}

int GetM3RoomObjectMaxCount() {
    const game::RoomSO* room = PlayersRoom();
    return room ? room->maxRoomObjectsCount : 0;
}

bool isM3RoomObjectEventMaxReached() { return Progress().roomObjectsCount >= GetM3RoomObjectMaxCount(); }

bool IsM3RoomObjectEventActive() {
    return !isM3RoomObjectEventMaxReached() && game::GameSettings::Timestamp() < Progress().roomObjectsEventTime &&
           !Progress().isFinished;
}

bool IsHaveDoubleObjects() { return game::GameSettings::Timestamp() < Progress().doubleObjectsEndTimestamp; }

}  // namespace meta
