/*
 * Takes levels through their whole life: opening, going from tier to tier, restarting, being left
 * halfway and being refused, and then checks that play is tied to the seed and the match rule.
 * Where the board is read at rest the tests use board.Tap; where a moment in between matters they
 * use the session's Tap and Wait, often for a list of moments so that different phases are cut
 * off. The host records the calls it gets, which shows whether something goes on after the level
 * has stopped. Reopening a level on the same session shows what an earlier one left behind.
 */
#include "engine/turn/level_life_cycle.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/turn/turn_machine.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Won by a tap on the two red marbles.
M3TierModel OneTapTier(const std::string& last, int moves = 5) {
    // The same letter ends both rows, so tiers made with different letters can be told apart: Y
    // gives R R Y above B P Y.
    return TestBoard::Tier({"R R " + last, "B P " + last}, [moves](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 2;
        tier.TurnLimit = moves;
    });
}

// Many tests tap (1, 2), the lightning L. The kite K lies right below it and the bomb E is close
// by, so one tap sets off a long chain.
const Rows ManyMoves{"R R B B", "P Y L O", "P Y K O", "G E B B"};

void Stop(TestBoard& board) {
    bool isStopped = false;
    // Stopping is a routine that needs frames to run, and here they come from the loop below, at
    // most 60 of them. The ASSERT ends this helper alone, so a test that calls it still goes on
    // after a failure.
    board.Engine().Start(board.Engine().lifeCycle.StopM3Engine([&] { isStopped = true; }));
    for (int frame = 0; frame < 60 && !isStopped; ++frame) platform::FrameLoop::RunFor(1.0 / 60);
    ASSERT_TRUE(isStopped);
}

TEST(Level, PlaysThroughItsThreeTiers) {
    // Different move limits show whose limit is in force. The first tap leaves 4 of 5 moves, yet
    // the second tier has to begin with its own 6.
    TestBoard board(TestBoard::Level(OneTapTier("Y", 5), OneTapTier("G", 6), OneTapTier("O", 7)));
    for (int tier = 0; tier < 3; ++tier) {
        EXPECT_FALSE(board.IsWon());
        EXPECT_EQ(board.TierIndex(), tier);
        EXPECT_EQ(board.MovesLeft(), 5 + tier);
        board.Tap(0, 0);
    }
    EXPECT_TRUE(board.IsWon());
}

// A screen that adds the moves at once.
class CountingUI : public DummyUI {
public:
    ScreenRect GetBoardPanel() override { return {{0, 0}, {1000, 1000}}; }
    platform::Routine AddTurnsCoroutine(int count, std::function<void()> onAdd) override {
        // Nothing is awaited; co_return alone makes this a coroutine. Its parameters are taken by
        // value, so they live as long as the routine does.
        for (; count > 0; --count) onAdd();
        co_return;
    }
};

TEST(Level, CarriesMovesOverWhenItIsAsked) {
    struct Case {
        M3LevelKind kind;
        bool resetTurns;
        int moves;
    };
    // The limit of 5 is lowered to 4 before the restart. Without a reset the main level gets those
    // 4 on top of its own 5, which makes 9. With a reset it has 5, and a puzzle has 5 even when no
    // reset is asked for.
    for (const auto& [kind, resetTurns, moves] :
         {Case{M3LevelKind::Main, false, 5 + 4}, Case{M3LevelKind::Main, true, 5},
          Case{M3LevelKind::Puzzle, false, 5}}) {
        // The engine is put together by hand here because the scene needs CountingUI as its
        // screen. The frame loop is reset first, so that the cases don't run into each other.
        platform::FrameLoop::Reset();
        plain_game::LevelHost host({.levelKind = kind});
        CountingUI ui;
        DummyVisualizer pictures;
        MatchScene scene = host.Scene(pictures);
        scene.ui = &ui;
        auto& engine = platform::Object::Make("Match 3").Add<M3EngineLine>(scene);
        M3Level level;
        level.Config(TestBoard::Level(OneTapTier("Y")), 0);
        // The level kind decides whether moves are carried over, so it is taken from the user data
        // before the level is opened.
        engine.lifeCycle.CacheLevelKindAndIndexFromUserData();
        engine.lifeCycle.OpenNewLevel(level, false, nullptr).CompleteNow();
        engine.lifeCycle.RunLevel().CompleteNow();
        engine.lifeCycle.LetPlayerPlay(true, true);
        engine.turnMachine.ChangeTurnLimitBy(-1);
        engine.lifeCycle.RestartLevel(resetTurns);
        // The restart and the added moves need frames, so the limit is read after some time has
        // passed.
        platform::FrameLoop::RunFor(5);
        EXPECT_EQ(engine.turn.turnLimit, moves);
    }
}

