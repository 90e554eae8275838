#pragma once

#include <string>

#include "meta/ports/open_port.h"
#include "platform/vector2.h"

namespace meta {

// What others ask of the counters and buttons around the room.
class RoomHudPort : public OpenPort<RoomHudPort> {
public:
    virtual void UpdateCounters() {}
    // Comes two steps later, when whoever asks has done the rest; if the buttons are hidden, once they show again.
    virtual void UpdateRoomUI() {}
    virtual std::string LivesTime() const { return {}; }                  // as the counter of lives shows it
    virtual platform::Vector2 PlayButtonPlace() const { return {}; }      // a screen pixel
    virtual platform::Vector2 SettingsButtonPlace() const { return {}; }  // likewise
    // Of the RoomButton with that view, while it is shown.
    virtual platform::Vector2 ButtonPlace(const std::string& /*view*/) const { return {}; }
    virtual bool IsInPictureMode() const { return false; }  // the player takes a picture of the room, and nothing else
    virtual bool IsRoomEvent() const { return false; }      // the season's own room is shown
};

}  // namespace meta
