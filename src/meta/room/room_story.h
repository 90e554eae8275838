#pragma once

namespace meta {

// Where the story goes on when the player comes home.
class RoomStory {
public:
    explicit RoomStory(struct RoomParts& allParts) : parts(allParts) {}

    void CheckNextMessageIdForRoom();  // once, before the room stands
    void Continue();                   // once the player is in

private:
    RoomParts& parts;
    bool isDialogRestored = false;
};

}  // namespace meta
