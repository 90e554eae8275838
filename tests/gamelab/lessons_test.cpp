/*
 * Plays the levels in which something new is explained and checks when the words appear, what ends
 * them and what they cost. The fixture brings a fresh game into the room; StartLevel then picks a
 * level by its number and waits until its start panel has come and gone. After that the tests tap
 * cells by row and column and read the board's answer, mainly the count of moves made.
 */
#include "auto_player/auto_player.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/boosters.h"
#include "game/profile/wallet.h"
#include "lab_test.h"
#include "meta/room/room_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/scenes.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"

// What levels explain on the board where something new comes.
namespace gamelab {
namespace {

namespace UserData = game::UserData;

class Lessons : public LabTest {
protected:
    Lessons() {
        StartGame();
        ReachRoom();
    }
    void StartLevel(int number) {
        // Levels are numbered from 1 here and from 0 in the profile, so StartLevel(25) stores
        // index 24.
        Do("set progress.levelIndex " + std::to_string(number - 1));
        using meta::UIManager;  // the windows that greet a player who has come so far
        for (meta::AnyWindow* greeting : std::initializer_list<meta::AnyWindow*>{
                 &UIManager::CreateHairOfferPopup, &UIManager::CreateOfferPopup, &UIManager::CreateRewardPopup,
                 &UIManager::CreateWeeklyBonusWindow})
            greeting->Hide();
        meta::RoomManager::Instance().PlayMainLevel(true);
        // The panel has to be seen first: waiting only for it to be gone would succeed before it
        // has even opened.
        Do("until \"Match3 Start Panel\" 10");
        Do("gone \"Match3 Start Panel\" 10");
        Do("wait 0.5");
    }
    bool IsExplaining() { return Sees("Words"); }
};

TEST_F(Lessons, BeginWithHowToWakeSomebody) {
    StartLevel(1);
    Do("at 10 500");  // beside the board
    EXPECT_TRUE(IsExplaining());
    // Each tap is one move, hence the 3 below. The words must still be there before each tap and
    // vanish after the last one.
    for (const char* place : {"tap 2 3", "tap 2 3", "tap 4 3"}) {  // some pigs, many mice, their bomb
        EXPECT_TRUE(IsExplaining()) << place;
        Do(place);
        Do("wait 4");
    }
    EXPECT_FALSE(IsExplaining());
    EXPECT_EQ(Do("board")["made"], 3);
}

TEST_F(Lessons, KeepTheirLightOnThePieceWhenTheWindowChanges) {
    StartLevel(1);
    // Mixes two screen points: 0.6 and 0.4 lie nearer to cell 2 2, 0.4 and 0.6 nearer to cell 1 1.
    // A point counts as lit when some mask in the blackout does not show there, which means that
    // the mask has its hole at this place.
    const auto isLit = [](double from, double to) {  // on the way from the first of three pigs up to the left
        const auto& level = *engine::M3EngineLine::SharedEngine;
        const auto at = [&](engine::Position cell) {
            return level.camera.WorldToScreen(level.board.WorldPosition(cell));
        };
        const platform::Vector2 place = at({2, 2}) * from + at({1, 1}) * to;
        return std::ranges::any_of(platform::Scenes::Named("Level Blackout")->Components(), [&](const auto& component) {
            const auto* hole = dynamic_cast<const stage::Mask*>(component.get());
            return hole && !hole->Shows(place);
        });
    };
    // Three shapes of about 1.78, 1.45 and 2.37 to 1. In each of them the edge of the hole must
    // fall between the two points, so a hole that stays behind or grows too large is noticed.
    for (const auto& [width, height] : {std::pair{1920, 1080}, {900, 620}, {2560, 1080}}) {
        stage::Screen::Resize(width, height);
        Do("wait 0.1");
        EXPECT_TRUE(isLit(0.6, 0.4)) << width;
        EXPECT_FALSE(isLit(0.4, 0.6)) << width;
    }
    // The size is set through a static call, so it is put back for whatever runs next.
    stage::Screen::Resize(1920, 1080);
}

TEST_F(Lessons, FindTheBoardAsItWas) {
    StartLevel(25);
    EXPECT_FALSE(IsExplaining()) << "the suitcase is still on its way";
    // The same cell is tapped twice. The first tap counts as no move and the words follow it; only
    // the second one, made under the lesson, raises the count to 1.
    Do("tap 5 4");
    Do("wait 4");
    EXPECT_TRUE(IsExplaining());
    EXPECT_EQ(Do("board")["made"], 0);
    Do("tap 5 4");
    Do("wait 4");
    EXPECT_FALSE(IsExplaining());
    EXPECT_EQ(Do("board")["made"], 1);
}

TEST_F(Lessons, ExplainTheSecondBoardBeforeItsFirstMove) {
    StartLevel(3);
    Do("tap 3 5");
    Do("gone Words 2");
    Do("wait 4");
    // Goes to the second board without winning the first. Boards are counted from 0, so tier 1
    // below is the second.
    engine::M3EngineLine::SharedEngine->lifeCycle.StartSwitchToNextTier();
    Do("until Words 10");
    EXPECT_EQ(Do("board")["tier"], 1);
    Do("tap 3 3");
    Do("gone Words 2");
    EXPECT_EQ(Do("board")["made"], 0);
}

TEST_F(Lessons, GiveEachNewBoosterAwayOnce) {
    struct Lesson {
        int level;
        const char* booster;
        const char* place;
        game::M3BoosterKind kind;
    };
    constexpr Lesson All[]{{11, "Shovel", "2 4", game::M3BoosterKind::Shovel},
                           {13, "UFO", "3 4", game::M3BoosterKind::UFO},
                           {18, "Tornado", "3 4", game::M3BoosterKind::Tornado},
                           {22, "Cross", "4 4", game::M3BoosterKind::Cross}};
    // Taken once before the loop. The data folder outlives each StartGame, so a crystal spent in
    // any of the four lessons would show in the comparison at the end.
    const int crystals = UserData::CrystalsCount();
    for (const Lesson& lesson : All) {
        SCOPED_TRACE(lesson.booster);
        StartGame();  // anew for each lesson
        ReachRoom();
        StartLevel(lesson.level);
        const auto tap = [&](const std::string& place) {
            Do("tap " + place);
            Do("wait 0.5");
        };
        const Json pieces = Do("board")["pieces"];
        tap(lesson.place);  // nothing is in hand yet
        Do(std::string("press ") + lesson.booster);
        // With the booster in hand a tap on a wrong cell must neither use it up nor end the
        // lesson. The pieces are compared after this tap, which covers the earlier tap with empty
        // hands too.
        tap("1 2");
        EXPECT_TRUE(IsExplaining());
        EXPECT_EQ(Do("board")["pieces"], pieces);
        tap(lesson.place);
        Do("wait 4");
        EXPECT_FALSE(IsExplaining());
        EXPECT_NE(Do("board")["pieces"], pieces);
        EXPECT_EQ(Do("board")["made"], 0) << "it costs no move";
        EXPECT_EQ(UserData::GetBoosterCountByKind(lesson.kind), 0);
    }
    EXPECT_EQ(UserData::CrystalsCount(), crystals);
}

TEST_F(Lessons, LeaveTheBoosterInHandWhenItsButtonIsTappedTwice) {
    StartLevel(11);
    Do("press Shovel");
    Do("wait 0.3");
    // The pointer still rests on the button that was just pressed, so this is a second click on
    // the same button.
    stage::Pointer::FeedClick(stage::Pointer::Position());
    Do("wait 0.1");
    EXPECT_EQ(engine::M3EngineLine::SharedEngine->boosters.SelectedBooster(), game::M3BoosterKind::Shovel);
}

TEST_F(Lessons, RemindOfABoosterThatIsStillFree) {
    StartLevel(11);
    Do("press Shovel");
    Do("tap 2 4");
    const auto isReminded = [&] {
        // Looks every half second for six seconds, and answers early once the tooltip is there.
        for (double waited = 0; waited < 6; waited += 0.5) {
            if (Sees("Tooltip Words")) return true;
            Do("wait 0.5");
        }
        return false;
    };
    EXPECT_FALSE(isReminded());
    // The reminder is due after the fifth move. After each of the first four the full six seconds
    // must pass without it.
    for (int made = 1; made <= 5; ++made) {
        const engine::Position move = auto_player::AutoPlayer(*engine::M3EngineLine::SharedEngine).BestMove().value();
        Do("tap " + std::to_string(move.Row) + " " + std::to_string(move.Column));
        EXPECT_EQ(isReminded(), made == 5) << made;
    }
}

TEST_F(Lessons, LeaveTheBoostersToThePlayerUntilTheNextOne) {
    // The player owns a shovel before the level starts, so there is one to take in hand once the
    // words are gone.
    UserData::SetBoosterCount(game::M3BoosterKind::Shovel, 1);
    StartLevel(35);
    Do("until Words 10");
    // Here a click beside the board does close the words, unlike in the first lesson above.
    Do("at 10 500");
    Do("gone Words 2");
    Do("press Shovel");
    EXPECT_EQ(engine::M3EngineLine::SharedEngine->boosters.SelectedBooster(), game::M3BoosterKind::Shovel);
}

}  // namespace
}  // namespace gamelab
