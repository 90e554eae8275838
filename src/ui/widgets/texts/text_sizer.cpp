/*
 * Lays out the text within the largest allowed width and height, holds the result between the
 * smallest and the largest size, adds the padding and writes it into the rectangle. Update sizes
 * nothing until Refresh or ForceUpdate has run once. After that it sizes again only when text,
 * rectangle or axes differ from what Size saw last.
 */
#include "ui/widgets/texts/text_sizer.h"

#include <algorithm>
#include <cmath>

namespace ui {
namespace {

void Set(double Vector2::*axis, double length, views::Rect& own, views::Rect* ofText) {
    own.size.*axis = length;
    if (ofText) ofText->size.*axis = length;
}

}  // namespace

void TextSizer::Refresh() {
    hasBegun = forceRefresh = true;
    FindText();
}

void TextSizer::FindText() {
    text = GetObject().FindBelow<stage::TextView>(true);
    rect = GetObject().Find<views::Rect>();
}

void TextSizer::ForceUpdate() {
    Refresh();
    if (text && rect) Size();
}

void TextSizer::Update() {
    if (hasBegun && text && rect && (forceRefresh || Look() != last)) Size();
}

void TextSizer::Size() {
    stage::TextStyle style = text->Style();
    style.wrapWidth = std::isfinite(MaxX()) ? std::max(MaxX(), 0.0) : 0;
    style.fitHeight = std::isfinite(MaxY()) ? std::max(MaxY(), 0.0) : 0;
    const Vector2 wanted = stage::TextLayout::Of(text->Text(), style).size;
    // The smallest size wins where the two clash: a wanted 300 with MaxX 200 and MinX 250 gives
    // 250.
    const Vector2 size{std::max(MinX(), std::min(wanted.x, MaxX())), std::max(MinY(), std::min(wanted.y, MaxY()))};
    views::Rect* ofText = ResizeTextObject ? text->GetObject().Find<views::Rect>() : nullptr;
    if (Controls(Mode::Horizontal)) Set(&Vector2::x, size.x + Padding.x, *rect, ofText);
    if (Controls(Mode::Vertical)) Set(&Vector2::y, size.y + Padding.y, *rect, ofText);
    // Taken after the resizing, or the new size would itself count as a change in the next step.
    last = Look();
    forceRefresh = false;
}

}  // namespace ui
