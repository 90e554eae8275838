/*
 * Tries the entrance to a room, where the player drags a sun along a slider to get in, in two
 * forms: a dialog made by UIManager and a popup shown by PopupManager. Both fixtures keep the
 * object to look into in window, and the helpers work from there, so one of the opening methods
 * must come first. What entering brings about is read from the room's list of requests, from the
 * stored profile values and from the recorded rewards. A download takes another way out: it closes
 * the window without entering and without paying.
 */
#include "meta/windows/entrance/welcome_dialog.h"

#include "framework/popups/popup_manager.h"
#include "game/profile/identity.h"
#include "game/profile/room_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/rewards_port.h"
#include "meta/start/welcome_popup.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/device.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"

namespace meta {
namespace {

using game::UserData::PolicyAcceptDate;
using testing::ElementsAre;
using testing::IsEmpty;

class WelcomeDialogTest : public MetaTest {
protected:
    // Keeps a handle that turns false when the dialog's object is gone. The returned reference
    // must not be used after that.
    WelcomeDialog& Open() {
        WelcomeDialog& dialog = UIManager::Instance().CreateWelcomeWindow();
        window = dialog.GetObject();
        Play(0.05);
        return dialog;
    }
    // Looks only at direct children of "Way", and a name that isn't there would be a null
    // dereference.
    bool IsSeen(std::string_view part) const { return Way().Child(part)->IsActive(); }
    const platform::Object& Way() const { return *window->Child("Way"); }

    // Drags the sun, and lets go at this part of its way.
    void DrawSun(double part) {
        const platform::Object& way = *Way().Child("Enter");
        const platform::Vector2 sun = way.Child("Knob")->WorldPosition();
        // The knob rests at the left end and the way's own position is its middle, so twice the
        // distance is the full length. With the way at 500 and the knob at 300 the length is 400,
        // and part 0.8 lets go at 620. The knob must be at rest for this to hold.
        const double length = 2 * (way.WorldPosition().x - sun.x);
        stage::Pointer::FeedDown(sun);
        // Ten small moves with a frame after each, so the drag is seen as a movement and not as
        // one leap.
        for (int i = 1; i <= 10; ++i) {
            stage::Pointer::FeedMove(sun + platform::Vector2{length * part * i / 10, 0});
            Play(1.0 / 60);
        }
        stage::Pointer::FeedUp(sun + platform::Vector2{length * part, 0});
        Play(1.0 / 60);
    }

