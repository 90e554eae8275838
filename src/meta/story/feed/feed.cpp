/*
 * Connects the feed with the rest of the game: it registers the view types, tells each window
 * creator which type to open and which Show to call, and adds the album button. AddFeed has to run
 * before these windows are asked for.
 */
#include "meta/story/feed/feed.h"

#include "game/profile/picture_feed.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/story/feed/instagram_main_window.h"
#include "meta/story/feed/instagram_window.h"
#include "meta/story/player/enter_name_popup.h"
#include "meta/story/player/item_selector_popup.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

void meta::AddFeed() {
    platform::ComponentTypes::Add<InstagramWindow, InstaComment, InstagramMainWindow, InstaPost, EnterNamePopup,
                                  ItemSelectorPopup, ItemSelectorObject, ItemSelectorCamera>();
    UIManager::CreateInstagramWindow.Is<InstagramWindow>(&InstagramWindow::Show);
    UIManager::CreateInstagramMainWindow.Is<InstagramMainWindow>(&InstagramMainWindow::Show);
    UIManager::CreateEnterNamePopup.Is<EnterNamePopup>(&EnterNamePopup::Show);
    UIManager::CreateItemSelectorPopup.Is<ItemSelectorPopup>(&ItemSelectorPopup::Show);
    // Whether the button is on is asked through a function, since the answer changes during play:
    // it needs at least one picture and no room event.
    RoomButtons::Add(
        {.view = "Album Button",
         .operation = "OnAlbumClicked",
         .isOn = [] { return !game::UserData::GetInstagramPosts().empty() && !RoomHudPort::Current().IsRoomEvent(); },
         .open = [] { UIManager::CreateInstagramMainWindow(); },
         .side = RoomButton::Side::Left});
}
