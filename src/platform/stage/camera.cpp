/*
 * Keeps the list of enabled cameras and converts between world, picture and screen. Components
 * enter and leave the list as they are switched on and off, and On answers those to draw, lowest
 * order first. Both screen conversions go through WorldToPixels and turn y over, since pictures
 * count from the top and screen points from the bottom.
 */
#include "platform/stage/camera.h"

#include <algorithm>

#include "platform/stage/cameras.h"
#include "platform/stage/draw_to_picture.h"
#include "platform/stage/drawing_list.h"
#include "platform/stage/screen.h"

namespace stage {
namespace {

std::vector<Camera*> cameras;

}  // namespace

void Cameras::Join(Camera& camera) {
    // Leaving first keeps a camera from being listed twice.
    Leave(camera);
    cameras.push_back(&camera);
}

void Cameras::Leave(Camera& camera) { std::erase(cameras, &camera); }

std::vector<Camera*> Cameras::On() {
    std::vector<Camera*> on;
    std::copy_if(cameras.begin(), cameras.end(), std::back_inserter(on), [](Camera* camera) { return camera->IsOn(); });
    // Stable, so that cameras of equal order stay in the order in which they joined.
    std::stable_sort(on.begin(), on.end(), [](Camera* a, Camera* b) { return a->Order() < b->Order(); });
    return on;
}

Camera::~Camera() { Cameras::Leave(*this); }
void Camera::Enabled() { Cameras::Join(*this); }
void Camera::Disabled() { Cameras::Leave(*this); }

double Camera::Aspect() const { return Screen::Size().x / Screen::Size().y; }

Affine Camera::WorldToPixels(Vector2 size) const {
    // A half height of 5 in a picture 1000 high gives 100 pixels for each unit. It must not be
    // zero.
    double scale = size.y / (2 * halfHeight);
    Affine toCamera = Affine::Of(GetObject().WorldPosition(), GetObject().WorldAngle(), {1, 1}).Inverse();
    // The camera's own place lands in the middle of the picture.
    return Affine{{scale, 0}, {0, -scale}, size / 2}.Apply(toCamera);
}

Vector2 Camera::ToWorld(Vector2 screen) const {
    Vector2 size = Screen::Size();
    return WorldToPixels(size).Inverse().Apply(Vector2{screen.x, size.y - screen.y});
}

Vector2 Camera::ToScreen(Vector2 world) const {
    Vector2 size = Screen::Size();
    Vector2 pixel = WorldToPixels(size).Apply(world);
    return {pixel.x, size.y - pixel.y};
}

Box Camera::View() const {
    Vector2 middle = GetObject().WorldPosition();
    // The width follows the shape of the screen: half height 5 and aspect 2 show 20 by 10 units.
    double halfWidth = halfHeight * Aspect();
    return {middle.x - halfWidth, middle.y - halfHeight, middle.x + halfWidth, middle.y + halfHeight};
}

Picture Camera::TakePicture(int width, int height, Color background) const {
    return DrawToPicture(width, height, background,
                         [this](Painter& painter, Vector2 size) { DrawingList::DrawWorld(painter, size, *this); });
}

}  // namespace stage
