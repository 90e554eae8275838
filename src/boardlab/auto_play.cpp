/*
 * Lets the automatic player play levels through a LabSession and sums up the results. PlayAlone
 * repeats one cycle: choose a move, tap it, run frames until the engine waits for the player
 * again, then count the pieces that have gone. PlayOften builds a new session for each seed, gives
 * it to PlayAlone and adds up the AutoGame values. The clock and the frame loop are reached
 * through static calls and shared by the games, which run one after another.
 */
#include "boardlab/auto_play.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <functional>
#include <map>
#include <stdexcept>
#include <unordered_set>

#include "auto_player/auto_player.h"
#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/goal_progress.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace boardlab {
namespace {

constexpr double FrameTime = 1.0 / 60;
// Both limits turn a game that would never stop into an exception: this one is clock time since
// the tap, the next one the number of moves in a game.
constexpr double LongestTurn = 180;
constexpr int MostMoves = 1000;

void RunFrame(double speed) {
    // A scale other than 1 is left alone, so a speed already set isn't set again in each frame.
    if (platform::Clock::Scale() == 1) platform::Clock::SetScale(speed);  // each new board sets it back
    platform::FrameLoop::RunFrame(FrameTime);
}

// Collects numbers instead of pointers, so a set taken before a move can still be compared once
// pieces have left the board.
std::unordered_set<int> PiecesOn(const engine::Board& board) {
    std::unordered_set<int> numbers;
    for (const engine::M3Element* piece : board.EnumerateElements()) numbers.insert(piece->number);
    return numbers;
}

// Goals weigh by their size: 10 of 10 and 15 of 30 leave 15 of 40, so 0.375. A goal that is
// overfilled counts as 0 missing and can't make up for another one.
double Missing(const engine::GoalProgress& goals) {
    double asked = 0;
    double missing = 0;
    for (const auto& [kind, task] : goals.GetTasks()) {
        asked += task.targetProgress;
        missing += std::max(0, task.targetProgress - task.curProgress);
    }
    return asked > 0 ? missing / asked : 0;
}

std::string NameOfGoal(engine::M3TaskKind kind, const engine::M3Task& task) {
    using enum engine::M3TaskKind;
    const bool isMarble = kind == MarbleOne || kind == MarbleTwo || kind == MarbleThree;
    return isMarble ? engine::M3DataHelper::ColorSuffix(task.color) : std::string(platform::NameOf(kind));
}

// Compares shares, not counts: 5 of 10 lacks 0.5 and beats 30 of 40, which lacks 0.25. On a tie
// the goal met first stays, and with no goal short the name is empty.
std::string MostMissed(const engine::GoalProgress& goals) {
    std::string missed;
    double most = 0;
    for (const auto& [kind, task] : goals.GetTasks()) {
        const double part = task.IsFinished() ? 0 : 1 - static_cast<double>(task.curProgress) / task.targetProgress;
        if (part <= most) continue;
        most = part;
        missed = NameOfGoal(kind, task);
    }
    return missed;
}

// The most often missed first.
nlohmann::ordered_json InOrder(const std::map<std::string, int>& missed) {
    std::vector<std::pair<std::string, int>> goals(missed.begin(), missed.end());
    // The map hands the goals over by name and the sort is stable, so equal counts stay in
    // alphabetical order. The ordered JSON then keeps this order, where the plain kind would sort
    // by key.
    std::ranges::stable_sort(goals, std::greater<>(), &std::pair<std::string, int>::second);
    nlohmann::ordered_json json = nlohmann::ordered_json::object();
    for (const auto& [goal, games] : goals) json[goal] = games;
    return json;
}

double Rounded(double value) { return std::round(value * 10) / 10; }

}  // namespace