TEST(Level, EndsBeforeATierWithoutCells) {
    // The tier without cells ends the level, and the third tier is not reached: a single tap wins.
    TestBoard board(TestBoard::Level(OneTapTier("Y"), {}, OneTapTier("O")));
    board.Tap(0, 0);
    EXPECT_TRUE(board.IsWon());
}

TEST(Level, RestartsAtItsFirstTier) {
    TestBoard board(TestBoard::Level(OneTapTier("Y"), OneTapTier("G")));
    board.Tap(0, 0);
    ASSERT_EQ(board.TierIndex(), 1);
    board.Session().Restart();
    EXPECT_EQ(board.TierIndex(), 0);
    EXPECT_EQ(board.Now(), (Rows{"R R Y", "B P Y"}));
    board.Tap(0, 0);
    board.Tap(0, 0);
    EXPECT_TRUE(board.IsWon());
}

TEST(Level, KeepsWhatItsFirstBoardHadForTheRoom) {
    TestBoard board(TestBoard::Level(OneTapTier("Y"), OneTapTier("G")));
    // A reference, so that the count is read live: it has to survive the change to the second tier
    // and go back to 0 with the restart.
    const RoomObjects& found = board.Engine().roomObjects;
    board.Engine().roomObjects.Collect();
    board.Tap(0, 0);
    ASSERT_EQ(board.TierIndex(), 1);
    EXPECT_EQ(found.RoomObjectsCollected(), 1);
    board.Session().Restart();
    EXPECT_EQ(found.RoomObjectsCollected(), 0);
}

// Carries four pieces round with every move.
void AddABelt(M3TierModel& tier) {
    using enum M3Direction;
    struct Tile {
        Position at;
        M3Direction direction;
        std::vector<M3Direction> joins;
    };
    // The four tiles make a ring in the upper left corner: (0, 0) leads to (0, 1), then down to
    // (1, 1), left to (1, 0) and up again. Each tile joins both of its neighbours in the ring, the
    // one it leads to and the one it is fed from.
    for (const Tile& tile : {Tile{{0, 0}, Right, {Right, Down}}, Tile{{0, 1}, Down, {Down, Left}},
                             Tile{{1, 1}, Left, {Left, Up}}, Tile{{1, 0}, Up, {Up, Right}}}) {
        M3ConveyorModel& belt = tier.Conveyors.emplace_back();
        belt.Row = tile.at.Row;
        belt.Column = tile.at.Column;
        belt.Direction = tile.direction;
        belt.Connections.Directions = tile.joins;
    }
}

// A lightning, a kite and a bomb are going off meanwhile.
TEST(Level, RestartsInTheMiddleOfAnything) {
    for (const double moment : {0.0, 0.1, 0.3, 0.7, 1.1, 1.6, 2.5, 3.0}) {
        SCOPED_TRACE(moment);
        TestBoard board(ManyMoves, AddABelt);
        board.Session().Tap({1, 2});
        board.Session().Wait(moment);
        board.Session().Restart();
        // Gives leftovers of the broken-off turn the time to show. A late hit, score or step of
        // the belt would spoil one of the checks below.
        board.Settle();
        EXPECT_EQ(board.Now(), ManyMoves);
        EXPECT_EQ(board.MovesLeft(), 10);
        EXPECT_EQ(board.MovesMade(), 0);
        EXPECT_EQ(board.Score(), 0);
        EXPECT_EQ(board.State(), "PlayerTurn");
    }
}

TEST(Level, TakesNoInputWhileItsBoardMoves) {
    for (const MatchStrategyType rule : {MatchStrategyType::Tap2, MatchStrategyType::Line, MatchStrategyType::Swap}) {
        TestBoard board(ManyMoves, {}, {.rule = rule});
        board.Engine().lifeCycle.RestartLevel(true);
        board.Engine().lifeCycle.LetPlayerPlay(true, true);  // moves that were bought before the restart arrive
        // The late call to LetPlayerPlay must not end the restart early, so it still has to be
        // under way here.
        EXPECT_FALSE(board.Engine().lifeCycle.CanRestartLevel());
        // The drag is tried again on each frame of the restart, along the two marbles R R. The
        // loop relies on CanRestartLevel turning true when the restart is over.
        while (!board.Engine().lifeCycle.CanRestartLevel()) {
            board.Session().Drag({{0, 0}, {0, 1}});
            board.Session().Wait(1.0 / 60);
        }
        board.Settle();
        EXPECT_EQ(board.MovesMade(), 0) << NameOf(rule);
    }
}

