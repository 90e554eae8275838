#pragma once

namespace meta {

// A room is complete when each of its slots is decorated.
class RoomCompletion {
public:
    explicit RoomCompletion(struct RoomParts& allParts) : parts(allParts) {}

    void CheckRoomIsCompleted();  // and remembers it
    bool IsRoomFinished() const;  // the story has gone on from the player's room

private:
    RoomParts& parts;
};

}  // namespace meta
