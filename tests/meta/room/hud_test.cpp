/*
 * Checks which popup greets the player and what the room's buttons and counters show for a given
 * profile. A test first puts the profile and the connected ports into the state it needs, opens
 * the room, and calls UpdateRoomUI where the buttons must be worked out anew. After that it runs
 * some frames and looks at what is active on the stage. Offers and WinStreak stand in for the
 * ports behind the buttons and connect as soon as they are constructed.
 */
#include <algorithm>

#include "game/profile/boosters.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/profile.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_clock.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/win_streak_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/windows/ui_manager.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "room_test.h"

namespace meta {
namespace {

// Must be alive before UpdateRoomUI asks for offers. The character offer starts switched off, so
// that a test can add one more button while the room is open.
struct Offers : OffersPort {
    Offers() { Connect(); }
    bool IsOfferShown() const override { return true; }
    bool IsCharacterOfferAvailable() const override { return hasCharacterOffer; }
    bool hasCharacterOffer = false;
};

struct WinStreak : WinStreakPort {
    WinStreak() { Connect(); }
    bool IsWinstreakActive() const override { return true; }
};

TEST_F(RoomTest, OffersAFreeNightBeforeWhatIsSold) {
    game::UserProgressModel& player = game::ChangeProfile();
    player.rooms.currentRoomIndex = 1;
    player.progress.levelIndex = 30;
    player.UserEvents.isHeloweenStarted = player.UserEvents.isHeloweenFinished = true;
    // With this, the present and the finished event out of the way, nothing else should claim the
    // first popup after Enter.
    player.dialogs.lastMessageId = -1;  // no talk is waiting
    UserData::AddBoosterCount(game::M3BoosterKind::Cross, 1, game::TAnalyticsResourceFlowPlace::None);  // nor a present
    Open();
    Enter();
    EXPECT_TRUE(UIManager::CreateWinStreakSalePopup.Current());
    EXPECT_FALSE(UIManager::CreateHeloweenPopup.Current());
}

TEST_F(RoomTest, SeparatesButtonsThatAreMoreThanTwoAndScrollsThoseThatAreTooMany) {
    Offers offers;
    WinStreak winStreak;
    // The sale ends an hour from now, so it can't run out during the test.
    UserData::WinStreakSaleEndTime = game::GameSettings::Timestamp() + 3600;
    for (const auto type : {game::OfferType::Hairs, game::OfferType::Starter}) UserData::SetCurrentOffer(type, 0);
    Open();
    Parts().scene.hud.UpdateRoomUI();
    Settle(0.1);
    EXPECT_TRUE(IsSeen("Win Streak Button"));
    EXPECT_TRUE(UserData::WinStreakStarted());
    EXPECT_FALSE(IsSeen("Breakers")) << "between two";

    offers.hasCharacterOffer = true;
    // The third button arrives while the UI is hidden. The breakers must be right once it is shown
    // again, without a further UpdateRoomUI.
    UIManager::Instance().SetUIState(false);
    Parts().scene.hud.UpdateRoomUI();
    Settle(0.1);
    UIManager::Instance().SetUIState(true);
    Settle(0.1);
    EXPECT_TRUE(IsSeen("Breakers")) << "also what came while nobody saw it";
    EXPECT_FALSE(IsSeen("Right Arrow")) << "all are in sight";
    EXPECT_FALSE(Find("Right Menu")->Find<stage::PointerTarget>()->IsOn()) << "the room behind takes the finger";
    Picture("three_buttons");

    // Switches on the buttons that have no offer behind them too, just to have more than fit.
    for (platform::Object* button : Find("Right Buttons")->Children()) button->SetActive(true);
    Settle(0.1);
    EXPECT_TRUE(IsSeen("Right Arrow"));
    Picture("six_buttons");

    // Drags in 19 moves of 20 units with a few frames after each, so the list can follow the
    // finger, and lets go at 380, exactly where the last move ended.
    const platform::Vector2 finger = Find("Right Menu")->WorldPosition();
    stage::Pointer::FeedDown(finger);
    for (int i = 1; i < 20; ++i) {
        stage::Pointer::FeedMove(finger + platform::Vector2{0, 20.0 * i});
        Settle(0.02);
    }
    stage::Pointer::FeedUp(finger + platform::Vector2{0, 380});
    Settle();
    EXPECT_FALSE(IsSeen("Right Arrow")) << "its end is in sight";
    Picture("six_buttons_end");
}

TEST_F(RoomTest, ShowsWhenTheNextLifeComesAndThatLivesAreEndless) {
    // Takes away a full set of lives, because the countdown is for a life still missing.
    UserData::AddLives(-UserData::MaxLives, false);
    Open();
    Parts().scene.hud.UpdateRoomUI();
    Settle(1);
    EXPECT_FALSE(IsSeen("Endless"));
    // Puts the last gained life five minutes into the past. Only the first two characters of the
    // time are compared, so the rest may run on while frames pass.
    UserData::CacheLastIncLiveDate(game::PlainTimestamp() - 300);
    Settle(1);
    EXPECT_EQ(Parts().scene.hud.liveCounter->Time().substr(0, 2), "15");
    UserData::AddInfinityLives(3600);
    Settle(1);
    EXPECT_TRUE(IsSeen("Endless"));
    Picture("endless_lives");
}

TEST_F(RoomTest, TakesAPressOnTheEdgeOfThePlus) {
    Open();
    // The point lies 30 units beside the middle of the plus, in the plus's own coordinates. The
    // press must go to the whole crystal counter, so its edge needs no precise aim.
    const stage::PointerTarget* taker = stage::PointerTargets::TopAt(Find("Plus")->ToWorld({30, 0}));
    ASSERT_TRUE(taker);
    EXPECT_EQ(taker->GetObject().Name(), "Crystals");
}

TEST_F(RoomTest, LetsARunningStreakHideTheCalendar) {
    // Copies the registered button and changes nothing but isOn, so the calendar shows whatever
    // the date is. The button has to be registered already, since the result of the search is
    // dereferenced at once.
    RoomButton calendar = *std::ranges::find(RoomButtons::All(), "Weekly Button", &RoomButton::view);
    calendar.isOn = [] { return true; };
    RoomButtons::Add(calendar);
    Open();
    Parts().scene.hud.UpdateRoomUI();
    Settle(0.1);
    EXPECT_TRUE(IsSeen("Weekly Button"));

    // Connected only now, so the first half runs without a streak and proves that the calendar
    // would be visible otherwise.
    WinStreak winStreak;
    UserData::WinStreakSaleEndTime = game::GameSettings::Timestamp() + 3600;
    Parts().scene.hud.UpdateRoomUI();
    Settle(0.1);
    EXPECT_FALSE(IsSeen("Weekly Button"));
}

}  // namespace
}  // namespace meta
