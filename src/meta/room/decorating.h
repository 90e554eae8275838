#pragma once

#include <functional>

#include "game/content/room_content.h"

// What follows when the player chooses something for the room on the screen. The caller shows it there.
namespace meta {

struct RoomParts;

struct Choice {
    game::RoomObjectType slot;
    int look = 0;  // its place in the slot's list; 0 when the slot is cleared away
    int price = 0;
    std::function<void()> onPaid = {};  // before anybody hears of it
    bool isToldAtOnce = true;           // false: the caller tells of the choice later
};

bool Choose(RoomParts& parts, const Choice& choice);  // false: it is too dear, and nothing has changed
void TellOfChoices(RoomParts& parts);                 // the room's script, the story and the season

}  // namespace meta
