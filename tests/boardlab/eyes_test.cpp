/*
 * Tests the lab's ways of perceiving a game: the list of views, the log of what was shown, the
 * series of moments and the recorded sound. The fixture opens a level in its session, taps a
 * hinted move, and lets the eyes report on that same session. The last tests check that left
 * boards and repeated games leave no views behind.
 */
#include <gmock/gmock.h>

#include <map>
#include <set>

#include "boardlab/lab_eyes.h"
#include "boardlab/lab_marathon.h"
#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/highlight_data.h"
#include "platform/files.h"
#include "test_folder.h"

namespace boardlab {
namespace {

using board_watch::Json;
using testing::IsEmpty;

std::filesystem::path Level(int number) {
    return platform::Files::ContentFolder() / "levels" / ("garden_" + std::to_string(number) + ".json");
}

class Eyes : public testing::Test {
protected:
    // Taps a piece of the turn that the engine itself would highlight, so no test has to know its
    // level's layout.
    void TakeHintedMove() {
        const auto hint = session.Engine().Rule().FindTurnToHighlight({});
        ASSERT_TRUE(hint);
        session.Tap(hint->HighlightElements.front()->GetPosition());
    }

    // Each piece must have a view that a player can see.
    void ExpectAllPiecesSeen() {
        // Keyed by row and column. Hidden views aren't entered, so a piece whose only view is
        // inactive counts as unseen.
        std::map<std::pair<int, int>, bool> seen;
        for (const Json& view : eyes.Views())
            if (view["view"] == "M3ElementView" && view["active"]) seen[{view["r"], view["c"]}] = true;
        for (const engine::M3Element* piece : session.Engine().board.EnumerateElements())
            EXPECT_TRUE(seen.contains({piece->row, piece->col})) << piece->row << ", " << piece->col;
    }

    // The order matters: the eyes hold on to the session, so it is built before them and destroyed
    // after them.
    LabLook look{'B', {1920, 1080}};
    LabSession session{{}, LabLook::Presentation()};
    LabEyes eyes{session};
};

TEST_F(Eyes, SeeWhatAMoveShowsAndWhen) {
    session.Open(Level(1));
    ExpectAllPiecesSeen();
    // Seen hands out what is new since its last call. This one empties it of the opening, so the
    // counts below belong to the move alone; the last call must then find nothing.
    eyes.Seen();
    TakeHintedMove();
    session.Settle();
    ExpectAllPiecesSeen();

    std::map<std::string, int> counts;
    double last = 0;
    for (const Json& entry : eyes.Seen()) {
        ++counts[entry["what"]];
        EXPECT_GE(entry["at"], last);
        last = entry["at"];
    }
    EXPECT_GE(counts["destroy"] + counts["effect"], 1);
    EXPECT_GE(counts["sound"], 2);
    EXPECT_EQ(counts["hint"], 1);
    EXPECT_THAT(eyes.Seen(), IsEmpty());
}

// One second in steps of 0.1 makes ten moments. A set keeps each height once, so marbles that
// merely jump from row to row would give too few.
TEST_F(Eyes, WatchAMarbleFall) {
    session.Open(Level(1));
    TakeHintedMove();
    const Json moments = eyes.Watch(1, 0.1);
    ASSERT_EQ(moments.size(), 10);
    std::set<double> heights;
    for (const Json& moment : moments)
        for (const Json& view : moment)
            if (view["view"] == "M3ElementView") heights.insert(view["y"].get<double>());
    EXPECT_GT(heights.size(), 12);  // those of the rows, and some on the way
}

TEST_F(Eyes, HearAMove) {
    session.Open(Level(1));
    session.Wait(1);
    TakeHintedMove();
    const TestFolder folder;
    const Json heard = eyes.Listen(1.5, folder / "move.wav");
    EXPECT_GT(heard["peak"], 0.2);
    EXPECT_EQ(heard["turnedDown"], 0);
    // A header of 44 bytes, then 1.5 seconds of 44100 samples with two bytes each: 132344 bytes.
    EXPECT_EQ(std::filesystem::file_size(folder / "move.wav"), 44 + 2 * 44100 * 3 / 2);
}

// A board that is left in the middle of a move takes everything with it, and touches nothing of the next one.
TEST_F(Eyes, FindNothingLeftOfABoardThatWasLeft) {
    // The delays leave the move at different stages. Each time the pool must have all its views
    // back at once, and the next level must run for three seconds with all its pieces seen.
    for (const double after : {0.05, 0.4, 0.9, 1.6}) {
        SCOPED_TRACE(after);
        session.Open(Level(3));
        TakeHintedMove();
        session.Wait(after);
        session.Leave();
        EXPECT_EQ(LabEyes::Pool()["out"], 0);
        session.Open(Level(4));
        session.Wait(3);
        ExpectAllPiecesSeen();
    }
}

TEST(Marathon, LeavesNothingBehindAndNeedsNoMoreViewsForTheSameGames) {
    const LabLook look('B', {1920, 1080});
    const std::vector levels{Level(2), Level(5), Level(6), Level(8)};
    const auto once = PlayMarathon(levels, 4, 70, {});
    const auto twice = PlayMarathon(levels, 4, 70, {});
    for (const auto* round : {&once, &twice})
        for (const MarathonLevel& level : *round) EXPECT_THAT(level.faults, IsEmpty()) << level.name;
    // The first round fills the pool. If the second ends with the same count, it got by with those
    // views.
    EXPECT_EQ(twice.back().viewsMade, once.back().viewsMade);
}

}  // namespace
}  // namespace boardlab
