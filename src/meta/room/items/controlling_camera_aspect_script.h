#pragma once

#include <optional>
#include <vector>

#include "game/content/room_content.h"
#include "platform/event.h"
#include "platform/stage/camera.h"
#include "platform/tween.h"

namespace meta {

using platform::Vector2;

// The camera of the rooms. It is set by how wide it sees; the default width depends on the shape of the screen.
class ControllingCameraAspectScript : public platform::Component {
public:
    // From the scene's template, in board units and seconds.
    double sceneWidth = 10;              // what it sees now
    std::vector<Vector2> zoomPositions;  // one for each CamZoomPos
    std::vector<Vector2> tutorialFlowPoints;
    std::vector<double> tutorialFlyTimings;  // to each of them; the first is where the flight begins

    double DefaultSceneWidth() const { return defaultSceneWidth; }
    double AspectRatio() const { return aspectRatio; }  // of the screen, rounded to hundredths
    double GetScreenDeltaSize() const;                  // a level's height, as a part of what the camera saw first

    void ShowRoom(const game::RoomSO& room);  // at once; from here on zooms to a point go by its scale
    void ZoomToPoint(double zoomVal, game::CamZoomPos cameraPos, double time);
    void ZoomToPoint(double zoomVal, Vector2 position, double time);
    void Zoom(double zoomVal, double time, bool adaptiveScaleFactor);
    void UnZoom();

    void GoToStartOfTutorialFlow();
    platform::Sequence StartTutorialFlow();  // through the points, and back to the default width

    stage::Camera& Camera() const { return *camera; }

protected:
    void Created() override;
    void Update() override;

private:
    void TakeAspect();
    void Fit();
    void Stop();
    void WidenTo(double width, double time, platform::Ease ease);
    void Move(Vector2 to, double time, platform::Ease ease);
    double WidthNear(double zoomVal) const;
    Vector2 KeepInRoom(Vector2 position, double width) const;

    stage::Camera* camera = nullptr;
    double sceneValue = 0;  // the width that the scene asks for
    double defaultSceneWidth = 0;
    double aspectRatio = 0;
    double zoomMultiplier = 1;
    double cachedScreenSize = 0;  // half the height that it saw first
    double roomScaleFactor = 1;
    double roomHeight = 0;  // where the camera stands in the present room
    struct Look {
        double zoomVal;
        Vector2 position;
    };
    std::optional<Look> nearby;  // while it looks at a part of the room
    platform::Subscription onResized;
};

}  // namespace meta
