/*
 * Plays a move or two and checks what the goals of the level and the quests outside it have
 * counted, how goals steer kites, and what the cheats do. Goals are set in the tier model before
 * play: the first through Marble1Color and Marble1Goal, the second through Task2Kind and
 * Marble2Goal. Quests are added to the list of the running engine instead. Cheats are called on
 * the engine directly, so where they change pieces the board has to settle before it is read.
 */
#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/rules/cheats.h"
#include "engine/rules/goal_progress.h"

namespace engine {
namespace {

TEST(Goals, CountMarblesOfOneColourTwiceWhenTwoAskForThem) {
    TestBoard board({"R R R x O O"}, [](M3TierModel& tier) {
        // Both goals want the colour drawn as R. Three marbles give the first 3 of 9 and fill the
        // second at 2 of 2, so one goal is still open and the level goes on.
        tier.Marble1Color = tier.Marble2Color = M3Color::Marble3;
        tier.Marble1Goal = 9;
        tier.Marble2Goal = 2;
        tier.Task2Kind = M3TaskKind::MarbleTwo;
    });
    board.Tap(0, 0);
    EXPECT_EQ(board.Progress(M3TaskKind::MarbleOne), 3);
    EXPECT_EQ(board.Progress(M3TaskKind::MarbleTwo), 2);  // no more than was asked for
    EXPECT_FALSE(board.IsWon());
}

TEST(Goals, AreFedFromTheBonusThatTheMarblesMake) {
    TestBoard board({"R R R R R R R R"}, [](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 20;
    });
    // The tapped cell is where the bonus appears. The flights have to start there and not where
    // each marble lay, which for the one in column 7 is five columns away.
    const double bonus = board.Engine().board.WorldPosition({0, 2}).x;
    std::vector<double> from;
    board.Session().Host().onlookers.onFlight = [&](const M3FlyingUIObject& object) { from.push_back(object.pos.x); };
    board.Tap(0, 2);
    EXPECT_THAT(from, testing::AllOf(testing::SizeIs(8), testing::Each(testing::DoubleNear(bonus, 0.01))));
}

TEST(Goals, WinWithTheLastMove) {
    TestBoard board({"R R R x O O"}, [](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 3;
        // The tap spends the single move and fills the goal at once, so a full goal has to
        // outweigh having no move left.
        tier.TurnLimit = 1;
    });
    board.Tap(0, 0);
    EXPECT_TRUE(board.IsWon());
}

TEST(Goals, CountForTheQuestsOutsideTheLevel) {
    TestBoard board({"R R X x O O"}, [](M3TierModel& tier) { PieceOf(tier, 0, 2).Kind = M3ElementKind::GoldGround; });
    // The reference leads to the engine's own list, so the tap counts for the quests added here
    // and the numbers can be read back from it.
    auto& quests = Changeable(board.Engine().goals.GetQuests());
    for (const QuestKind kind : {QuestKind::Gold, QuestKind::Ground, QuestKind::Blocker, QuestKind::Box})
        quests.push_back({.kind = kind, .targetCount = 9});
    quests.push_back({.kind = QuestKind::Marble, .targetCount = 9, .color = M3Color::Marble3});
    board.Tap(0, 0);
    std::vector<int> counts;
    for (const Quest& quest : quests) counts.push_back(quest.currentCount);
    EXPECT_THAT(counts, testing::ElementsAre(1, 1, 1, 0, 2));
}

// Each piece is hit by a bomb, whose own quests are left out.
TEST(Goals, CountEachPieceByItsKind) {
    using enum M3ElementKind;
    struct Case {
        M3ElementKind piece;
        M3TaskKind goal;
        // Names of the quests that have counted, in the order of the QuestKind members, since the
        // quests are added and read in that order. A space follows each name.
        const char* quests;
    };
    for (const Case& hit : {
             Case{Trash, M3TaskKind::Trash, "Trash "},
             Case{Box, M3TaskKind::Box, "Box Blocker "},
             Case{Fireworks, M3TaskKind::Fireworks, "Box Kite Blocker "},
             Case{Granite, M3TaskKind::Granite, "Blocker Granite "},
             Case{Ground, M3TaskKind::Ground, "Blocker Ground "},
             Case{GoldGround, M3TaskKind::Gold, "Gold Blocker Ground "},
             Case{Bush, M3TaskKind::Bush, "Bush Blocker "},
             Case{IceCube, M3TaskKind::Ice, "Blocker Ice "},
             Case{Shell, M3TaskKind::Shell, "Blocker Shell "},
             Case{Cake, M3TaskKind::Cake, "Blocker Cake "},
             Case{Jar, M3TaskKind::Jar, ""},
             Case{JewelryBox, M3TaskKind::JewelryBox, "Blocker JewelryBox "},
             Case{Pinata, M3TaskKind::Pinata, ""},
             Case{ClueBlocker, M3TaskKind::ClueBlocker, ""},
             Case{RollWallpaper, M3TaskKind::RollWallpaper, ""},
             Case{Kite, M3TaskKind::Kite, "Kite "},
             Case{EvoBomb2, M3TaskKind::EvoBomb2, "EvoBomb2 "},
             Case{BoxWithBolts, M3TaskKind::BoxWithBolts, ""},
         }) {
        TestBoard board({"E x X x x x O O"}, [&](M3TierModel& tier) {
            PieceOf(tier, 0, 2).Kind = hit.piece;
            tier.Task2Kind = hit.goal;
            // Progress stops at what was asked for, so with a goal of 1 a piece that was counted
            // twice would still show 1.
            tier.Marble2Goal = 2;
        });
        auto& quests = Changeable(board.Engine().goals.GetQuests());
        for (const auto& [kind, name] : platform::EnumMembers<QuestKind>)
            quests.push_back({.kind = kind, .targetCount = 9});
        board.Tap(0, 0);
        std::string counted;
        for (const Quest& quest : quests)
            if (quest.currentCount > 0 && quest.kind != QuestKind::BonusBlow && quest.kind != QuestKind::EvoBomb3)
                counted += NameOf(quest.kind) + ' ';
        EXPECT_EQ(board.Progress(hit.goal), 1) << NameOf(hit.piece);
        EXPECT_EQ(counted, hit.quests) << NameOf(hit.piece);
    }
}

// A kite prefers what a goal still needs, and of that what finishes the goal. It can't harm rockets.
TEST(Goals, GuideKites) {
    struct Case {
        M3TaskKind goal;
        M3ElementKind wanted;
        int lives = 9;
    };
    // Columns 2 and 4 both hold a piece, and the kite has to choose column 4. When Box is the goal
    // both are boxes, and the one with 1 life is preferred to the one with 9 because the hit
    // finishes it.
    for (const Case& kite :
         {Case{M3TaskKind::Rocket, M3ElementKind::Box}, Case{M3TaskKind::Jar, M3ElementKind::Jar},
          Case{M3TaskKind::Cake, M3ElementKind::Cake}, Case{M3TaskKind::Box, M3ElementKind::Box, 1},
          Case{M3TaskKind::Ice, M3ElementKind::IceCube, 2}, Case{M3TaskKind::Trash, M3ElementKind::Trash, 1}}) {
        TestBoard board({"K x X9 x X9 x O O"}, [&](M3TierModel& tier) {
            PieceOf(tier, 0, 4).Kind = kite.wanted;
            PieceOf(tier, 0, 4).Lives = kite.lives;
            tier.Task2Kind = kite.goal;
            tier.Marble2Goal = 1;
            if (kite.goal != M3TaskKind::Rocket) return;
            // Takes the place of the box in column 2. The goal asks for rockets, yet the kite has
            // to pass this one by and hit the box in column 4.
            auto& rocket = NewPiece<M3RocketElementModel>(tier, 0, 2, M3ElementKind::Rocket);
            rocket.rocketTaskAmount = 9;
            rocket.Color = M3Color::Marble5;
        });
        board.Tap(0, 0);
        // A piece without lives is gone and At finds nothing, which is read as 0: the box with 1
        // life ends at 0, the jar with 9 at 8.
        EXPECT_EQ(board.At(0, 4) ? board.At(0, 4)->lives : 0, kite.lives - 1) << NameOf(kite.goal);
        EXPECT_EQ(board.Session().Show()["errors"].size(), 0u);
    }
}

TEST(Goals, GuideKitesToWhatCoversOrHoldsAPiece) {
    const TestBoard::Change wishes[] = {
        [](M3TierModel& tier) {
            CellOf(tier, 1, 4).Blocker = {{M3BlockerKind::kCell, 9}, M3CellBlockerKind::Snow};
        },
        [](M3TierModel& tier) {
            PieceOf(tier, 1, 4).Blocker = {{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Vine};
            tier.Task2Kind = M3TaskKind::Vine;
        },
        [](M3TierModel& tier) {
            // The box below stands in the cell with the exit, so breaking it opens the way for the
            // souvenir.
            NewPiece<M3ElementModel>(tier, 0, 4, M3ElementKind::Souvenir);
            CellOf(tier, 1, 4).HasExit = true;
        },
        [](M3TierModel& tier) {
            // The mold asks for nine pieces of trash, and the trash in the cell below it can give
            // one.
            auto& mold = NewPiece<M3MoldElementModel>(tier, 0, 4, M3ElementKind::Mold);
            mold.MoldKind = M3MoldKind::Trash;
            mold.Count = 9;
            mold.IsCounter = true;
            PieceOf(tier, 1, 4).Kind = M3ElementKind::Trash;
        },
    };
    for (const TestBoard::Change& wish : wishes) {
        TestBoard board({"x x x x O x O O", "K x #9 x X9 x x x"}, wish);  // without a wish kites take the ground
        board.Tap(1, 0);
        // Ground that still has 9 lives means that the kite flew elsewhere. The message is the
        // index of the wish, which works because the loop variable is a reference into the array.
        EXPECT_EQ(board.At(1, 2)->lives, 9) << &wish - wishes;
    }
}

TEST(Cheats, WinWithEveryStar) {
    TestBoard board({"R R"});
    board.Engine().cheats.CheatWin();
    EXPECT_TRUE(board.IsWon());
    EXPECT_GT(board.Score(), board.Session().Show()["starScores"].back());
}

// Who goes on with more moves still has the level's time.
TEST(Cheats, LoseAllMovesButNoTime) {
    TestBoard board({"R R"}, [](M3TierModel& tier) {
        tier.TurnLimit = 0;
        tier.TimeLimit = 60;
    });
    board.Engine().cheats.CheatLose();
    EXPECT_EQ(board.State(), "Lose");
    EXPECT_FALSE(board.Engine().turn.IsOutOfLimit());
}

TEST(Cheats, TurnAPieceIntoOneBonusAfterTheOther) {
    TestBoard board({"R x O O"});
    std::string ring;
    for (int press = 0; press < 6; ++press) {
        // With None each press gives the next bonus of the ring: K, I, S, E, L, and at the sixth a
        // marble again. The piece is looked up anew for every press and not kept, as a press may
        // replace it.
        board.Engine().cheats.CheatBonus(*board.At(0, 0), M3ElementKind::None);
        board.Settle();
        ring += board.Word(board.At(0, 0));
    }
    EXPECT_EQ(ring.substr(0, 5), "KISEL");
    EXPECT_EQ(board.At(0, 0)->kind, M3ElementKind::Marble);
}

TEST(Cheats, RemovePiecesForGood) {
    TestBoard board({"x B x x R P R x R O R x G G",  //
                     "B P B x x x x x x x x x x x"},
                    [](M3TierModel& tier) {
                        PieceOf(tier, 0, 5).Blocker =
                            M3ElementBlockerModel{{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Vine};
                        PieceOf(tier, 0, 9).Kind = M3ElementKind::IceBomb;
                        PieceOf(tier, 0, 9).TimerValue = 1;
                    });
    Cheats& cheats = board.Engine().cheats;
    cheats.StartRemovingMode();
    for (const Position at : {Position{1, 1}, {0, 5}, {0, 9}}) cheats.TryProcessRemove(*board.At(at.Row, at.Column));
    cheats.FinishRemovingMode();
    // Once the board has come to rest, B has dropped from (0, 1) to (1, 1), where it makes three
    // with its neighbours. The tap then clears them together.
    board.Settle();
    board.Tap(1, 0);
    EXPECT_EQ(board.Now()[1], ". . . x x x x x x x x x x x") << "the marble that fell belongs to the group";
    EXPECT_EQ(board.Now()[0], "x . x x R . R x R . R x G G");
    // Columns 4 and 6 lie beside the removed vine, 8 and 10 beside the removed ice bomb, whose
    // timer stood at 1. A piece that still took part in the move after its removal could leave a
    // cover there.
    for (const int column : {4, 6, 8, 10}) EXPECT_FALSE(board.At(0, column)->blocker) << column;
}

}  // namespace
}  // namespace engine