TEST(Level, LeavesNothingBehindWhenItIsLeft) {
    for (const double moment : {0.0, 0.1, 0.3, 0.7, 1.1, 1.6, 2.5, 3.0}) {
        SCOPED_TRACE(moment);
        TestBoard board(ManyMoves);
        board.Session().Tap({1, 2});
        board.Session().Wait(moment);
        // An unusual speed, so that the check for 1 below shows that stopping puts the clock back.
        platform::Clock::SetScale(70);
        Stop(board);
        // Has to be a copy: a reference would grow along with the record, and the comparisons
        // below would hold whatever was called.
        const std::vector<std::string> calls = board.Session().Host().record.calls;
        board.Session().Wait(20);
        EXPECT_EQ(board.Session().Host().record.calls, calls);
        EXPECT_EQ(platform::Clock::Scale(), 1);
        EXPECT_FALSE(board.Engine().match3Container.IsActiveSelf());

        // Both calls reach an engine that has already stopped, and neither may start play or add
        // to the record.
        board.Engine().lifeCycle.LetPlayerPlay(true, true);  // moves that were bought come too late
        board.Engine().lifeCycle.RestartLevel(true);
        board.Session().Wait(5);
        EXPECT_EQ(board.Session().Host().record.calls, calls);
        EXPECT_FALSE(board.IsWon());
    }
}

TEST(Level, CanBeLeftWhileATierFollowsAnother) {
    for (const double moment : {0.5, 1.2, 2.0, 2.6, 3.4}) {
        SCOPED_TRACE(moment);
        TestBoard board(TestBoard::Level(OneTapTier("Y"), OneTapTier("G")));
        board.Session().Tap({0, 0});
        board.Session().Wait(moment);
        Stop(board);
        // The stop may come while one tier is giving way to the next. The container must not be
        // left shifted, because the next level is opened in it.
        EXPECT_EQ(board.Engine().match3Container.Position(), platform::Vector2());
        board.Session().Open(TestBoard::Level(OneTapTier("O")));
        EXPECT_EQ(board.Now(), (Rows{"R R O", "B P O"}));
        board.Tap(0, 0);
        EXPECT_TRUE(board.IsWon());
    }
}

TEST(Level, FitsItsBoardOnceWhenThePanelChanges) {
    TestBoard board(ManyMoves);
    // Opening a second level is what matters here: if the first one were still listening to
    // OnSizeChanged, SetScale would be called twice.
    board.Session().Open(TestBoard::Level(TestBoard::Tier(ManyMoves)));
    auto& host = board.Session().Host();
    // Opening the levels has left calls of its own, so the record is emptied and the count covers
    // the size change alone.
    host.record.calls.clear();
    host.ui.OnSizeChanged.Raise();
    EXPECT_EQ(std::ranges::count(host.record.calls, "SetScale"), 1);
}

// The level editor plays a level without waiting for frames.
TEST(Level, OpensInOneGo) {
    TestBoard board(ManyMoves);
    M3Level level;
    level.Config(TestBoard::Level(OneTapTier("O")), 0);
    LevelLifeCycle& life = board.Engine().lifeCycle;
    // CompleteNow takes a routine to its end on the spot, where Stop above has to run frames. The
    // order matters: the level that the board opened is stopped, then the new one is opened, run
    // and handed to the player.
    life.StopM3Engine(nullptr).CompleteNow();
    life.OpenNewLevel(level, true, nullptr).CompleteNow();
    life.RunLevel().CompleteNow();
    life.LetPlayerPlay(true, true);
    board.Settle();
    EXPECT_EQ(board.Now(), (Rows{"R R O", "B P O"}));
    life.StopM3Engine(nullptr).CompleteNow();
}

// Its fault is found only when the board is set up.
M3TierModel TierWithALostRocket() {
    return TestBoard::Tier({"R R", "B P"}, [](M3TierModel& tier) {
        // A rocket without a direction. The tier has cells and colours like a good one, so it can
        // also stand behind a playable tier and fail when its turn comes.
        NewPiece<M3RocketElementModel>(tier, 1, 1, M3ElementKind::Rocket).direction = M3Direction::None;
    });
}

TEST(Level, IsRefusedWhenItCannotBePlayed) {
    M3TierModel colourless = OneTapTier("Y");
    colourless.Colors.clear();
    // Three ways to be unplayable: a fault met at setup, no colours, and nothing at all. An empty
    // tier is refused here as the first one, while behind a tier that was won it just ends the
    // level.
    for (const M3TierModel& broken : {TierWithALostRocket(), colourless, M3TierModel()}) {
        TestBoard board(TestBoard::Level(broken));
        EXPECT_FALSE(board.Session().IsOpen());
        EXPECT_FALSE(board.Engine().level.IsTierLoaded());
        // The same session has to take a good level afterwards, with no errors kept from the
        // refused one.
        board.Session().Open(TestBoard::Level(OneTapTier("O")));
        EXPECT_THAT(board.Session().Show()["errors"], testing::IsEmpty());
        board.Tap(0, 0);
        EXPECT_TRUE(board.IsWon());
    }
}