    platform::Ref<platform::Object> window;
};

TEST_F(WelcomeDialogTest, TheSunOpensTheRoomOnce) {
    Open();
    EXPECT_TRUE(IsSeen("Policy"));
    // Four fifths of the way is not enough: the room is asked for nothing, and the slider goes
    // back to 0 within 0.3 seconds.
    DrawSun(0.8);
    Play(0.3);
    EXPECT_THAT(room->asked, IsEmpty()) << "it rolls back";
    EXPECT_EQ(Way().Child("Enter")->Find<views::Slider>()->Value(), 0);

    std::vector<std::string> actions;
    const auto onAction = ActionBus::Happened.Subscribe([&](auto name, const auto&) { actions.emplace_back(name); });
    // Goes past the end, which counts as arriving. The two further drags must add nothing, so each
    // request and the one action appear a single time below.
    DrawSun(1.1);
    DrawSun(1.1);
    DrawSun(0.5);  // a hand that hasn't seen yet that the way is open
    Play(1);
    // The order is checked too: the buttons are made before they are shown, and the rewards come
    // last.
    EXPECT_THAT(room->asked, ElementsAre("make buttons", "show buttons", "zoom", "tutorial", "entered",
                                         "check tutorials", "steps", "rewards"));
    EXPECT_THAT(actions, ElementsAre("welcomeDialogClosed"));
    EXPECT_FALSE(window) << "it has gone";
    // Allows 2 seconds, because the clock may move on between the acceptance and this check.
    EXPECT_NEAR(PolicyAcceptDate(), game::GameSettings::Timestamp(), 2);
    EXPECT_EQ(game::UserData::SessionsCount(), 1);
}

TEST_F(WelcomeDialogTest, WhatOpensWhileItFadesComesFromBehind) {
    Open();
    DrawSun(1);
    // Made while the dialog is fading, and so appended after it. The dialog must move back to the
    // end of the children, or the new window would cover the fade.
    platform::Object::Make("Map", &UIManager::Instance().WindowsParent());
    Play(0.1);
    // The check below dereferences the handle, so the dialog must not have finished fading yet.
    ASSERT_TRUE(window);
    EXPECT_EQ(UIManager::Instance().WindowsParent().Children().back(), &*window);
}

TEST_F(WelcomeDialogTest, WhoHasAcceptedThePolicyIsNotAskedAgain) {
    // Stands for an acceptance in the past. Continuing must neither show the policy nor replace
    // this date with the present time.
    PolicyAcceptDate = 7;
    Open().OnContinueClicked();
    EXPECT_FALSE(IsSeen("Policy"));
    EXPECT_EQ(PolicyAcceptDate(), 7);
    EXPECT_EQ(game::UserData::SessionsCount(), 0);
}

TEST_F(WelcomeDialogTest, AnOldGameHasNoWayInHoweverLateThatIsKnown) {
    QuietStart start;
    Open();
    Play(1);
    // Set only after the dialog has opened, so the drag itself has to notice it: the notice
    // appears in place of the sun, and the room is not entered.
    start.isOld = true;
    DrawSun(1.1);
    EXPECT_THAT(room->asked, IsEmpty());
    EXPECT_TRUE(window->Child("Update")->IsActive());
    EXPECT_FALSE(IsSeen("Enter"));
    EXPECT_FALSE(IsSeen("Policy"));

    // Slow enough for the download to be still running half a second later, when it has to take
    // precedence over the notice.
    world.content.bytesPerSecond = 100000;
    // A second dialog over the first; window still refers to the first, so this one is examined
    // through its own object.
    WelcomeDialog& above = UIManager::Instance().CreateWelcomeWindow();
    const auto download = above.ShowDownloadHandler("Levels");
    Play(0.5);
    EXPECT_FALSE(above.GetObject().Child("Update")->IsActive()) << "what is on its way still comes";
    // Breaks the running download. Only now does the notice about the update replace the
    // download's own display.
    platform::Device::Here().isOnline = false;
    Play(0.5);
    EXPECT_TRUE(above.GetObject().Child("Update")->IsActive()) << "also where a room lacks something";
    EXPECT_FALSE(above.GetObject().Child("Download")->IsActive());
}

TEST_F(WelcomeDialogTest, ADownloadClosesItAndPaysNothing) {
    world.content.bytesPerSecond = 100000;
    const auto download = Open().ShowDownloadHandler("Levels");
    Play(0.5);
    const auto& percent =
        *window->Child("Download")->Child("Notice")->Child("Bar")->Child("Percent")->Find<stage::TextView>();
    // Two digits without a leading zero, which rules out both 0% and 100%: the bar must be seen on
    // its way.
    EXPECT_THAT(percent.Text(), testing::MatchesRegex("[1-9][0-9]%"));
    EXPECT_FALSE(download.IsDone());
    // Enough time for the rest. The text above belongs to the window and must not be read after
    // this, as the window is gone.
    Play(4);
    EXPECT_TRUE(download.HasSucceeded());
    EXPECT_FALSE(window);
    EXPECT_THAT(room->asked, IsEmpty());
}

TEST_F(WelcomeDialogTest, AFailedDownloadCanBeTriedAgainOrLeft) {
    // Leaving asks for the previous room, so the test doesn't start in room 0.
    game::UserData::SetRoomIndex(1);
    platform::Device::Here().isOnline = false;
    const auto download = Open().ShowDownloadHandler("Levels");
    Play(0.5);
    const platform::Object& choice = *window->Child("Download")->Child("Notice")->Child("Choice");
    EXPECT_TRUE(choice.Child("Again")->IsActive());
    // A failed attempt doesn't finish the handle, because the player can still try again. Only
    // leaving ends it, and then as not succeeded.
    EXPECT_FALSE(download.IsDone());
    Press(*choice.Child("Again"));
    Play(0.2);
    EXPECT_FALSE(download.IsDone());
    Press(*choice.Child("Other Room"));
    EXPECT_TRUE(download.IsDone());
    EXPECT_FALSE(download.HasSucceeded()) << "nobody goes on building this room";
    // The callback is called next, so the test has to stop here if it was never set.
    ASSERT_TRUE(room->onReturned) << "the room was not asked to go back";
    // The test plays the room's part: the dialog closes once it is told that the return is
    // complete, and then the rewards are asked for.
    room->onReturned();
    Play(1);
    EXPECT_FALSE(window);
    EXPECT_THAT(room->asked, ElementsAre("previous room", "rewards"));
}

class WelcomePopupTest : public WelcomeDialogTest {
protected:
    // The bus is handed over first, then the popup is made known by name, and last the signal is
    // tied to it; ShowPopup relies on all three.
    WelcomePopupTest() {
        popups.Construct(signals);
        popups.Know<WelcomePopup>("Welcome Popup");
        popups.DeclareShowPopUpSignal<framework::ShowWelcomePopupSignal, WelcomePopup>();
    }
    WelcomePopup& OpenPopup() {
        auto* popup = popups.ShowPopup<WelcomePopup>(framework::ShowWelcomePopupSignal());
        // Points at the content, which has the same "Way" and "Download" below it as the dialog,
        // so the inherited helpers work unchanged.
        window = popup->GetObject().Child("Content");
        Play(0.05);
        return *popup;
    }

