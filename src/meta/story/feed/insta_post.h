#pragma once

#include "game/records/user_progress_model.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// A picture in the player's album. A tap opens it with its comments.
class InstaPost : public views::View {
public:
    void Show(const game::UserInstagramPostModel& post);
    void OnClick();

private:
    Part<stage::SpriteView> roomImg{*this, "Picture"};
    Part<stage::TextView> title{*this, "Room"};
    Operation clicked{*this, "OnClick", [this] { OnClick(); }};

    int roomIndex = -1;
};

}  // namespace meta
