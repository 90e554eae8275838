/*
 * Keeps its object in the middle of the screen and scaled to it after each resize.
 */
#include "platform/stage/canvas.h"

#include <algorithm>

#include "platform/stage/screen.h"

namespace stage {

double Canvas::PixelsPerUnit() {
    Vector2 screen = Screen::Size();
    // The smaller ratio keeps both sides in: 960 by 1080 gives 0.5.
    return std::min(screen.x / Reference.x, screen.y / Reference.y);
}

Vector2 Canvas::Size() const { return Screen::Size() / PixelsPerUnit(); }

void Canvas::Created() {
    onResized = Screen::Resized().Subscribe([this] { Fit(); });
    Fit();
}

void Canvas::Fit() {
    GetObject().SetPosition(Screen::Size() / 2);
    GetObject().SetScale(PixelsPerUnit());
}

}  // namespace stage
