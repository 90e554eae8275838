#pragma once

#include "meta/ports/open_port.h"

namespace meta {

// Who leads the player through his room.
class RoomEndPort : public OpenPort<RoomEndPort> {
public:
    virtual bool IsRoomEnding() const { return false; }  // from its last choice to the end of its script
};

}  // namespace meta