TEST(Level, IsLeftWhenTheNextTierCannotBePlayed) {
    TestBoard board(TestBoard::Level(OneTapTier("Y"), TierWithALostRocket()));
    // The first tier is won as usual, and the fault comes up when the second is set up. By then
    // play has begun, so the level is left through the host instead of being refused at the start.
    board.Session().Tap({0, 0});
    board.Session().Wait(20);
    EXPECT_THAT(board.Session().Host().record.calls, Contains("FreeExitLevel"));
    EXPECT_THAT(board.Session().Show()["errors"], Contains(HasSubstr("The next board can't be played")));
    EXPECT_FALSE(board.IsWon());
}

TEST(Level, IsTheSameBoardWithTheSameSeed) {
    const Rows any(8, "? ? ? ? ? ? ? ?");
    for (const MatchStrategyType rule : {MatchStrategyType::Tap2, MatchStrategyType::Line, MatchStrategyType::Swap}) {
        // Returns four boards, the first one and one after each drag, so the pieces that refill
        // the board are compared as well. The drag is a corner of three cells that shifts one
        // column a move: (3, 0), (3, 1), (4, 1), then (3, 1), (3, 2), (4, 2).
        const auto play = [&](std::uint64_t seed) {
            TestBoard board(any, FillFromAbove, {.rule = rule, .seed = seed});
            std::vector<Rows> boards{board.Now()};
            for (int move = 0; move < 3; ++move) {
                board.Drag({{3, move}, {3, move + 1}, {4, move + 1}});
                boards.push_back(board.Now());
            }
            return boards;
        };
        const std::vector<Rows> boards = play(7);
        EXPECT_EQ(play(7), boards) << NameOf(rule);
        EXPECT_NE(play(8), boards) << NameOf(rule);
    }
}

TEST(Level, FollowsItsSeedWhateverWasPlayedBefore) {
    const M3LevelModel any = TestBoard::Level(TestBoard::Tier(Rows(8, "? ? ? ? ? ? ? ?"), FillFromAbove));
    for (const MatchStrategyType rule : {MatchStrategyType::Tap2, MatchStrategyType::Line, MatchStrategyType::Swap}) {
        const auto playAgain = [&](std::uint64_t first) {
            TestBoard board(any, {.rule = rule, .seed = first});
            // The first levels were made with seeds 1 and 2, and the generator is set to 7 right
            // before the second Open. Equal boards then show that nothing else of the first level
            // has an influence.
            platform::Random::Seed(7);
            board.Session().Open(any);
            return board.Now();
        };
        EXPECT_EQ(playAgain(1), playAgain(2)) << NameOf(rule);
    }
}

// The message of two bombs that go off together comes from the rule that fired them.
TEST(Level, LetsTheRuleChangeInTheMiddleOfATurn) {
    for (const double moment : {0.0, 0.1, 0.5, 1.0, 2.0}) {
        TestBoard board({"E E B P", "R P Y G", "G B B P"}, FillFromAbove, {.rule = MatchStrategyType::Line});
        board.Session().Drag({{0, 0}, {0, 1}});
        board.Session().Wait(moment);
        // Two changes in a row, while the two bombs may still be going off. The rule that fired
        // them has to finish its work, so the message comes and the turn ends although the rule
        // has been replaced twice.
        board.Session().SetRule(MatchStrategyType::Swap);
        board.Session().SetRule(MatchStrategyType::Tap2);
        board.Settle();
        EXPECT_THAT(board.Session().Host().record.calls, Contains("ShowSuperbonusMessage"));
        EXPECT_EQ(board.State(), "PlayerTurn");
    }
}

TEST(Level, KeepsItsRuleWhenAnotherIsUnknown) {
    TestBoard board(ManyMoves);
    // The second attempt shows that the first left no trace. Had the unknown value been noted as
    // the current rule, asking for it again could pass as no change and not throw.
    for (int attempt = 0; attempt < 2; ++attempt)
        EXPECT_THROW(board.Engine().SetMatchStrategy(static_cast<MatchStrategyType>(7)), std::logic_error);
    EXPECT_EQ(board.Engine().RuleType(), MatchStrategyType::Tap2);
    // The old rule must still work and not just be reported: the tap on R R counts as a move.
    board.Tap(0, 0);
    EXPECT_EQ(board.MovesMade(), 1);
}

}  // namespace
}  // namespace engine
