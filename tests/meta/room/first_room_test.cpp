/*
 * Plays the first room through the buttons a player presses, with a match port that wins a level
 * the moment it starts. A test usually calls Begin, which starts the tutorial and then enters the
 * room, and goes on with Choose to buy and WinLevel to earn. Both end by running frames for some
 * seconds, so that windows and callbacks have time to finish before the next check. The profile in
 * UserData is the shared state: some tests write to it before the room opens, to start at a later
 * point of the story.
 */
#include "game/profile/cached_rewards.h"
#include "game/profile/picture_feed.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/match_port.h"
#include "meta/ports/story_port.h"
#include "meta/room/decorating.h"
#include "meta/room/room_prices.h"
#include "meta/room/room_story.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/stage/screen.h"
#include "room_test.h"

// The first room as a stranger plays it, from the boxes to the morning.
namespace meta {
namespace {

class FirstRoom : public RoomTest {
protected:
    // Whoever plays a level wins it at once.
    struct QuickLevels : MatchPort {
        // onReady runs before the win is announced, and both happen inside the call, so the level
        // is over when PlayLevel returns. The number that onReady gives back is dropped.
        void PlayLevel(std::function<double()> onReady) override {
            ++played;
            onReady();
            ActionBus::OnAction("onLevelWin");
        }
        int played = 0;
    };

    // Starts a level and then makes the way back by hand: the reward is cached first,
    // ShowAfterLevel runs behind the loading screen, and isRoomEntered is set before
    // OnRoomEnterFromMatch3. The final six seconds carry the nested callbacks and let the 750
    // coins reach the purse, which the loop in BecomesAMorning reads right afterwards.
    void WinLevel() {
        Press("Play Button");
        Settle(3);
        UserData::CacheReward(game::RewardType::Coin, 750, false);
        UIManager::Instance().CreateLoadingScreen().Show([this] {
            Parts().levels.ShowAfterLevel();
            UIManager::Instance().HideLoadingScreen([this] {
                Parts().levels.isRoomEntered = true;
                Parts().levels.OnRoomEnterFromMatch3();
            });
        });
        Settle(6);
    }

    // The number only names the three pictures, such as 2_open, 2_taken and 2_then; it doesn't
    // select what is bought. The caller has to see to it that there are coins enough for the
    // price.
    void Choose(int number) {
        Press("Background");
        Settle(1.2);
        Picture(std::to_string(number) + "_open");
        Press("Price Holder");
        Settle(0.35);
        Picture(std::to_string(number) + "_taken");
        Settle(4);
        Picture(std::to_string(number) + "_then");
    }

    // The tutorial is configured and started before Enter, so it is already under way when the
    // room handles the entry.
    void Begin() {
        Open();
        Parts().tutorials.Config();
        Parts().tutorials.StartTutorial();
        Enter();
    }

