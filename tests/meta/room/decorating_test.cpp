/*
 * Plays through the choice of things for a room: a button opens the picker, a look is tried on,
 * and the price button buys it or the cancel button puts the old one back. Most tests first save
 * earlier choices in UserData, since these decide which step is offered, and then call Open() with
 * some coins and Enter(). Afterwards they compare what is shown with what is saved. Other tests
 * cover coins that are still flying, a story that has to speak first, and the picture taken of the
 * room.
 */
#include "meta/room/decorating.h"
#include "full_disk.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/settings/player_folders.h"
#include "meta/ports/story_port.h"
#include "meta/room/finish/room_screenshots.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/picker/ui_iteration_button.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_prices.h"
#include "meta/room/room_rewards.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/frame_loop.h"
#include "platform/stage/pointer.h"
#include "room_test.h"

// How the player decorates a room and takes its picture.
namespace meta {
namespace {

using testing::Contains;

class Decorating : public RoomTest {
protected:
    // The slot is merely checked to be on offer; the press goes by the name "Background". A failed
    // ASSERT_TRUE leaves this helper and not the test, which then goes on without a picker.
    void OpenPickerOf(Slot slot) {
        const UIIterationButton* button = Parts().iterations.ButtonOf(slot);
        ASSERT_TRUE(button && button->GetObject().IsActive()) << platform::NameOf(slot);
        Press("Background");
        Settle(1);
    }
    void Accept() {
        Press("Price Holder");
        Settle(2.5);
    }
    // Reads the price from the first room's content, so the tests keep up with changed prices.
    static int PriceOf(Slot slot) { return FirstPriceOf(*game::DataManager::Instance().rooms.front().Find(slot)); }
    // Needs a slot that has a button, as ButtonOf() may return null; IsOffered() is the one to ask
    // first.
    std::string ButtonPictureOf(Slot slot) const {
        return Parts().iterations.ButtonOf(slot)->GetObject().FindBelow<stage::SpriteView>()->GetSprite()->name;
    }
    bool IsOffered(Slot slot) const {
        const UIIterationButton* button = Parts().iterations.ButtonOf(slot);
        return button && button->GetObject().IsActive();
    }
};

TEST_F(Decorating, ClearsTheBoxesAwayForNothing) {
    Open();
    Enter();
    EXPECT_FALSE(IsOffered(Slot::z2));
    OpenPickerOf(Slot::DefaultObjects_01);
    EXPECT_EQ(TextOf("Price"), "");
    EXPECT_FALSE(IsSeen("Play Button"));
    Accept();
    EXPECT_EQ(LookOf(Slot::DefaultObjects_01), "");
    EXPECT_TRUE(IsOffered(Slot::z2)) << "the next step is open";
    EXPECT_THAT(actions, Contains("onIterationMaked"));
    // Setting the room up again shows it from what is saved, so the boxes stay away only if their
    // choice was stored.
    Parts().building.SetupRoom({}, false);
    Settle();
    EXPECT_EQ(LookOf(Slot::DefaultObjects_01), "") << "nor do they come back";
}

TEST_F(Decorating, LetsNothingComeBetweenOrLeadAwayFromAChoice) {
    Open();
    Enter();
    UIManager::Instance().CreateTooltipDialog("restore_tutorial_tooltip", true, true, 0);
    Settle(0.6);
    EXPECT_TRUE(IsSeen("Tooltip Dialog"));
    OpenPickerOf(Slot::DefaultObjects_01);
    EXPECT_FALSE(IsSeen("Tooltip Dialog"));
    // The picker is open now, and the menu must not open over it.
    Press("Menu Button");
    Settle();
    EXPECT_FALSE(UIManager::CreateSideMenu.Current());
}

TEST_F(Decorating, LetsTheStoryAnswerBeforeTheNextChoiceAndLevel) {
    Open();
    Enter();
    // The coins are still on their way when the dialog is queued, so it waits. In that time
    // neither a picker nor a level may start; after three seconds the way is free again.
    UserData::CacheReward(game::RewardType::Coin, 750, false);
    Parts().rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, false);
    WindowQueueManager::Open(DialogPopupModel(0, false, false));  // waits for the coins
    OpenPickerOf(Slot::DefaultObjects_01);
    EXPECT_FALSE(IsSeen("Price Holder"));
    Parts().levels.PlayMainLevel(false);
    EXPECT_FALSE(UserData::IsLevelStarted());
    Settle(3);
    OpenPickerOf(Slot::DefaultObjects_01);
    EXPECT_TRUE(IsSeen("Price Holder"));
}

TEST_F(Decorating, FinishesARoomWithWhatIsClearedAwayLast) {
    // Puts the boxes last and counts the wallpaper as chosen, so clearing them away is the one
    // choice left.
    game::DataManager::Instance().rooms.front().iterations = {{{Slot::z2}}, {{Slot::DefaultObjects_01}}};
    UserData::SetRoomSelectedObject(0, Slot::z2, 0);
    Open();
    Enter();
    const int calls = UserData::CallsGenerated();
    OpenPickerOf(Slot::DefaultObjects_01);
    EXPECT_FALSE(UserData::IsRoomFinished(0));
    Press("Price Holder");
    // There is no Settle() after the press: the room must be saved as finished in the press
    // itself, before the boxes have visibly gone. The count of calls rises by one along with it.
    EXPECT_TRUE(UserData::IsRoomFinished(0)) << "also when the game ends before the boxes are gone";
    EXPECT_EQ(UserData::CallsGenerated(), calls + 1);
}

TEST_F(Decorating, CostsAsMuchAsTheDearestLook) {
    // With the boxes cleared away, the wallpaper is the step on offer.
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    Open(1000);
    Enter();
    OpenPickerOf(Slot::z2);
    EXPECT_EQ(LookOf(Slot::z2), "room_0_wallpaper_stars") << "the middle one is tried on";
    EXPECT_THAT(TextOf("Price"), testing::HasSubstr(std::to_string(PriceOf(Slot::z2))));
    Press("Room Variant");  // the first one
    Accept();               // while it still appears
    // The second look was tried on first and the first one bought, but the price is the same: it
    // belongs to the slot and not to the look.
    EXPECT_EQ(UserData::CoinsCount(), 1000 - PriceOf(Slot::z2));
    EXPECT_EQ(UserData::GetRoomSelectedObjectByType(0, Slot::z2), 0);
    EXPECT_EQ(LookOf(Slot::z2), "room_0_wallpaper_ferns");
    EXPECT_TRUE(Parts().items.GetItemParamsByType(Slot::z2)->spriteDetector->IsOn()) << "it can be held";
}

TEST_F(Decorating, LeavesAllAsItWasWithoutCoinsOrACancelledChoice) {
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    UserData::SetRoomSelectedObject(0, Slot::z2, 0);
    Open(499);
    Enter();
    // Cancelling and paying without enough coins must end alike: the old rug, 499 coins and still
    // two choices. Paying comes last, because the popup it opens is checked after the loop.
    for (const char* button : {"Cancel", "Price Holder"}) {
        OpenPickerOf(Slot::z3);
        EXPECT_EQ(LookOf(Slot::z3), "room_0_rug_map");
        Press(button);
        Settle();
        EXPECT_EQ(LookOf(Slot::z3), "room_0_rug_doormat") << button;
        EXPECT_EQ(UserData::CoinsCount(), 499);
        EXPECT_EQ(UserData::GetIterationCountForRoom(0), 2);
    }
    EXPECT_TRUE(UIManager::CreateNotEnoughtMoneyPopup.Current()) << "the player is told how to get some";
}

TEST_F(Decorating, ChangesWhatIsHeldForNothing) {
    // A story that claims to have a dialog for whatever number it is asked about. It is connected
    // before the room opens.
    struct : StoryPort {
        void Begin() { Connect(); }
        bool ContainsGameplayDialogAt(int) const override { return true; }
    } story;
    story.Begin();
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    UserData::SetRoomSelectedObject(0, Slot::z6, 0);
    Open(700);
    Enter();
    // The pointer works in screen positions, so the chair's place in the scene is converted, after
    // Enter() and with the camera as it stands then.
    const Vector2 chair = Parts().scene.cam.Camera().ToScreen({6.1, -1.6});
    stage::Pointer::FeedDown(chair);
    // Holding for 0.6 seconds is too short, while the full second in hold() is enough.
    Settle(0.6);
    stage::Pointer::FeedUp(chair);
    Settle(1);
    EXPECT_FALSE(IsSeen("Price Holder")) << "it was not held long enough";

    const auto hold = [&] {
        stage::Pointer::FeedDown(chair);
        Settle(1);
        stage::Pointer::FeedUp(chair);
        Settle(1);
    };
    Parts().scene.hud.SetScreenshotButtonState(true);
    hold();
    EXPECT_FALSE(IsSeen("Price Holder")) << "the player is to take a picture";
    Parts().scene.hud.SetScreenshotButtonState(false);
    hold();
    ASSERT_TRUE(IsSeen("Price Holder"));
    EXPECT_EQ(TextOf("Price"), "");
    const auto* picker = UIManager::CreateRoomItemVariantsPanel.Current();
    hold();
    EXPECT_EQ(UIManager::CreateRoomItemVariantsPanel.Current(), picker) << "one choice at a time";
    // Showing the buttons while the picker is open must not disturb the choice, which is accepted
    // right after.
    Parts().iterations.ShowIterationButtons();
    Accept();
    EXPECT_EQ(UserData::CoinsCount(), 700);
    EXPECT_EQ(UserData::GetRoomObjectByType(0, Slot::z6)->attempt, 2);
    EXPECT_TRUE(IsSeen("Tooltip Dialog")) << "the hedgehog has a word for it, and the story none";
}

TEST_F(Decorating, KeepsThePictureOfARoomOnceTheDiskHasRoom) {
    Open();
    Enter();
    const std::string picture = UserData::ScreenshotRoomPath(0);
    {
        // The disk is full until the end of this block, so the first attempt to save must fail
        // without leaving a file.
        const FullDisk full(1000);
        Parts().screenshots.CaptureRoomScreenshot();
        Settle(2);
        EXPECT_FALSE(std::filesystem::exists(picture));
    }
    // One long frame passes the wait until saving is tried again, without running the many short
    // ones between.
    platform::FrameLoop::RunFrame(31);
    Settle(0.1);
    EXPECT_TRUE(std::filesystem::exists(picture));
}

TEST_F(Decorating, LetsNothingOpenWhileThePictureIsTaken) {
    Open();
    Enter();
    Parts().screenshots.CaptureRoomScreenshot();
    Settle(0.5);
    EXPECT_FALSE(stage::Pointer::AreTargetsOn()) << "it would open out of sight, and lie below the end of the room";
    Settle(1);
    EXPECT_TRUE(stage::Pointer::AreTargetsOn());
}

TEST_F(Decorating, ShowsWhatCanBeAfforded) {
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    // One coin short of the price, so that the single coin added below makes the difference.
    Open(PriceOf(Slot::z2) - 1);
    Enter();
    EXPECT_EQ(ButtonPictureOf(Slot::z2), "choice_blocked");
    UserData::AddCoins(1, game::TAnalyticsResourceFlowPlace::None);
    Parts().iterations.CheckAvailableIterationButtons();
    EXPECT_EQ(ButtonPictureOf(Slot::z2), "choice_available");
}

TEST_F(Decorating, CanBePaidWithCoinsThatStillFly) {
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    // With the price p the player has p - 1 coins, and 1200 more are flying. Buying leaves p - 1 +
    // 1200 - p = 1199, whatever the price is.
    Open(PriceOf(Slot::z2) - 1);
    Enter();
    UserData::CacheReward(game::RewardType::Coin, 1200, false);
    Parts().rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, false);
    EXPECT_EQ(ButtonPictureOf(Slot::z2), "choice_available");
    OpenPickerOf(Slot::z2);
    // The coins that have landed don't suffice yet, which proves that the flying ones are counted
    // when paying.
    ASSERT_LT(UserData::CoinsCount(), PriceOf(Slot::z2));
    Press("Price Holder");
    EXPECT_EQ(UserData::GetRoomSelectedObjectByType(0, Slot::z2), 1);
    UserData::Config();  // the game was killed, and starts again
    // Right after the restart some coins may still be cached rewards, so the sum is compared:
    // nothing may be lost or paid twice.
    EXPECT_EQ(UserData::CoinsCount() + UserData::GetCachedReward(game::RewardType::Coin), 1199);
    Settle(3);
    EXPECT_EQ(UserData::CoinsCount(), 1199) << "those that land later were credited before";
}

