/*
 * Fills the player's own page and lets them change name, picture and title on it. Show builds the
 * page from the profile and starts the counters; changes of title and picture are written back to
 * the profile, and the popups for name and picture call back into this window to refresh it. Show
 * adds tiles without removing old ones, so it relies on Hide having returned those of the last
 * time.
 */
#include "meta/story/feed/instagram_main_window.h"

#include <algorithm>
#include <utility>

#include "game/profile/identity.h"
#include "game/profile/picture_feed.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_hud_port.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/feed/feed_numbers.h"
#include "meta/story/player/player_looks.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"

namespace meta {

namespace UserData = game::UserData;

void InstagramMainWindow::Show() {
    UIManager::Instance().HideClickEffect();
    ShowTitles();
    userName->SetText(PlayersName());
    avatarImage->SetSprite(PlayersPicture());
    ShowPosts();
    // The page opens from the place of the album button, which must be known before the animation
    // starts.
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Album Button"_template));
    CalculatePivot();
    BaseShowAnim();
    const FeedNumbers all = FeedNumbers::OfAll();
    // Likes begin at about 70 percent of the sum, followers at about 90. Both tweens are kept so
    // that Hide can stop them.
    likes = CountUp(*likesCounter, all.likes, 0.3F, 1.7, *likesIconRect);
    followers = CountUp(*followersCounter, all.followers, 0.1F, 2.5, *folllowersIconRect);
    ActionBus::OnAction("onInstagramOpened"_action);
}

void InstagramMainWindow::ShowTitles() {
    const auto& titles = PlayerLooks::All().titles;
    titleSelector->options.clear();
    for (const UserTitleScriptableObject& title : titles)
        titleSelector->options.push_back(game::DataManager::GetUILocalization(title.localizationKey));
    const auto own = std::ranges::find(titles, static_cast<UserTitleKind>(UserData::UserTitle()),
                                       &UserTitleScriptableObject::userTitle);
    // A stored title that is not in the list falls back to the first. The choice is made before
    // subscribing, so that setting it here does not write to the profile.
    titleSelector->Choose(own == titles.end() ? 0 : static_cast<int>(own - titles.begin()));
    onTitle = titleSelector->Changed.Subscribe([this](int place) { ChooseTitle(place); });
}

void InstagramMainWindow::ChooseTitle(int place) {
    // The place in the drop-down is also the place in titles, so ShowTitles must add the options
    // in that order and leave none out.
    UserData::UserTitle = static_cast<int>(PlayerLooks::All().titles.at(static_cast<std::size_t>(place)).userTitle);
}

// The newest first.
void InstagramMainWindow::ShowPosts() {
    const auto& posts = UserData::GetInstagramPosts();
    nothing->SetActive(posts.empty());
    for (auto post = posts.rbegin(); post != posts.rend(); ++post) {
        const auto tile = UIManager::UIPool().Spawn<InstaPost>("InstaPost"_template, &*postsParent);
        tile->Show(*post);
        // The first tile made, that of the newest picture, gets a name of its own.
        tile.GetObject()->SetName(spawnedPosts.empty() ? "First Post" : "Post");
        spawnedPosts.push_back(tile);
    }
}

void InstagramMainWindow::Hide() {
    onTitle.End();
    likes.Kill();
    followers.Kill();
    Close([this] {
        // The list is emptied first, so no handle stays behind; tiles that are already gone are
        // skipped.
        for (const auto& tile : std::exchange(spawnedPosts, {}))
            if (tile) UIManager::UIPool().Despawn(*tile.GetObject());
    });
}

void InstagramMainWindow::OnClickEditAvatart() {
    std::vector<int> offered;
    for (const UserAvatarScriptableObject& avatar : PlayerLooks::All().avatars)
        offered.push_back(static_cast<int>(avatar.avatar));
    UIManager::CreateItemSelectorPopup(std::move(offered), [this](int avatar) { UpdateAvatar(avatar); });
}

void InstagramMainWindow::UpdateAvatar(int avatar) {
    if (avatar == static_cast<int>(UserAvatarKind::Default)) return;
    UserData::UserAvatar = avatar;
    avatarImage->SetSprite(PlayersPicture());
}

void InstagramMainWindow::OnClickEditName() {
    UIManager::CreateEnterNamePopup([this] { userName->SetText(PlayersName()); });
}

}  // namespace meta
