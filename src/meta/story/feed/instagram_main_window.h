/*
 * Ties the named parts and operations of the page's view to the code that fills it. What Show
 * creates, that is tiles, subscription and tweens, is held in the last fields until Hide lets go
 * of it.
 */
#pragma once

#include <vector>

#include "meta/story/feed/insta_post.h"
#include "platform/pool.h"
#include "ui/popups/base_popup.h"
#include "views/drop_down.h"

namespace meta {

// The player's own page: name, picture and title, all pictures of the house, and how well they are liked.
class InstagramMainWindow : public ui::BasePopup {
public:
    void Show();
    void Hide();
    void OnClickEditAvatart();
    void OnClickEditName();
    void UpdateAvatar(int avatar);  // 0 changes nothing

private:
    void ShowTitles();
    void ShowPosts();
    void ChooseTitle(int place);

    Part<stage::TextView> likesCounter{*this, "Likes"};
    Part<stage::TextView> followersCounter{*this, "Followers"};
    Part<stage::TextView> userName{*this, "User Name"};
    Part<stage::SpriteView> avatarImage{*this, "Avatar"};
    Part<views::DropDown> titleSelector{*this, "Title"};
    Part<> postsParent{*this, "Posts"};
    Part<> nothing{*this, "Nothing Yet"};
    Part<> likesIconRect{*this, "Heart"};
    Part<> folllowersIconRect{*this, "Follower"};
    Operation hides{*this, "Hide", [this] { Hide(); }};
    Operation editsAvatar{*this, "OnClickEditAvatart", [this] { OnClickEditAvatart(); }};
    Operation editsName{*this, "OnClickEditName", [this] { OnClickEditName(); }};

    // A handle may have lost its tile, so test it before use.
    std::vector<platform::Spawned<InstaPost>> spawnedPosts;
    // Its handler uses this window, so it must end when the page closes.
    platform::Subscription onTitle;
    // Kept to be killed in Hide: their steps write to the labels of this window.
    platform::Tween likes, followers;
};

}  // namespace meta
