#pragma once

#include <string>

#include "meta/windows/window.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// A dry line about the house, over the whole screen. A tap leads on.
class NarrativeMessage : public views::View {
public:
    void Show(const std::string& key, const OnCancel& onFinish, bool needBG);
    void Hide();

private:
    views::Part<stage::SpriteView> bg{*this, "Night"};
    views::Part<stage::TextView> messageLbl{*this, "Words"};
    views::Operation click{*this, "OnClick", [] { Click(); }};
    static void Click();
};

}  // namespace meta
