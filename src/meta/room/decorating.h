#pragma once

#include <functional>

#include "game/content/room_content.h"

// What follows when the player chooses something for the room on the screen, whatever is seen of it.
namespace meta {

struct RoomParts;

struct Choice {
    game::RoomObjectType slot;
    int look = 0;  // its place in the slot's list; -1 for the default one
    int price = 0;
    std::function<void()> onPaid = {};  // before anybody hears of it
    bool isToldAtOnce = true;           // false: whoever asks tells of it when it is seen
};

bool Choose(RoomParts& parts, const Choice& choice);  // false: it is too dear, and nothing has changed
void TellOfChoices(RoomParts& parts);                 // the room's script, the story and the season

}  // namespace meta
