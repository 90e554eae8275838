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
    bool ShowNextRoomIfDue();          // at once; false when it isn't due or has to wait
    bool HasNextWord() const;          // a dialog waits until rewards have landed, and nothing may come before it
    bool LeadsOn() const;              // the next room is open, and all has been said about this one

private:
    RoomParts& parts;
    platform::Tween reminder;
    bool isReminderDue = false;
};

}  // namespace meta