// The player and the engine reference both come from the open session, so the level has to stay
// open during the whole call. Failures, such as a rule other than Tap2 or a move that can't be
// found, come out as std::runtime_error.
AutoGame PlayAlone(LabSession& session, AutoStyle style, double speed) {
    if (!session.IsOpen()) throw std::runtime_error("the level can't be opened");
    const engine::M3EngineLine& engine = session.Engine();
    if (engine.RuleType() != engine::MatchStrategyType::Tap2)
        throw std::runtime_error("the automatic player knows the tap rule only");
    const auto_player::AutoPlayer player(session.Engine());
    platform::Random random = platform::Random::New();
    const double start = platform::Clock::Now();
    AutoGame game;
    for (int moves = 0; !session.HasEnded(); ++moves) {
        if (moves == MostMoves) throw std::runtime_error("the level has no end; how many moves may it take?");
        // Learning tosses a coin for each move anew; the other two styles never reach the toss.
        const bool isLooking = style == AutoStyle::Careful || (style == AutoStyle::Learning && random.Coin());
        const std::optional<engine::Position> move = isLooking ? player.BestMove() : player.AnyMove(random);
        const int made = engine.turn.turnsMaked;
        const int tier = engine.level.tierIndex;
        std::unordered_set<int> gone = PiecesOn(engine.board);
        if (move) session.Tap(*move);
        // The tap has to raise turnsMaked before any frame runs. If it didn't count as a move, the
        // loop would wait for a turn that never began, so the game stops here.
        if (!move || engine.turn.turnsMaked == made) throw std::runtime_error("the automatic player finds no move");
        const double moved = platform::Clock::Now();
        do {
            RunFrame(speed);
            if (!game.isWon && session.Host().IsWon()) {
                // Taken in the first frame that reports the win and not again, so later changes of
                // turnLimit while the level runs out don't matter.
                game.isWon = true;
                game.movesLeft = engine.turn.turnLimit;
            }
            if (platform::Clock::Now() > moved + LongestTurn) throw std::runtime_error("the turn has no end");
        } while (engine.turn.GameState() != engine::M3GameState::PlayerTurn && !session.HasEnded());
        RunFrame(speed);
        // A new tier brings another board, on which all the old pieces would seem to be gone. So a
        // move that ends a tier or the level doesn't enter mostAtOnce.
        if (session.HasEnded() || engine.level.tierIndex != tier) continue;
        // Erasing the survivors leaves the pieces that went: 1, 2, 3, 4 before and 3, 4, 5 after
        // leave two. New pieces such as 5 were never in the set and change nothing.
        for (const int number : PiecesOn(engine.board)) gone.erase(number);
        game.mostAtOnce = std::max(game.mostAtOnce, static_cast<int>(gone.size()));
    }
    game.missing = Missing(engine.goals);
    if (!game.isWon) game.missed = MostMissed(engine.goals);
    game.seconds = platform::Clock::Now() - start;
    return game;
}

// The options are a copy, so counting up the seed doesn't reach the caller. The averages divide by
// games, which has to be 1 or more.
nlohmann::ordered_json PlayOften(int games, const std::filesystem::path& level, LabOptions options, AutoStyle style) {
    constexpr double Little = 0.2;
    constexpr double Much = 0.5;
    int won = 0;
    int nearlyWon = 0;
    int hopeless = 0;
    std::map<std::string, int> missed;
    double movesLeft = 0;
    double mostAtOnce = 0;
    double seconds = 0;
    const std::clock_t start = std::clock();
    for (int i = 0; i < games; ++i, ++options.seed) {
        platform::FrameLoop::Reset();
        LabSession session(options);
        session.Open(level);
        const AutoGame game = PlayAlone(session, style);
        won += game.isWon;
        // A lost game that lacks exactly 0.2 is nearly won, one that lacks exactly 0.5 is neither,
        // and one above that is hopeless.
        nearlyWon += !game.isWon && game.missing <= Little;
        hopeless += !game.isWon && game.missing > Much;
        if (!game.isWon) ++missed[game.missed];
        // Lost games add 0 here, so the sum belongs to the won ones and is later divided by won,
        // or by 1 when none was won.
        movesLeft += game.movesLeft;
        mostAtOnce += game.mostAtOnce;
        seconds += game.seconds;
    }
    const double computed = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    return {{"games", games},
            {"won", won},
            {"nearlyWon", nearlyWon},
            {"hopeless", hopeless},
            {"missed", InOrder(missed)},                           // in how many lost games a goal lacked the most
            {"movesLeft", Rounded(movesLeft / std::max(won, 1))},  // in a won game
            {"mostAtOnce", Rounded(mostAtOnce / games)},
            {"seconds", Rounded(seconds / games)},
            {"computedInMs", Rounded(computed / games)}};
}

}  // namespace boardlab