// Several things at once, the next only when these are done. HideIterationButtons(false, false) also holds back the
// next ShowIterationButtons().
TEST_F(Decorating, OffersOneStepAtATime) {
    game::DataManager::Instance().rooms.front().iterations = {{{Slot::z2, Slot::z3}}, {{Slot::z5}}};
    Open();
    Enter();
    EXPECT_TRUE(IsOffered(Slot::z2) && IsOffered(Slot::z3) && !IsOffered(Slot::z5));
    UserData::SetRoomSelectedObject(0, Slot::z2, 1);
    Parts().iterations.ShowIterationButtons();
    EXPECT_TRUE(!IsOffered(Slot::z2) && IsOffered(Slot::z3) && !IsOffered(Slot::z5));
    UserData::SetRoomSelectedObject(0, Slot::z3, 1);
    Parts().iterations.HideIterationButtons(false, false);
    // This call is the one held back, so z5 isn't offered although both things before it are
    // chosen.
    Parts().iterations.ShowIterationButtons();
    Settle();
    EXPECT_FALSE(IsOffered(Slot::z5));
    // The second call does open the step, but its button takes its time, hence the check before
    // and after 0.6 seconds.
    Parts().iterations.ShowIterationButtons();
    EXPECT_FALSE(IsOffered(Slot::z5)) << "a fresh step takes half a second";
    Settle(0.6);
    EXPECT_TRUE(IsOffered(Slot::z5));
}

}  // namespace
}  // namespace meta
