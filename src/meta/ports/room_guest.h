#pragma once

#include <vector>

namespace meta {

// Events and offers hear here what happens in the room, and may queue a window then. Who owns one makes it known once,
// when the program starts; they are asked in that order.
class RoomGuest {
public:
    static void Add(RoomGuest& guest);
    static const std::vector<RoomGuest*>& All();

    virtual void OnRoomEntered() {}  // the player has come in, after the welcome window
    virtual void OnMovedIn() {}      // into another room
    virtual void OnStoryTold() {}    // a dialog has been put into the queue of windows
    virtual void OnLevelLeft() {}    // the room is back, and nothing has been credited yet
    virtual void OnRewardsGiven(bool /*isAfterLevel*/) {}
    virtual void OnNothingToShow() {}  // after a level, when no window waits

protected:
    ~RoomGuest() = default;
};

}  // namespace meta
