#pragma once

#include <functional>
#include <string>

#include "game/settings/vocabulary.h"
#include "meta/ports/open_port.h"

namespace meta {

// What the season asks of the room's screen, which shows the season's own room like any other.
class EventRoomPort : public OpenPort<EventRoomPort> {
public:
    virtual void ShowPlayersRoom(std::function<void()> /*onShown*/) {}  // the one he is in now, behind the curtain

    // They put a picture in place of what the slot shows. An empty name empties the slot.
    virtual void ShowInSlot(game::RoomObjectType /*slot*/, const std::string& /*picture*/) {}
    virtual void ShowInTheMiddle(game::RoomObjectType /*slot*/, const std::string& /*picture*/) {}

    virtual void FollowIterationButtons() {}  // there may be buttons now, or none any more
    virtual bool CanOpenDialog() const { return false; }
};

}  // namespace meta
