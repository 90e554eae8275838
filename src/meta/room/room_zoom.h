#pragma once

#include <functional>

#include "game/content/room_content.h"
#include "platform/vector2.h"

namespace meta {

// How near the camera is to the room, by the player's progress. In some of these stages things have other pictures, as
// they look from nearby.
class RoomZoom {
public:
    explicit RoomZoom(struct RoomParts& allParts) : parts(allParts) {}

    // Whether the curtain closes to change the room's looks. With needToSetupRoom LevelRoad::OnIterationMaked is called
    // once it has opened again.
    bool CheckRoomZoom(bool needToSetupRoom);
    void ReturnToStage();  // once the room has been built again

    void ZoomCameraToPoint(double zoomVal, game::CamZoomPos cameraPos);
    void ZoomCameraToPoint(double zoomVal, platform::Vector2 position);
    void UnzoomCamera();
    void ZoomCameraToCenter(double time);  // on the way into a level, and where the way back begins
    void UnzoomCameraToCenter();           // on the way back

private:
    void ShowStage(bool isFirst);

    RoomParts& parts;
};

}  // namespace meta
