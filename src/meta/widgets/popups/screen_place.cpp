/*
 * Turns a screen pixel into an anchor, as a share of the parent's inner box.
 */
#include "meta/widgets/popups/screen_place.h"

namespace meta {

void PutOnScreen(views::Rect& rect, platform::Vector2 screen, platform::Vector2 pivot) {
    const auto* around = rect.GetObject().Parent()->Find<views::Rect>();
    // A parent not yet measured would make the divisions below go by zero.
    if (around->Size() == platform::Vector2{}) views::LayOut();
    const views::Box box = around->Inside();
    const platform::Vector2 point = around->GetObject().ToLocal(screen);
    // With left at -100 and a width of 400, x = 0 gives 100 / 400 = 0.25.
    rect.anchor = {(point.x - box.left) / box.Width(), (point.y - box.bottom) / box.Height()};
    rect.pivot = pivot;
}

}  // namespace meta
