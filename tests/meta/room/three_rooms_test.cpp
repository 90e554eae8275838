/*
 * Checks the shipped rooms by living through them: choices go into the profile, the scene is built
 * from it, and the pictures on the stage are compared with what should be seen. Visit sets up a
 * room with some choices made; a test then stores another one, raises an action or moves the story
 * on, and lets time run with Settle. The first two tests need no scene and reckon with the loaded
 * room data alone.
 */
#include <algorithm>
#include <utility>

#include "game/databases/db_manager.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/room_building.h"
#include "meta/room/room_prices.h"
#include "meta/room/room_story.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "room_test.h"

// What the rooms of the house have in common, as they are shipped.
namespace meta {
namespace {

using game::DataManager;
using game::RoomSO;

class ThreeRooms : public RoomTest {
protected:
    // In a room with so many choices made.
    void Visit(int room, int choices) {
        // The profile is filled before the scene is opened or rebuilt, so the room comes up with
        // these choices in place. Earlier choices are not cleared.
        UserData::SetRoomIndex(room);
        const std::vector<Slot> slots = DataManager::Instance().GetRoomByIndex(room)->GetAllInteractions();
        // Looks are dealt out in turn: five choices give the slots 0, 1, 2, 0, 1. There may be no
        // more choices than the room has slots.
        for (int i = 0; i < choices; ++i)
            UserData::SetRoomSelectedObject(room, slots[static_cast<std::size_t>(i)], i % 3);
        // The exchange gives false on the first call, which opens the scene and leaves; afterwards
        // the open scene only has its room set up anew.
        if (!std::exchange(isOpen, true)) return Open();
        Parts().building.SetupRoom({}, false);
        Settle(0.5);
    }
    static const stage::SpriteView& Shown(std::string_view name) { return *Find(name)->FindBelow<stage::SpriteView>(); }

