#pragma once

#include <functional>
#include <string>

#include "platform/stage/text_view.h"
#include "ui/popups/light_overlay.h"
#include "views/rect.h"

namespace ui {

using platform::Vector2;

// Where a tooltip is to be.
struct TooltipRect {
    Vector2 ScreenPosition;  // of its pivot, in pixels
    Vector2 Pivot{0.5, 0.5};
    Vector2 Size{500, 150};

    explicit TooltipRect(Vector2 position) : ScreenPosition(position) {}
    TooltipRect(Vector2 position, Vector2 pivot) : ScreenPosition(position), Pivot(pivot) {}
    TooltipRect(Vector2 position, Vector2 pivot, Vector2 size) : ScreenPosition(position), Pivot(pivot), Size(size) {}
    explicit TooltipRect(const views::Rect& place);  // covers it
};

// A few words at a place on the screen.
class TooltipController : public LightOverlay {
public:
    using Getter = std::function<std::string()>;

    void SetText(const std::string& words) { text->SetText(words); }
    void SetTextGetter(Getter getter);  // asked in every step, until it closes; none leaves the last words
    const Getter& TextGetter() const { return textGetter; }
    void Configure(const TooltipRect& rect);

private:
    platform::Routine RefreshText();

    views::Part<views::Rect> body{*this};
    views::Part<stage::TextView> text{*this, "Text"};
    Getter textGetter;
    platform::Running textRefreshCoroutine;
};

}  // namespace ui
