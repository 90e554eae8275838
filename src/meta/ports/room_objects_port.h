#pragma once

#include <string>

#include "meta/ports/open_port.h"

namespace meta {

// The event in which levels hide objects for the room that the player decorates. As long as there is none, they don't.
class RoomObjectsPort : public OpenPort<RoomObjectsPort> {
public:
    virtual bool IsM3RoomObjectEventActive() const { return false; }
    virtual bool IsHaveDoubleObjects() const { return false; }  // each of them counts twice for a while
    virtual std::string GetM3RoomObject() const { return {}; }  // their picture
    virtual int GetM3RoomObjectMaxCount() const { return 0; }   // how many there are to find
    virtual void OnM3RoomObjectMaxReached() {}                  // the player has found the last one
};

}  // namespace meta