    bool isOpen = false;
};

TEST_F(ThreeRooms, LastAsLongAsTheLevels) {
    const int all = DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main);
    const std::vector<RoomSO>& rooms = DataManager::Instance().rooms;
    EXPECT_LE(LevelsThatPayFor(rooms).back(), all)
        << "somebody who never has a move left would be stuck before the last choice";
    // The first entry must lie from 9 to 11, the second from 23 to 25. With 100 levels the last
    // would have to be 96 or later, so that the choices don't run out long before the levels do.
    const std::vector<int> usual = LevelsThatPayFor(rooms, 60);
    ASSERT_GE(usual.size(), 3);
    EXPECT_NEAR(usual[0], 10, 1);
    EXPECT_NEAR(usual[1], 24, 1);
    EXPECT_GT(usual.back(), all - 5);
}

TEST_F(ThreeRooms, LoseNoCoinsToTheRoomOfTheSeason) {
    const RoomSO& season = DataManager::Instance().rooms.back();
    ASSERT_TRUE(season.isEvent);
    for (const Slot slot : season.GetAllInteractions()) EXPECT_EQ(FirstPriceOf(*season.Find(slot)), 0);
}

TEST_F(ThreeRooms, LetTheMorningInWithEachChoice) {
    for (int room : {1, 2}) {
        const auto slots = DataManager::Instance().GetRoomByIndex(room)->GetAllInteractions();
        Visit(room, 0);
        double night = Shown("Night").GetColor().a;
        EXPECT_EQ(night, 1);
        for (const Slot slot : slots) {
            UserData::SetRoomSelectedObject(room, slot, 0);
            ActionBus::OnAction("onIterationMaked");
            // Time for the fade before it is measured. A choice that leaves the alpha where it was
            // fails, even if the last one arrives at 0.
            Settle(2.5);
            EXPECT_LT(Shown("Night").GetColor().a, night) << room << " " << platform::NameOf(slot);
            night = Shown("Night").GetColor().a;
        }
        EXPECT_EQ(night, 0) << "the garden stands in the window";
        EXPECT_EQ(Find("Room")->Find<stage::Group>()->GetColor(), platform::Color());
    }
}

TEST_F(ThreeRooms, HaveSomebodyWhoGetsUp) {
    Visit(1, 0);
    EXPECT_EQ(Shown("Gustav").GetSprite()->name, "gustav_asleep");
    UserData::SetRoomSelectedObject(1, Slot::z1, 0);
    ActionBus::OnAction("onIterationMaked");
    Settle(5);
    EXPECT_EQ(Shown("Gustav").GetSprite()->name, "gustav_neutral");
}

TEST_F(ThreeRooms, AreSeenWholeBeforeAWindowLiesOverThem) {
    Visit(1, 6);
    const std::string floor = LookOf(Slot::z6);
    Parts().finishShow.ShowRoomFinishAnim();
    // Any other picture in z6 sets this back to 0, so what remains at the end is the unbroken
    // stretch just before the action: 0.9 to 1.1 seconds.
    int whole = 0;  // for so many tenths of a second
    while (std::ranges::count(actions, "finishAnimationCompleted") == 0) {
        Settle(0.1);
        whole = LookOf(Slot::z6) == floor ? whole + 1 : 0;
        ASSERT_LT(whole, 100);
    }
    EXPECT_NEAR(whole, 10, 1);
}

TEST_F(ThreeRooms, ShowNothingInTheEndThatWasNeverThere) {
    // A reference, so the step disappears from the loaded data itself, and it has to go before
    // Visit builds the room.
    std::vector<game::RoomIterationQueueModel>& steps = DataManager::Instance().rooms[1].iterations;
    std::erase_if(steps, [](const auto& step) { return step.types.front() == Slot::z5; });
    Visit(1, 5);
    ASSERT_EQ(LookOf(Slot::z5), "");
    Parts().finishShow.ShowRoomFinishAnim();
    while (std::ranges::count(actions, "finishAnimationCompleted") == 0) {
        Settle(0.1);
        ASSERT_EQ(LookOf(Slot::z5), "");
    }
}

TEST_F(ThreeRooms, EndOnceTheirScriptHasShownTheMap) {
    Visit(1, 5);
    Parts().tutorials.Config();
    EXPECT_FALSE(Parts().tutorials.IsRoomEnding());
    // From here on only the profile changes, and IsRoomEnding has to notice without another
    // Config: the choice in z6 begins the ending, step 412 finishes it.
    UserData::SetRoomSelectedObject(1, Slot::z6, 0);
    EXPECT_TRUE(Parts().tutorials.IsRoomEnding());
    UserData::SetTutorialStepId(411, 1);
    EXPECT_TRUE(Parts().tutorials.IsRoomEnding()) << "also after a start";
    UserData::SetTutorialStepId(412, 1);
    EXPECT_FALSE(Parts().tutorials.IsRoomEnding());
}

TEST_F(ThreeRooms, HaveGuestsWhenTheyAreDone) {
    for (const int room : {1, 2}) {
        Visit(room, 5);
        for (const char* guest : {"Bramble", "Presto", "Wakeys", "Snooze"})
            EXPECT_FALSE(Shown(guest).IsVisible()) << room << guest;
        UserData::SetRoomSelectedObject(room, Slot::z6, 0);
        // No action is raised here; the stored choice alone has to bring the guests within a tenth
        // of a second.
        Settle(0.1);
        for (const char* guest : {"Bramble", "Presto", "Wakeys", "Snooze"})
            EXPECT_TRUE(Shown(guest).IsVisible()) << room << guest;
    }
}

TEST_F(ThreeRooms, ShowWhoLivesAboveOnlyInTheEnd) {
    Visit(2, 5);
    EXPECT_FALSE(Shown("Ada").IsVisible());
    UserData::SetRoomSelectedObject(2, Slot::z6, 0);
    UserData::LastMessageId = 420;
    Settle(0.1);
    EXPECT_FALSE(Shown("Ada").IsVisible()) << "the hatch is still to open";
    UserData::LastMessageId = 421;
    Settle(0.1);
    EXPECT_TRUE(Shown("Ada").IsVisible());
}

TEST_F(ThreeRooms, GoOnWithTheStoryWhereItWasAfterAnUpdate) {
    struct {
        const char* who;
        int room, choices;
        bool hasHeardAll;
    } players[]{{"in the middle of a talk", 0, 3, false},
                {"between two talks", 0, 3, true},
                {"on the way to the next room", 0, 7, true},
                {"behind the end", 2, 6, true}};
    game::DialogsService& story = *game::DBManager::Instance().dialogsDB;
    for (const auto& player : players) {
        SCOPED_TRACE(player.who);
        Visit(player.room, player.choices);
        std::vector<game::DBMessage> talk = story.GetAllMessagesForRoom(player.room);
        std::erase_if(talk, [&](const game::DBMessage& line) { return line.iterationId != player.choices; });
        // Half of a talk with six lines is three, so the fourth is next. A single line would give
        // 0, which the assertion below refuses.
        const std::size_t heard = player.hasHeardAll ? talk.size() : talk.size() / 2;
        ASSERT_GT(heard, 0);
        for (std::size_t i = 0; i < heard; ++i) UserData::UpdateLastMessageIdForDialog(talk[i].dialogId, talk[i].id);
        const int next = player.hasHeardAll ? std::max(talk.back().nextMessageId, talk.back().id + 1) : talk[heard].id;
        UserData::LastMessageId = next;
        UserData::NeedToRestoreDialogs = true;
        Parts().story.CheckNextMessageIdForRoom();
        EXPECT_EQ(UserData::LastMessageId(), next);
        EXPECT_TRUE(UserData::IsMessageAlreadyShowed(talk.front().dialogId, talk.front().id));
    }
}

}  // namespace
}  // namespace meta
