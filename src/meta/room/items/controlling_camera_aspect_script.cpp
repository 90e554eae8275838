#include "meta/room/items/controlling_camera_aspect_script.h"

#include <algorithm>
#include <cmath>

#include "platform/stage/screen.h"

namespace meta {
namespace {

using platform::Ease;

constexpr Ease ZoomCurve = Ease::InOutCubic;

// What suits the screens that the rooms were drawn for. A width of 0 is the one that the scene asks for.
struct AspectWidths {
    int hundredths;
    double atStart;
    double byDefault;
    double zoomMultiplier;
};
constexpr AspectWidths Widths[]{{100, 12, 12, 0.5}, {133, 16.5, 16.5, 0.7}, {160, 19.9, 19.9, 1}, {178, 0, 20.47, 1}};

// A window on a desktop may have any shape. It shows at least this much of a room from top to bottom, unless it is very
// wide, and never more than there is.
constexpr double LeastHeight = 9.6, MostHeight = 12.8, MostWidth = 22.8;
// The shape of screen that zooms are made for. A wider one sees more at the sides, so that nothing is cut off above.
constexpr double DrawnFor = 1.78;

double WidthFor(double aspect, double asked) {
    return std::min(std::clamp(asked, LeastHeight * aspect, MostHeight * aspect), MostWidth);
}

}  // namespace

void ControllingCameraAspectScript::Created() {
    camera = &GetObject().Add<stage::Camera>();
    camera->SetRoot(GetObject().Parent());
    sceneValue = sceneWidth;
    TakeAspect();
    onResized = stage::Screen::Resized().Subscribe([this] { TakeAspect(); });
}

void ControllingCameraAspectScript::TakeAspect() {
    const Vector2 screen = stage::Screen::Size();
    const int hundredths = static_cast<int>(std::nearbyint(screen.x / screen.y * 100));
    const double widthBefore = defaultSceneWidth;
    aspectRatio = hundredths / 100.0;
    const auto known = std::ranges::find(Widths, hundredths, &AspectWidths::hundredths);
    const bool isKnown = known != std::end(Widths);
    zoomMultiplier = isKnown ? known->zoomMultiplier : std::max(1.0, aspectRatio / DrawnFor);
    defaultSceneWidth = isKnown ? known->byDefault : WidthFor(screen.x / screen.y, sceneValue);
    if (widthBefore > 0)
        sceneWidth *= defaultSceneWidth / widthBefore;
    else
        sceneWidth = isKnown && known->atStart == 0 ? sceneValue : defaultSceneWidth;
    if (const std::optional<Look> look = nearby) ZoomToPoint(look->zoomVal, look->position, 0);
    Fit();
}

void ControllingCameraAspectScript::Fit() {
    const Vector2 screen = stage::Screen::Size();
    const double size = sceneWidth / screen.x * 0.5 * screen.y;
    camera->SetHalfHeight(size);
    if (cachedScreenSize == 0 && size != defaultSceneWidth) cachedScreenSize = size;
}

void ControllingCameraAspectScript::Update() { Fit(); }

double ControllingCameraAspectScript::GetScreenDeltaSize() const { return 5.4 / cachedScreenSize; }

// Measured in default widths, since the screen may change its shape meanwhile.
void ControllingCameraAspectScript::WidenTo(double width, double time, Ease ease) {
    platform::ChangeTo([this] { return sceneWidth / defaultSceneWidth; }, width / defaultSceneWidth,
                       [this](double now) { sceneWidth = now * defaultSceneWidth; })
        .Over(time)
        .With(ease)
        .SetTarget(*this)
        .Play();
}

void ControllingCameraAspectScript::Move(Vector2 to, double time, Ease ease) {
    platform::MoveTo(GetObject(), to).Over(time).With(ease).Play();
}

void ControllingCameraAspectScript::ShowRoom(const game::RoomSO& room) {
    roomScaleFactor = room.roomScaleFactor;
    roomHeight = room.cameraYPos;
    GetObject().SetPosition({0, roomHeight});
}

void ControllingCameraAspectScript::ZoomToPoint(double zoomVal, game::CamZoomPos cameraPos, double time) {
    ZoomToPoint(zoomVal, zoomPositions.at(static_cast<std::size_t>(cameraPos)), time);
}

void ControllingCameraAspectScript::ZoomToPoint(double zoomVal, Vector2 position, double time) {
    Stop();
    Zoom(zoomVal, time, true);
    Move(KeepInRoom(position, WidthNear(zoomVal)) * roomScaleFactor, time, ZoomCurve);
    nearby = {zoomVal, position};
}

void ControllingCameraAspectScript::Zoom(double zoomVal, double time, bool adaptiveScaleFactor) {
    nearby.reset();
    WidenTo(adaptiveScaleFactor ? WidthNear(zoomVal) * roomScaleFactor : zoomVal, time, ZoomCurve);
}

// A high window never sees more than there is from top to bottom.
double ControllingCameraAspectScript::WidthNear(double zoomVal) const {
    return std::min({zoomVal * zoomMultiplier, MostHeight * camera->Aspect(), MostWidth});
}

// Nobody shall see where the room's picture ends.
Vector2 ControllingCameraAspectScript::KeepInRoom(Vector2 position, double width) const {
    const Vector2 reach{std::max(0.0, MostWidth - width) / 2, std::max(0.0, MostHeight - width / camera->Aspect()) / 2};
    return {std::clamp(position.x, -reach.x, reach.x), std::clamp(position.y, -reach.y, reach.y)};
}

void ControllingCameraAspectScript::UnZoom() {
    constexpr double Time = 0.3;
    Stop();
    WidenTo(defaultSceneWidth, Time, Ease::OutQuad);
    Move({0, roomHeight}, Time, Ease::OutQuad);
}

// A slower movement from before would have the last word, and show where the room ends.
void ControllingCameraAspectScript::Stop() {
    nearby.reset();
    platform::KillTweensOf(*this);
    platform::KillTweensOf(GetObject());
}

void ControllingCameraAspectScript::GoToStartOfTutorialFlow() {
    Stop();
    if (!tutorialFlowPoints.empty()) GetObject().SetPosition(tutorialFlowPoints.front() * roomScaleFactor);
    sceneWidth = defaultSceneWidth * roomScaleFactor;
}

platform::Sequence ControllingCameraAspectScript::StartTutorialFlow() {
    constexpr double WayBack = 2;
    platform::Sequence flight;
    double end = 0;
    for (std::size_t i = 1; i < tutorialFlowPoints.size(); ++i)
        end = flight.Append(platform::MoveTo(GetObject(), tutorialFlowPoints[i] * roomScaleFactor)
                                .Over(tutorialFlyTimings.at(i))
                                .With(Ease::InOutQuad));
    flight.Insert(end, [this] { WidenTo(defaultSceneWidth, WayBack, Ease::InOutQuad); });
    flight.Append(platform::MoveTo(GetObject(), {}).Over(WayBack).With(Ease::InOutQuad));
    flight.Play();
    return flight;
}

}  // namespace meta
