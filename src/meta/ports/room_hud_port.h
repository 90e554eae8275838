#pragma once

#include <string>

#include "meta/ports/open_port.h"
#include "platform/vector2.h"

namespace meta {

// What windows ask of the counters and buttons around the room.
class RoomHudPort : public OpenPort<RoomHudPort> {
public:
    virtual void UpdateCounters() {}
    virtual void UpdateRoomUI() {}                        // soon: whoever asks may still do the rest
    virtual std::string LivesTime() const { return {}; }  // until the next one, as the counter of lives shows it
    virtual platform::Vector2 PlayButtonPlace() const { return {}; }                         // a screen pixel
    virtual platform::Vector2 SettingsButtonPlace() const { return {}; }                     // likewise
    virtual platform::Vector2 ButtonPlace(const std::string& /*view*/) const { return {}; }  // of one that is shown
    virtual bool IsInPictureMode() const { return false; }  // the player takes a picture of the room, and nothing else
    virtual bool IsRoomEvent() const { return false; }      // the season's own room is shown
};

}  // namespace meta
