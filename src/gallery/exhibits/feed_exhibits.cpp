/*
 * Shows the pictures posted for finished rooms and the windows of the player's page, name and
 * picture. Finish fills the profile with posts, and the windows are opened on top of that, so it
 * has to run first.
 */
#include "gallery/exhibits/feed_exhibits.h"

#include <string>
#include <utility>

#include "game/profile/picture_feed.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "meta/story/player/player_looks.h"
#include "meta/windows/ui_manager.h"
#include "platform/services/local/local_camera.h"

namespace gallery {
namespace {

using meta::UIManager;
namespace UserData = game::UserData;

// As if so many rooms were finished, and their comments read.
void Finish(int rooms) {
    UserData::LastMessageId = 90;
    UserData::IsInstagramViewed = true;
    // A count and not an index: 3 adds posts for rooms 0, 1 and 2, from Room_0.png to Room_2.png.
    for (int room = 0; room < rooms; ++room) UserData::AddInstagramPost(room, "Room_" + std::to_string(room) + ".png");
    // Comes after the loop, so that the posts just added are marked as well.
    for (auto& post : game::ChangeProfile().instagram.posts) post.isViewed = true;
}

WindowExhibit Picture(std::string name, int room) {
    return {std::move(name),
            [room] {
                // Posts of an exhibit opened earlier would otherwise stay among the new ones.
                game::ChangeProfile().instagram.posts.clear();
                // The count is one more than the index, so room 1 gets posts for rooms 0 and 1 and
                // its own is the last.
                Finish(room + 1);
                UIManager::CreateInstagramWindow();
            },
            [] { UIManager::CreateInstagramWindow.Hide(); }};
}

void Page() {
    Finish(3);
    UIManager::CreateInstagramMainWindow();
}

void Faces() {
    // Static, as the camera has to outlive this function while the popup stays open.
    static services::LocalCamera camera;
    std::vector<int> all;
    for (const auto& avatar : meta::PlayerLooks::All().avatars) all.push_back(static_cast<int>(avatar.avatar));
    UIManager::CreateItemSelectorPopup(std::move(all), {});
}

}  // namespace

std::vector<WindowExhibit> FeedExhibits() {
    return {Picture("Picture, box room", 0),
            Picture("Picture, kitchen", 1),
            Picture("Picture, bathroom", 2),
            {"Player's page", Page, [] { UIManager::CreateInstagramMainWindow.Hide(); }},
            {"Player's name", [] { UIManager::CreateEnterNamePopup({}); },
             [] { UIManager::CreateEnterNamePopup.Call("OnOkClicked"); }},
            {"Player's picture", Faces, [] { UIManager::CreateItemSelectorPopup.Hide(); }}};
}

}  // namespace gallery