    QuickLevels levels;
};

TEST_F(FirstRoom, LeadsToTheLevelsOnlyAsLongAsThereIsNothingToSpend) {
    Begin();
    Choose(1);
    Parts().tutorials.StartTutorial();  // as when the game starts anew
    EXPECT_TRUE(UIManager::TutorialPanel.Current());
    WinLevel();
    // The same call as before the level, but now there are 750 coins more, and the panel must stay
    // away.
    Parts().tutorials.StartTutorial();
    Settle(1);
    EXPECT_FALSE(UIManager::TutorialPanel.Current());
}

TEST_F(FirstRoom, ShowsTheWayOnAfterEachLevelOnceItIsFinished) {
    struct : StoryPort {
        // An unnamed struct can't declare a constructor, so the test has to connect the port
        // itself, before the room opens.
        void Begin() { Connect(); }
        std::optional<int> RoomOfNextMessage() const override { return 1; }
    } story;
    story.Begin();
    Begin();
    // Neither the picture nor step 411 is recorded yet, so this return from a level must not bring
    // the choice of rooms.
    Parts().levels.OnRoomEnterFromMatch3();
    Settle(4);
    EXPECT_FALSE(UIManager::CreateSelectRoomWindow.Current());
    UserData::AddInstagramPost(0, "Room_0.png");
    UserData::SetTutorialStepId(411, 0);
    UIManager::CreateSideMenu({});
    Parts().levels.OnRoomEnterFromMatch3();
    Settle(4);
    EXPECT_FALSE(UIManager::CreateSelectRoomWindow.Current()) << "not over what the player has opened";
    UIManager::CreateSideMenu.Hide();
    // Expects the window, closes it and waits as long again, so a window that came back by itself
    // would be noticed.
    const auto leave = [this] {
        Settle(9);  // until the map's cards have come to rest, and take presses
        EXPECT_TRUE(UIManager::CreateSelectRoomWindow.Current());
        UIManager::CreateSelectRoomWindow.Call("HideWindow");
        Settle(9);
        EXPECT_FALSE(UIManager::CreateSelectRoomWindow.Current()) << "until the next level or start";
    };
    // Nothing is called between closing the menu and this: the window held back by the menu comes
    // by itself.
    leave();
    EXPECT_GT(Parts().scene.hud.instagramBtn->Scale().x, 1) << "the button that leads there beckons";
    Parts().story.Continue();  // as at a start
    leave();
    Parts().levels.OnRoomEnterFromMatch3();
    Settle(1);
    // The level is asked for one second after the entry, before the window is up. The window must
    // win, which is why no level counts as played at the end.
    Parts().levels.PlayMainLevel(false);  // in a hurry
    leave();
    EXPECT_EQ(levels.played, 0);
}

TEST_F(FirstRoom, AnswersWhoChoosesSomethingElseDuringTheLessonOnTheThirdBed) {
    struct : StoryPort {
        void Begin() { Connect(); }
        bool ContainsGameplayDialogAt(int) const override { return true; }
        // The comma counts the call first and then answers that nothing was told.
        Told OnIterationMaked(int) override { return ++answers, Told::Nothing; }
        int answers = 0;
    } story;
    story.Begin();
    UserData::SetRoomSelectedObject(0, Slot::DefaultObjects_01, 0);
    Open(9000);
    Enter();
    UserData::IsRestoreTutorialStarted = true;
    // Taken after Enter, so that answers given on the way in don't pass for one to the choice.
    const int before = story.answers;
    Choose(2);
    EXPECT_GT(story.answers, before);
}

TEST_F(FirstRoom, GivesTheLessonOnTheThirdBedUntilItWasRead) {
    for (const Slot slot : {Slot::z1, Slot::z2, Slot::z3, Slot::z4}) UserData::SetRoomSelectedObject(0, slot, 0);
    Begin();  // the game has ended over the talk before it
    ASSERT_TRUE(UIManager::CreateDeliveryPopup.Current());
    const auto beginAnew = [this] {
        WindowQueueManager::Instance().ClearCurrentPopup();
        RoomManager::Instance().OnRoomEntered();
        Settle();
        return UIManager::CreateDeliveryPopup.Current();
    };
    // Takes the popup away without its Hide, as if the game had ended while it was open. The
    // lesson doesn't count as read then, and the next entry must show it again; after a real Hide
    // it must not.
    UIManager::UIPool().Despawn(*UIManager::CreateDeliveryPopup.Current());
    ASSERT_TRUE(beginAnew()) << "and once more while it was open";
    UIManager::CreateDeliveryPopup.Call("Hide");
    Settle();
    EXPECT_FALSE(beginAnew());
}

TEST_F(FirstRoom, BecomesAMorning) {
    Begin();
    Picture("0");
    Choose(1);
    const game::RoomSO& room = game::DataManager::Instance().rooms.front();
    for (int number = 2; number <= 7; ++number) {
        // Numbers start at 1 and interactions at 0, so the second choice looks up the price at
        // index 1. Levels are won until that price is covered, and the loop relies on WinLevel
        // having credited its coins before they are compared.
        const Slot next = room.GetAllInteractions()[static_cast<std::size_t>(number - 1)];
        while (UserData::CoinsCount() < FirstPriceOf(*room.Find(next))) WinLevel();
        Choose(number);
    }
    // Eleven levels at 750 coins make 8250. The count depends on the prices, the reward and the
    // starting coins, so a change to one of them can move it.
    EXPECT_EQ(levels.played, 11);
    EXPECT_TRUE(UserData::IsRoomFinished(0));

    Settle(2);
    Picture("8_camera");
    Press("Screenshot Button");
    Settle(1.5);
    EXPECT_TRUE(UserData::IsInstagramPostExist(0));
    EXPECT_TRUE(exists(folder / "hotels/screenshots/Room_0.png"));
    const std::string wallpaper = LookOf(Slot::z2);
    // Looks once a second for sixteen seconds and keeps any difference it meets, since the night
    // has passed again by the end.
    bool wasNight = false;
    for (int second = 0; second < 16; ++second) {
        Picture("9_show_" + std::to_string(second));
        Settle(1);
        wasNight |= LookOf(Slot::z2) != wallpaper;
    }
    EXPECT_TRUE(wasNight) << "the morning comes over it once more";
    EXPECT_EQ(LookOf(Slot::z2), wallpaper);
    ASSERT_TRUE(UIManager::CreateRoomCompletedPopup.Current());
    Picture("9_thanks");
    const int coins = UserData::CoinsCount();
    const int crystals = UserData::CrystalsCount();
    Press("Button");
    // Goes frame by frame, because payment and tutorial step have to change within the same frame:
    // a game ending between them would otherwise pay twice or not at all.
    for (int frame = 0; frame < 60; ++frame) {
        const bool isPaid = UserData::CrystalsCount() > crystals;
        ASSERT_EQ(isPaid, UserData::GetTutorialStepId(0) > 360) << "it is paid once, also when the game ends now";
        Settle(1.0 / 60);
    }
    Settle(4);
    EXPECT_EQ(UserData::CoinsCount(), coins + 500);
    Picture("9_done");
    // A narrow screen and a very wide one, with the finished room left open while the size
    // changes.
    for (const auto& [width, height] : {std::pair{1024, 768}, {2560, 1080}}) {
        stage::Screen::Resize(width, height);
        Settle(0.2);
        Picture("done_" + std::to_string(width));
    }
    EXPECT_THAT(errors, testing::IsEmpty());
}

}  // namespace
}  // namespace meta
