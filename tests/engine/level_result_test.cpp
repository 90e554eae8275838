#include "engine/rules/level_result.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"

namespace engine {
namespace {

using testing::Contains;
using testing::Not;

const Rows Pairs{"R R x B B x G G x P P"};

std::vector<std::string>& CallsOf(TestBoard& board) { return board.Session().Host().record.calls; }

TEST(LevelResult, SaysHowCloseThePlayerCame) {
    TestBoard board(Pairs, [](M3TierModel& tier) { tier.TurnLimit = 25; });
    Changeable(board.Engine().turn).turnsMaked = 12;
    auto& goals = board.Engine().goals.Tasks;
    const auto closeness = [&] {
        std::vector<std::tuple<int, int, std::string>> results;
        for (const M3TaskResult& result : board.Engine().result.AnalyticsLevelCloseness())
            results.emplace_back(result.count, result.target, result.taskKind);
        return results;
    };
    goals = {{M3TaskKind::MarbleOne, {.curProgress = 10, .targetProgress = 20, .color = M3Color::Marble3}},
             {M3TaskKind::Snow, {.curProgress = 5, .targetProgress = 5}}};
    EXPECT_THAT(closeness(), testing::ElementsAre(std::tuple(10, 20, "RedBird"), std::tuple(5, 5, "Snow"),
                                                  std::tuple(12, 25, "Turns"), std::tuple(75, 100, "Total")));
    goals = {{M3TaskKind::Honey, {.targetProgress = 0}},
             {M3TaskKind::Snow, {.curProgress = 7, .targetProgress = 7}},
             {M3TaskKind::Box, {.curProgress = 3, .targetProgress = 3}}};
    EXPECT_THAT(closeness(), Contains(std::tuple(100, 100, "Total")));
}

TEST(LevelResult, GivesStarsByScoreOrByTries) {
    TestBoard board(Pairs);
    M3EngineLine& engine = board.Engine();
    engine.scores.starScores = {1000, 2000, 3000, 4000};
    for (const auto& [score, stars] : {std::pair(999, 0), {1000, 1}, {2999, 2}, {5000, 3}}) {
        engine.scores.playerScore = score;
        EXPECT_EQ(engine.result.AcquiredStarsCount(), stars) << score;
    }
    Changeable(engine.level).levelKind = M3LevelKind::Puzzle;
    for (const auto& [attempt, stars] : {std::pair(1, 3), {2, 2}, {3, 1}, {9, 1}}) {
        Changeable(engine.level).attemptNumber = attempt;
        EXPECT_EQ(engine.result.AcquiredStarsCount(), stars) << attempt;
    }
    Changeable(engine.level).levelKind = M3LevelKind::Roulette;
    EXPECT_EQ(engine.result.AcquiredStarsCount(), 0);
}

TEST(LevelResult, CostsNothingBeforeTheFirstMove) {
    TestBoard board(Pairs);
    EXPECT_TRUE(board.Engine().result.RequestLevelQuit());
    EXPECT_THAT(CallsOf(board), Contains("FreeExitLevel"));
    EXPECT_THAT(CallsOf(board), Not(Contains("OnLevelLose")));

    board.Tap(0, 0);
    EXPECT_TRUE(board.Engine().result.RequestLevelQuit());
    EXPECT_THAT(CallsOf(board), testing::IsSupersetOf({"ShowQuitPrompt", "OnLevelLose", "ExitLoseLevel"}));
}

TEST(LevelResult, WarnsOnceOfTheLastMoves) {
    TestBoard board(Pairs, [](M3TierModel& tier) { tier.TurnLimit = 6; });
    const auto warnings = [&] { return std::ranges::count(CallsOf(board), "ShowFiveMovesTooltip"); };
    EXPECT_EQ(warnings(), 0);
    board.Tap(0, 0);
    EXPECT_EQ(warnings(), 1);
    board.Tap(0, 3);
    EXPECT_EQ(warnings(), 1);
}

}  // namespace
}  // namespace engine
