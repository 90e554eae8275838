#pragma once

#include <functional>
#include <string>

#include "game/registry/story_cast.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

// Somebody has written: comes down from the upper edge of the screen, and goes again by itself.
class DialogNotification : public views::View {
public:
    void Show(const game::DialogScriptableObject& dialogInfo, const std::string& body);
    void AnimateNotification(double fromY, double toY, std::function<void()> onComplete);
    void HideNotification();

private:
    views::Part<> selfRect{*this, "Banner"};
    views::Part<views::Rect> plate{*this, "Plate"};
    views::Part<stage::TextView> titleLbl{*this, "Title"};
    views::Part<stage::TextView> bodyLbl{*this, "Words"};
    views::Part<stage::SpriteView> chatAvatar{*this, "Avatar"};
};

}  // namespace meta
