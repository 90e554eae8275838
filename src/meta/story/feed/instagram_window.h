#pragma once

#include <vector>

#include "game/content/room_content.h"
#include "game/records/user_progress_model.h"
#include "meta/story/feed/insta_comment.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "ui/popups/growing_popup.h"
#include "views/button.h"

namespace meta {

// One picture of the feed, and what is said about it. When it is seen for the first time the comments come one by one,
// and it can be closed after the last one.
class InstagramWindow : public ui::GrowingPopup {
public:
    using Post = game::UserInstagramPostModel;

    void Show();  // the latest picture
    void Config(const Post& post);
    void ShowComment();
    void Hide();

protected:
    void Disabled() override;

private:
    void Clear();
    void LetGo();
    void CountLikes();

    Part<> postObject{*this, "Post"};
    Part<> nothing{*this, "Nothing Yet"};
    Part<> commentsParent{*this, "Comments"};
    Part<stage::SpriteView> postImage{*this, "Picture"};
    Part<stage::SpriteView> avatarImage{*this, "Avatar"};
    Part<stage::TextView> postAuthorName{*this, "Author Name"};
    Part<stage::TextView> likesCounter{*this, "Likes"};
    Part<stage::TextView> descLbl{*this, "Words"};
    Part<> likesIconRect{*this, "Heart"};
    Part<views::Button> closeBtn{*this, "Menu Button"};
    Operation hides{*this, "Hide", [this] { Hide(); }};
    Operation opensProfile{*this, "OnAuthorClicked", [this] { OnAuthorClicked(); }};

    void OnAuthorClicked();

    std::vector<platform::Spawned<InstaComment>> spawnedComments;
    const game::RoomSO* curRoomModel = nullptr;
    platform::Tween revealing, likes, heart;
};

}  // namespace meta
