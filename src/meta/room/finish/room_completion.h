#pragma once

namespace meta {

// A room is complete when each of its slots is decorated.
class RoomCompletion {
public:
    explicit RoomCompletion(struct RoomParts& allParts) : parts(allParts) {}

    void CheckRoomIsCompleted();  // and remembers it
    bool IsRoomFinished() const;  // the player's room is in the picture feed, or the story has left it

private:
    RoomParts& parts;
};

}  // namespace meta
