#pragma once

#include <string>

#include "meta/windows/window.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// What the narrator says, line by line over the whole screen. Each waits for a tap.
class NarrativeMessage : public views::View {
public:
    void Show(const std::string& key, const OnCancel& onFinish, bool needBG);
    void Hide();

private:
    views::Part<stage::SpriteView> bg{*this, "Night"};
    views::Part<stage::TextView> messageLbl{*this, "Words"};
    views::Operation click{*this, "OnClick", [this] { Click(); }};
    void Click();
    void SayNextLine();
    void LeaveRoomAlone(bool isAlone);  // nothing but the room is seen behind the line

    std::string toSay;
    bool isRoomAlone = false;
};

}  // namespace meta
