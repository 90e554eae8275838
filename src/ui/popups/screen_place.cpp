#include "ui/popups/screen_place.h"

#include <algorithm>

#include "platform/scenes.h"
#include "platform/stage/camera.h"

namespace ui {
namespace {

using platform::Vector2;

// How far something from `low` to `high` must move to lie between 0 and 1; not at all when it is too long for that.
double WayInside(double low, double high) { return high - low > 1 ? 0 : std::clamp(0.0, -low, 1 - high); }

}  // namespace

void PutOnScreen(views::Rect& rect, Vector2 screen, Vector2 pivot) {
    views::LayOut();  // what is open for the first time has no size yet
    const auto& around = *rect.GetObject().Parent()->Find<views::Rect>();
    const views::Box box = around.Inside();
    const Vector2 point = around.GetObject().ToLocal(screen);
    const Vector2 place{(point.x - box.left) / box.Width(), (point.y - box.bottom) / box.Height()};
    const Vector2 size{rect.Size().x / box.Width(), rect.Size().y / box.Height()};
    const Vector2 low{place.x - pivot.x * size.x, place.y - pivot.y * size.y};
    rect.anchor = place + Vector2{WayInside(low.x, low.x + size.x), WayInside(low.y, low.y + size.y)};
    rect.pivot = pivot;
}

Vector2 WorldToUIPosition(const platform::Object& thing, const stage::Canvas& canvas) {
    const auto* camera = platform::Scenes::Find<stage::Camera>();
    const Vector2 pixel = camera ? camera->ToScreen(thing.WorldPosition()) : Vector2{};
    return canvas.GetObject().ToLocal(pixel) + canvas.Size() / 2;
}

}  // namespace ui
