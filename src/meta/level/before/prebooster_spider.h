#pragma once

#include <string>

#include "platform/stage/sprite_view.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

// Something that lets itself down on a thread when the window opens, never by the same length.
class PreboosterSpider : public views::View {
public:
    double endHeight = 200;  // at most
    double time = 1;         // in seconds

    void Reset() { rect->size.y = 1; }
    void Show(const std::string& lostThing);  // which the levels of this room hide

private:
    views::Part<stage::SpriteView> thing{*this, "Thing"};
    views::Part<views::Rect> rect{*this};
};

}  // namespace meta
