/*
 * Turns a layout rectangle into a tooltip's size, pivot and screen position, and runs the routine
 * that refreshes its words from a getter.
 */
#include "ui/popups/tooltip_controller.h"

#include <utility>

#include "ui/popups/screen_place.h"

namespace ui {

TooltipRect::TooltipRect(const views::Rect& place) : Size(place.Size()) {
    const views::Box inside = place.Inside();
    Pivot = place.pivot.value_or(place.anchor);
    // With a left edge of -100, a width of 200 and a pivot of 0.25, x is -50 before ToWorld.
    ScreenPosition =
        place.GetObject().ToWorld({inside.left + Pivot.x * inside.Width(), inside.bottom + Pivot.y * inside.Height()});
}

void TooltipController::Configure(const TooltipRect& rect) {
    body->size = rect.Size;
    PutOnScreen(*body, rect.ScreenPosition, rect.Pivot);
}

void TooltipController::SetTextGetter(Getter getter) {
    // The old routine has to stop first: if the new getter is empty, its next step would call an
    // empty std::function, which throws.
    textRefreshCoroutine.Stop();
    textGetter = std::move(getter);
    if (textGetter) textRefreshCoroutine = Start(RefreshText());
}

platform::Routine TooltipController::RefreshText() {
    while (!IsClosing()) {
        SetText(textGetter());
        co_await platform::NextStep();
    }
}

}  // namespace ui