    // Connects itself as the rewards port and notes each payment instead of making it, so the
    // tests can count payments and see their arguments.
    struct Credits : RewardsPort {
        Credits() { Connect(); }
        void ApplyCachedRewards(game::TAnalyticsResourceFlowPlace place, bool ignoreCheckMatch3) override {
            paid.emplace_back(place, ignoreCheckMatch3);
        }
        std::vector<std::pair<game::TAnalyticsResourceFlowPlace, bool>> paid;
    } rewards;
    framework::SignalBus signals;
    framework::PopupManager& popups = UIManager::Instance().WindowsParent().Add<framework::PopupManager>();
};

TEST_F(WelcomePopupTest, OpensTheRoomEachTimeItIsCalled) {
    // Opens twice to show that nothing from the first time is left in the way: each round brings
    // the same requests and one more payment.
    for (int time = 1; time <= 2; ++time) {
        room->asked.clear();
        OpenPopup();
        DrawSun(1.1);
        EXPECT_THAT(room->asked, ElementsAre("make buttons", "tutorial", "entered", "check tutorials"));
        Play(0.6);
        EXPECT_EQ(popups.SpawnedCount(), 0U);
        EXPECT_EQ(rewards.paid.size(), time);
    }
    EXPECT_THAT(rewards.paid.front(), testing::Pair(game::TAnalyticsResourceFlowPlace::M3Main, false));
    // Unlike the dialog, the popup leaves the date of acceptance untouched, and it still reads -1.
    EXPECT_EQ(PolicyAcceptDate(), -1);
}

TEST_F(WelcomePopupTest, LogsInBeforeItDownloads) {
    QuietStart start;
    // The first attempt stops at the login and offers the same choice as a broken download. After
    // canLogIn is set, pressing "Again" carries the same handle through to success.
    const auto download = OpenPopup().ShowDownloadHandler("Levels");
    Play(0.5);
    const platform::Object& choice = *window->Child("Download")->Child("Notice")->Child("Choice");
    EXPECT_TRUE(choice.Child("Again")->IsActive()) << "nobody could log in";
    start.canLogIn = true;
    Press(*choice.Child("Again"));
    Play(4);
    EXPECT_TRUE(download.HasSucceeded());
    // As with the dialog, a download pays nothing, and the popup is put away by itself.
    EXPECT_THAT(rewards.paid, IsEmpty());
    EXPECT_EQ(popups.SpawnedCount(), 0U);
}

}  // namespace
}  // namespace meta
