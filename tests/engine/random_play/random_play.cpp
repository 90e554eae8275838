/*
 * Plays one random game for each seed from the first one on, gathers the problems that each game
 * reports and counts how the games end. Seeds that end in 1 are played a second time at another
 * pace, and both runs must give the same boards and the same end. The exit code is 1 if at least
 * one board has a problem.
 */
#include <fmt/core.h>

#include <CLI/CLI.hpp>
#include <map>

#include "platform/quiet_log.h"
#include "random_game.h"

// Plays random boards and looks for what must never happen. A few of them are played again at other frame lengths and
// time scales: the games must be the same.

namespace {

using random_play::Pace;
using random_play::RandomGame;

std::vector<std::string> ProblemsOf(std::uint64_t seed, std::map<std::string, int>& ends, bool isShown) {
    constexpr Pace otherPaces[] = {{.frame = 0.11}, {.frame = 0.007}, {.timeScale = 70}};
    const bool isRestless = seed % 2 == 0;
    RandomGame game(seed, isRestless);
    game.Play();
    // A replay is not counted here, so the counts add up to the number of boards.
    ++ends[game.end];
    if (isShown)
        for (const std::string& board : game.boards) fmt::print("{}\n", board);
    if (seed % 10 == 1) {
        // Seeds 1, 11 and 21 take the first, second and third pace, and 31 starts over: 31 / 10 %
        // 3 is 0.
        const Pace& pace = otherPaces[seed / 10 % std::size(otherPaces)];
        RandomGame again(seed, isRestless, pace);
        again.Play();
        if (again.boards != game.boards || again.end != game.end)
            game.problems.push_back(
                fmt::format("played in frames of {} s at scale {} it is another game", pace.frame, pace.timeScale));
    }
    return game.problems;
}

}  // namespace

int main(int argc, char** argv) {
    CLI::App app{"Plays random boards and looks for what must never happen."};
    std::uint64_t boards = 100;
    std::uint64_t first = 1;
    app.add_option("--boards", boards, "how many");
    app.add_option("--from", first, "the first board's seed");
    bool isShown = false;
    app.add_flag("--show", isShown, "print each board after every move");
    CLI11_PARSE(app, argc, argv);

    const platform::QuietLog quiet;
    std::map<std::string, int> ends;
    std::string found;  // said last, below what the boards log
    int bad = 0;
    for (std::uint64_t seed = first; seed < first + boards; ++seed) {
        const std::vector<std::string> problems = ProblemsOf(seed, ends, isShown);
        // Counts boards, not problems: a board with three problems adds one.
        bad += !problems.empty();
        for (const std::string& problem : problems) found += fmt::format("board {}: {}\n", seed, problem);
    }
    fmt::print("{}", found);
    for (const auto& [end, count] : ends) fmt::print("{} {}\n", count, end);
    fmt::print("{} of {} boards went wrong\n", bad, boards);
    return bad == 0 ? 0 : 1;
}
