#pragma once

#include "platform/stage/sprite_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

// A picture from a chat, nearly as large as the screen. A tap puts it away.
class DialogMediaViewer : public views::View {
public:
    void Show(const stage::Sprite* media);
    void Hide();

private:
    views::Part<stage::SpriteView> screenBlocker{*this, "Blocker"};
    views::Part<stage::SpriteView> mediaImg{*this, "Picture"};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
    bool canHide = false;
};

}  // namespace meta
