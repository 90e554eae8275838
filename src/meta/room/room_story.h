#pragma once

#include "platform/tween.h"

namespace meta {

// Where the story goes on when the player comes home.
class RoomStory {
public:
    explicit RoomStory(struct RoomParts& allParts) : parts(allParts) {}

    void CheckNextMessageIdForRoom();  // once, before the room stands
    void Continue();                   // once the player is in
    void RemindOfNextRoom();           // after a level: shows the way to it, when it is open

private:
    bool LeadsOn() const;

    RoomParts& parts;
    platform::Tween reminder;
    bool isDialogRestored = false;
};

}  // namespace meta
