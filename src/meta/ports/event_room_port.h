#pragma once

#include <functional>
#include <string>

#include "game/settings/vocabulary.h"
#include "meta/ports/open_port.h"

namespace meta {

// What the season asks of the room, where its own one is shown like any other.
class EventRoomPort : public OpenPort<EventRoomPort> {
public:
    virtual void ShowPlayersRoom(std::function<void()> /*onShown*/) {}  // the one he is in now, behind the curtain

    // In place of what a slot shows; none empties it.
    virtual void ShowInSlot(game::RoomObjectType /*slot*/, const std::string& /*picture*/) {}
    virtual void ShowInTheMiddle(game::RoomObjectType /*slot*/, const std::string& /*picture*/) {}

    virtual void FollowIterationButtons() {}  // whether there may be any has changed
    virtual bool CanOpenDialog() const { return false; }
};

}  // namespace meta
