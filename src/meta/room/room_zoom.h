#pragma once

#include <functional>

#include "game/content/room_content.h"
#include "platform/vector2.h"

namespace meta {

// How near the camera is to the room: its stages by the player's progress, and the looks from nearby that belong to
// some of them.
class RoomZoom {
public:
    explicit RoomZoom(struct RoomParts& allParts) : parts(allParts) {}

    // Whether a change has begun behind the curtain. It runs the iteration hook when it can be seen.
    bool CheckRoomZoom(bool needToSetupRoom);
    void ReturnToStage();  // after a visit to another room

    void ZoomCameraToPoint(double zoomVal, game::CamZoomPos cameraPos);
    void ZoomCameraToPoint(double zoomVal, platform::Vector2 position);
    void UnzoomCamera();
    void ZoomCameraToCenter(double time);  // on the way into a level, and
    void UnzoomCameraToCenter();           // back

private:
    void ShowStage(bool isFirst);

    RoomParts& parts;
};

}  // namespace meta
