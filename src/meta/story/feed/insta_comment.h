#pragma once

#include "game/content/room_content.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/widgets/texts/text_sizer.h"
#include "views/button.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// What somebody says about a picture of the feed. A tap may open the chat with them.
class InstaComment : public views::View {
public:
    void Show(const game::RoomInstagramComment& comment);
    void SetBtnState(bool isOn) { btn->SetOn(isOn); }
    void OnClick();

private:
    Part<stage::TextView> commentLbl{*this, "Text"};
    Part<stage::SpriteView> authorImg{*this, "Author"};
    Part<ui::TextSizer> sizer{*this, "Bubble"};
    Part<views::Button> btn{*this};
    Operation clicked{*this, "OnClick", [this] { OnClick(); }};

    int dialog = -1;
};

}  // namespace meta
