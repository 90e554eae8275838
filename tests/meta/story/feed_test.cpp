/*
 * Follows a picture from its posting to what the player sees of it: the numbers of likes and
 * followers, the comments that appear one after another, and the player's own page, with its name,
 * title and photograph. Posts are put straight into the profile, and then the windows are opened
 * and operated by presses, keys and time. Widgets are found by name anywhere below a window.
 * Profile values and the shown tutorial panel serve as the results.
 */
#include "meta/story/feed/feed_numbers.h"

#include "game/profile/identity.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/player_folders.h"
#include "meta/ports/action_bus.h"
#include "meta/story/player/player_looks.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/keys.h"
#include "platform/stage/text_view.h"
#include "views/drop_down.h"

namespace meta {
namespace {

using platform::Object;
using testing::ElementsAre;
namespace UserData = game::UserData;

constexpr int BoxRoom = 0, Kitchen = 1;

class FeedTest : public MetaTest {
protected:
    // Runs before each test body. The language is fixed because room titles are compared as
    // English words.
    FeedTest() {
        game::DataManager::Instance().localizationLanguage = "en";
        UserData::SetRoomIndex(Kitchen);
        UserData::LastMessageId = 300;
    }
    // The tutorial panel is the sign that something is lit; null means nothing is.
    static const Object* CommentThatLeadsOn() { return UIManager::TutorialPanel.Current(); }
    // Titles come in the order of the children of "Posts". Each post needs a direct child "Room"
    // that carries a text.
    static std::vector<std::string> Rooms() {
        std::vector<std::string> titles;
        const Object& posts = *Named(*UIManager::CreateInstagramMainWindow.Current(), "Posts");
        for (const Object* post : posts.Children())
            titles.push_back(post->Child("Room")->Find<stage::TextView>()->Text());
        return titles;
    }
    // Searches depth first and returns the first match, testing a child before what lies below it;
    // the starting object itself is not compared. Null means no such name, and most callers
    // dereference at once, so a renamed widget crashes the test.
    static Object* Named(const Object& above, std::string_view name) {
        for (Object* child : above.Children()) {
            if (child->Name() == name) return child;
            if (Object* found = Named(*child, name)) return found;
        }
        return nullptr;
    }
};

TEST_F(FeedTest, LikesAndFollowersGrowWithTheAgeOfAPicture) {
    auto& rooms = game::DataManager::Instance().rooms;
    // A copy of the rooms, put back before the expectations, because the data manager outlives
    // this test and others read the same rooms.
    const auto shipped = rooms;
    for (const int index : {BoxRoom, Kitchen}) {
        game::RoomSO& content = rooms.at(static_cast<std::size_t>(index));
        content.startedLikes = index == BoxRoom ? 100 : 50;
        content.oneLikePerSeconds = 60;
        content.oneFolowerPerSeconds = 30;
        UserData::AddInstagramPost(index, "");
    }
    // Makes both pictures 600 seconds old. At one like in 60 seconds each gains 10, so the likes
    // are 100 + 10 and 50 + 10, together 170.
    for (auto& post : game::ChangeProfile().instagram.posts) post.showDate -= 600;
    const FeedNumbers all = FeedNumbers::OfAll();
    rooms = shipped;
    EXPECT_EQ(all.likes, 170);
    EXPECT_EQ(all.followers, 340);
}

TEST_F(FeedTest, TheLastCommentOnANewPictureLeadsOn) {
    UserData::AddInstagramPost(Kitchen, "");
    UIManager::CreateInstagramWindow();
    // The comments need time: after 9 seconds the last one is not yet lit, after 12 it is.
    Play(9);
    EXPECT_FALSE(CommentThatLeadsOn()) << "not all has been said";
    Play(3);
    ASSERT_TRUE(CommentThatLeadsOn());
    EXPECT_TRUE(UserData::GetInstagramPosts().front().isViewed);
    Press(*Named(*UIManager::CreateInstagramWindow.Current(), "Last Comment"));
    EXPECT_FALSE(CommentThatLeadsOn());
}

TEST_F(FeedTest, WhatTheScriptLightsInAnswerStaysLit) {
    UserData::AddInstagramPost(Kitchen, "");
    // The subscription captures this by reference, so assigning another name later makes the same
    // script answer a different action.
    std::string_view awaited = "onInstagramViewed";
    const auto script = ActionBus::Happened.Subscribe([&](std::string_view action, const auto&) {
        if (action == awaited) UIManager::HighlightMenuInInstagram();
    });
    UIManager::CreateInstagramWindow();
    Play(12);
    Press(*Named(*UIManager::CreateInstagramWindow.Current(), "Menu Button"));
    Play(0.5);
    EXPECT_FALSE(UIManager::CreateInstagramWindow.Current()) << "only what is lit can be pressed";

    // The press takes away the comment's own highlight, while the script lights the menu in answer
    // to the same press. The panel found afterwards must be the script's, so clearing the old one
    // must not sweep away the new.
    awaited = "onCommentClicked";
    UIManager::CreateInstagramWindow();
    Play(1);
    Press(*Named(*UIManager::CreateInstagramWindow.Current(), "Last Comment"));
    EXPECT_TRUE(UIManager::TutorialPanel.Current());
}

TEST_F(FeedTest, ThePlayersPageShowsTheNewestPictureFirstAndKeepsTheTitle) {
    for (const int index : {BoxRoom, Kitchen}) UserData::AddInstagramPost(index, "");
    UIManager::CreateInstagramMainWindow();
    EXPECT_THAT(Rooms(), ElementsAre("Kitchen", "Box room"));
    // Picks the third entry by raising the drop-down's event. What is kept is the userTitle of
    // that entry, not its position 2.
    Named(*UIManager::CreateInstagramMainWindow.Current(), "Title")->Find<views::DropDown>()->Changed.Raise(2);
    EXPECT_EQ(UserData::UserTitle(), static_cast<int>(PlayerLooks::All().titles.at(2).userTitle));
}

TEST_F(FeedTest, ANewNameIsTypedOverTheOldOne) {
    UIManager::CreateEnterNamePopup({});
    Play(0.5);
    // The first Return comes when only a blank has been typed and must leave the popup open, or
    // "M" and "o" would go nowhere. The second Return accepts, and the kept name is "Mo" without
    // the blank.
    for (const char* key : {"Space", "Return", "M", "o", "Return"}) {  // a blank alone is no name
        stage::Keys::FeedDown(key);
        // Return is a key without text; Space sends a blank instead of its name.
        if (std::string_view(key) != "Return") stage::Keys::FeedText(std::string_view(key) == "Space" ? " " : key);
        stage::Keys::FeedUp(key);
    }
    Play(1);
    EXPECT_EQ(UserData::UserName(), "Mo");
    EXPECT_FALSE(UIManager::CreateEnterNamePopup.Current());
}

TEST_F(FeedTest, ThePlayersPhotographIsKept) {
    // Only the camera kind is offered, and pressing its item must leave the picture file in the
    // player's media folder.
    UIManager::CreateItemSelectorPopup({static_cast<int>(UserAvatarKind::Camera)}, {});
    Play(0.5);
    Press(*Named(*UIManager::CreateItemSelectorPopup.Current(), "Camera Item"));
    EXPECT_TRUE(std::filesystem::exists(UserData::userMediaPath() + "avatar.png"));
}

}  // namespace
}  // namespace meta
