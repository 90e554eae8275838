#pragma once

#include <vector>

#include "meta/room/items/controlling_camera_aspect_script.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"

namespace meta {

using platform::Object;

class RoomHud;

// Where the things of the room stand.
struct RoomScene {
    platform::Component& manager;  // whose routines end with the room
    ControllingCameraAspectScript& cam;
    Object& itemsParent;
    Object& effectsParent;
    std::vector<stage::SpriteView*> bgItems;
    stage::Particles& rockets;  // for a finished room
    std::vector<stage::Particles*> completeParticles;

    // On its screen.
    RoomHud& hud;
    Object& iterationButtonsParent;
    Object& windowsParent;
    Object& flightsParent;  // where rewards fly, also over a window that opens meanwhile
    Object& flashParent;
};

}  // namespace meta
