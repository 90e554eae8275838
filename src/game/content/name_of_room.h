#pragma once

#include <string>

#include "game/content/room_content.h"
#include "platform/asked_names.h"

namespace game {

// What a room has in the content under a name with its number, as "room_{}_title". Whoever shows it holds one of these
// as long as the program runs, and the check of the content looks whether every room that needs it has it.
class NameOfRoom {
public:
    using Condition = bool (*)(const RoomSO& room);

    NameOfRoom(platform::AskedName::Kind itsKind, const char* itsPattern, int numberOfFirstRoom = 0,
               Condition itsCondition = nullptr);

    std::string Of(int roomIndex) const;
    static void LookForAll(const RoomSO& room);

private:
    platform::AskedName::Kind kind;
    const char* pattern;
    int first;
    Condition isNeeded;  // no condition: every room of the house needs the name
};

}  // namespace game
