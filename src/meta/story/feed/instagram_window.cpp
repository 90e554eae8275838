/*
 * Shows one picture of the feed with its likes and comments. Show opens the newest, and Config can
 * then switch to another. A picture not viewed yet is played out: the close button goes, the
 * comments come one by one, and LetGo marks the picture as viewed and gives control back. A viewed
 * one is complete at once. The three tweens act on this window, so they are killed whenever its
 * content is replaced or the window is disabled.
 */
#include "meta/story/feed/instagram_window.h"

#include <string>
#include <utility>

#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/feed/feed_numbers.h"
#include "meta/story/feed/room_post.h"
#include "meta/story/player/player_looks.h"
#include "meta/windows/ui_manager.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::DataManager;
namespace UserData = game::UserData;

namespace {

// The position must be past this message for a picture to show: at 58 there is none yet, at 59
// there is, if the player has one.
constexpr int LastMessageBeforeFeed = 58;
constexpr double Pause = 2;  // before each comment

}  // namespace

void InstagramWindow::Show() {
    Clear();
    const auto& posts = UserData::GetInstagramPosts();
    const bool isOpen = UserData::LastMessageId() > LastMessageBeforeFeed && !posts.empty();
    postObject->SetActive(isOpen);
    nothing->SetActive(!isOpen);
    postAuthorName->SetText(PlayersName());
    avatarImage->SetSprite(PlayersPicture());
    closeBtn->GetObject().SetActive(true);
    closeBtn->SetOn(true);
    BaseShowAnim();
    if (isOpen) Config(posts.back());
}

void InstagramWindow::Config(const Post& post) {
    // Show may have filled the window just before, so its rows and tweens have to go first.
    Clear();
    // The picture before may have been cut short while its comments were coming, with the button
    // still hidden.
    closeBtn->GetObject().SetActive(true);
    closeBtn->SetOn(true);
    postImage->SetSprite(PictureOf(post));
    curRoomModel = DataManager::Instance().GetRoomByIndex(post.roomId);
    if (!curRoomModel) return;
    // With 100 likes to start and 7 grown since, a viewed picture shows 107. A new one shows 7,
    // until CountLikes takes over the label.
    likesCounter->SetText(
        std::to_string(FeedNumbers::NewLikes(post) + (post.isViewed ? curRoomModel->startedLikes : 0)));
    descLbl->SetText(WithPlayersName(DataManager::GetUILocalization(curRoomModel->instagramDesc)));
    for (const game::RoomInstagramComment& comment : curRoomModel->instagramComments) {
        const auto row = UIManager::UIPool().Spawn<InstaComment>("InstaComment"_template, &*commentsParent);
        row->Show(comment);
        // Rows come from a pool and may keep the state of their last use, so button and name are
        // set again.
        row->SetBtnState(true);
        row.GetObject()->SetName("Comment");
        spawnedComments.push_back(row);
    }
    if (!spawnedComments.empty()) spawnedComments.back().GetObject()->SetName("Last Comment");
    // A viewed picture has nothing to play, and only the action is reported after half a second.
    // That wait is kept in revealing too, so closing the window cancels it.
    if (!post.isViewed)
        ShowComment();
    else
        revealing = platform::After(0.5, [] { ActionBus::OnAction("onInstagramViewed"_action); });
}

void InstagramWindow::ShowComment() {
    closeBtn->GetObject().SetActive(false);
    closeBtn->SetOn(false);
    platform::Sequence coming;
    // Three comments come after 2, 4 and 6 seconds, and LetGo follows at 8.
    coming.AppendPause(Pause);
    for (const auto& row : spawnedComments) {
        row.GetObject()->SetActive(false);
        coming.Append([row] {
            // The row may have gone back to the pool by the time its turn comes.
            if (!row) return;
            // Taps have to wait until LetGo turns all the buttons on.
            row->SetBtnState(false);
            row.GetObject()->SetActive(true);
            ui::SoundManager::Instance().PlaySound("msg_receive"_sound);
        });
        coming.AppendPause(Pause);
    }
    revealing = coming.OnComplete([this] { LetGo(); }).Play();
    CountLikes();
}

// All has been said, and the player may go on.
void InstagramWindow::LetGo() {
    closeBtn->GetObject().SetActive(true);
    closeBtn->SetOn(true);
    for (const auto& row : spawnedComments) row->SetBtnState(true);
    // The profile is marked before the action goes out, so that whoever answers it finds the
    // picture viewed. This mark also lets dialog 1 into the list of conversations.
    UserData::IsInstagramViewed = true;
    if (curRoomModel) UserData::SetViewedInstagramPost(curRoomModel->roomIndex);
    if (UserData::CurrentRoomIndex() != 0) UIManager::HighlightCommentInInstagram();
    ActionBus::OnAction("onInstagramViewed"_action);
}

void InstagramWindow::CountLikes() {
    constexpr double Time = 20;
    if (!curRoomModel) return;
    const auto show = [this](double number) { likesCounter->SetText(std::to_string(static_cast<int>(number))); };
    heart = platform::ScaleTo(*likesIconRect, 1.1)
                .Over(0.25)
                .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                .Play();
    likes = platform::Change(0, curRoomModel->startedLikes, show)
                .Over(Time)
                .OnComplete([this] {
                    // The beat is endless and can stop at any size, so it is killed first and the
                    // size set back afterwards.
                    heart.Kill();
                    likesIconRect->SetScale(1);
                })
                .Play();
}

// The picture's author is the player.
void InstagramWindow::OnAuthorClicked() {
    const RoomPort* room = RoomPort::Current();
    const bool isCommentAwaited = room && room->IsCommentAwaited();
    // Nothing happens while comments are still coming, while a tap on a comment is awaited, or
    // when the player's page is already open.
    if (!closeBtn->IsOn() || isCommentAwaited || UIManager::CreateInstagramMainWindow.Current()) return;
    Hide();
    UIManager::CreateInstagramMainWindow();
}

void InstagramWindow::Hide() {
    // A second call while closing would report the action twice.
    if (IsClosing()) return;
    ActionBus::OnAction("onMenuFromInstagramClicked"_action);
    Close([this] {
        Clear();
        ActionBus::OnAction("onInstagramHided"_action);
    });
    // Stops comments still to come, and LetGo with them, so a picture closed early is not marked
    // as viewed.
    revealing.Kill();
}

void InstagramWindow::Clear() {
    for (platform::Tween* moving : {&revealing, &likes, &heart}) moving->Kill();
    likesIconRect->SetScale(1);
    for (const auto& row : std::exchange(spawnedComments, {}))
        if (row) UIManager::UIPool().Despawn(*row.GetObject());
}

void InstagramWindow::Disabled() {
    // Only the movement stops here; the rows stay in the list until the next Clear.
    for (platform::Tween* moving : {&revealing, &likes, &heart}) moving->Kill();
}

}  // namespace meta
