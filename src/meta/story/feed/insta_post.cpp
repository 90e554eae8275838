/*
 * Fills an album tile with a room's picture and title, and opens the feed window on that picture
 * when tapped.
 */
#include "meta/story/feed/insta_post.h"

#include "game/content/name_of_room.h"
#include "game/profile/picture_feed.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/story/feed/instagram_window.h"
#include "meta/story/feed/room_post.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

const game::NameOfRoom Title(platform::AskedName::Kind::Text, "room_{}_title");

}  // namespace

void InstaPost::Show(const game::UserInstagramPostModel& post) {
    roomIndex = post.roomId;
    roomImg->SetSprite(PictureOf(post));
    title->SetText(game::DataManager::GetUILocalization(Title.Of(roomIndex)));
}

void InstaPost::OnClick() {
    ActionBus::OnAction("onInstaPostClicked"_action);
    // The tile keeps only the room's index, so the post is looked up at the tap and comes with its
    // present viewed mark.
    const auto* post =
        FindRecord(game::UserData::GetInstagramPosts(), &game::UserInstagramPostModel::roomId, roomIndex);
    const auto window = UIManager::CreateInstagramWindow();
    // Opening the window shows the newest picture, so this one has to be set afterwards.
    if (post && window) window->FindBelow<InstagramWindow>(true)->Config(*post);
}

}  // namespace meta
