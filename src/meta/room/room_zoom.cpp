/*
 * Keeps the camera at the stage that fits the number of choices made. CheckRoomZoom compares the
 * stage due now with the one in ShownRoom, stores the new one and has ShowStage move the camera,
 * behind the loading screen if the pictures change as well. The other methods pass camera moves
 * on, and two of them also fade the room's objects on the way to and from a level.
 */
#include "meta/room/room_zoom.h"

#include "meta/room/level_road.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

constexpr double ZoomTime = 0.4;

}  // namespace

bool RoomZoom::CheckRoomZoom(bool needToSetupRoom) {
    ShownRoom& shown = parts.shown;
    if (!shown.model) return false;
    // Stages are compared by address, so an unchanged stage ends the check here, without moving
    // the camera.
    const game::RoomZoomParams* stage = shown.model->GetCurrentZoomParams(shown.ChoicesMade());
    if (stage == shown.stage) return false;
    const bool isFirst = !shown.stage;
    const bool hasOtherLooks = !isFirst && shown.stage->isZoomed != stage->isZoomed;
    // ShowStage reads the stage from ShownRoom, so it has to be stored before either call below.
    shown.stage = stage;
    if (!hasOtherLooks) {
        ShowStage(isFirst);
        return false;
    }
    UIManager::Instance().CreateLoadingScreen().Show([this, needToSetupRoom] {
        ShowStage(false);
        // These callbacks may run after CheckRoomZoom has returned, so they copy the flag and need
        // this object to be still there.
        const auto reveal = [this, needToSetupRoom] {
            UIManager::Instance().HideLoadingScreen([this, needToSetupRoom] {
                if (needToSetupRoom) parts.levels.OnIterationMaked(PlayersChoices());
            });
        };
        // The room is built again behind the closed curtain, and SetupRoom is given reveal to open
        // it.
        if (needToSetupRoom && parts.shown.IsPlayersOwn())
            parts.building.SetupRoom(reveal, false, false);
        else
            reveal();
    });
    return true;
}

// Does nothing when the choices already call for another stage; that change is left to
// CheckRoomZoom. The stage is tested first, so the model is read only once a stage is set.
void RoomZoom::ReturnToStage() {
    const ShownRoom& shown = parts.shown;
    if (shown.stage && shown.stage == shown.model->GetCurrentZoomParams(shown.ChoicesMade())) ShowStage(true);
}

// Needs a stage to be set. A zoomValue of 0 means the whole room: a later stage zooms out for it,
// while the first leaves the camera alone.
void RoomZoom::ShowStage(bool isFirst) {
    if (const game::RoomZoomParams& stage = *parts.shown.stage; stage.zoomValue > 0)
        ZoomCameraToPoint(stage.zoomValue, stage.camPosition);
    else if (!isFirst)
        UnzoomCamera();
}

void RoomZoom::ZoomCameraToPoint(double zoomVal, game::CamZoomPos cameraPos) {
    parts.scene.cam.ZoomToPoint(zoomVal, cameraPos, ZoomTime);
}

void RoomZoom::ZoomCameraToPoint(double zoomVal, platform::Vector2 position) {
    parts.scene.cam.ZoomToPoint(zoomVal, position, ZoomTime);
}

void RoomZoom::UnzoomCamera() { parts.scene.cam.UnZoom(); }

void RoomZoom::ZoomCameraToCenter(double time) {
    // A smaller width brings the camera nearer: a default of 10 would give 9.
    parts.scene.cam.Zoom(0.9 * parts.scene.cam.DefaultSceneWidth(), time, false);
    parts.items.FadeInObjectsExcept(game::RoomObjectType::None, time);
}

void RoomZoom::UnzoomCameraToCenter() {
    constexpr double Time = 2;
    // Without a stage the zoom value counts as 0, so ShowStage is not reached with a null stage.
    if (parts.shown.GetZoomValue() != 0)
        ShowStage(false);
    else
        parts.scene.cam.Zoom(parts.scene.cam.DefaultSceneWidth(), Time, false);
    parts.items.FadeOutObjectsExcept(game::RoomObjectType::None, Time);
}

}  // namespace meta
