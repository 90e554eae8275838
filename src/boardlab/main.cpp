#include <CLI/CLI.hpp>
#include <cstdio>
#include <iostream>

#include "board_window/board_window.h"
#include "boardlab/lab_commands.h"
#include "boardlab/lab_words.h"

namespace {

// "Cross=1" gives one cross.
template <typename Kind>
std::map<Kind, int> Owned(const std::vector<std::string>& gifts) {
    std::map<Kind, int> owned;
    for (const std::string& gift : gifts) {
        const std::size_t equals = gift.find('=');
        const std::string count = equals == std::string::npos ? "1" : gift.substr(equals + 1);
        if (count.empty() || count.size() > 6 || count.find_first_not_of("0123456789") != std::string::npos)
            throw std::runtime_error(gift + " names no number");
        owned[boardlab::ByWord<Kind>(gift.substr(0, equals))] += std::stoi(count);
    }
    return owned;
}

platform::Vector2 ScreenSize(const std::string& text) {
    int width = 0;
    int height = 0;
    if (std::sscanf(text.c_str(), "%5dx%5d", &width, &height) != 2 || width < 1 || height < 1)
        throw std::runtime_error("a screen is WIDTHxHEIGHT, as in 1920x1080");
    return {static_cast<double>(width), static_cast<double>(height)};
}

}  // namespace

int main(int argc, char** argv) {
    CLI::App app{"Plays one level from outside: commands come from standard input, one a line, answers are JSON."};
    std::string file;
    std::string rule = "tap";
    std::string kind = "main";
    std::string screen = "1920x1080";
    std::vector<std::string> boosters;
    std::vector<std::string> preBoosters;
    boardlab::LabOptions options;
    bool window = false;
    app.add_option("LEVEL.json", file, "the level to play")->required();
    app.add_option("--rule", rule, "tap, line or swap");
    app.add_option("--kind", kind, "main, puzzle, levelOfTheDay, goldenRush or roulette");
    app.add_option("--index", options.levelIndex, "the level's place on the player's way, from 0");
    app.add_option("--seed", options.seed, "the same seed plays the same game");
    app.add_flag("--slide", options.slide, "pieces may slide");
    app.add_option("--booster", boosters, "a booster that the player owns, as in Cross=1");
    app.add_option("--prebooster", preBoosters, "a bonus taken into the level, as in Bomb=1");
    app.add_option("--screen", screen, "the size in pixels, as in 1920x1080");
    app.add_flag("--window", window, "play by hand");
    CLI11_PARSE(app, argc, argv);

    try {
        options.rule = boardlab::ByWord<engine::MatchStrategyType>(rule);
        options.levelKind = boardlab::ByWord<engine::M3LevelKind>(kind);
        options.boosters = Owned<engine::M3BoosterKind>(boosters);
        options.preBoosters = Owned<engine::PreBoosterType>(preBoosters);
        options.screen = ScreenSize(screen);
        if (window) {
            board_window::OpenStage stage({.title = file,
                                           .width = static_cast<int>(options.screen.x),
                                           .height = static_cast<int>(options.screen.y)});
            board_window::BoardWindow(options).Play({file});
            return 0;
        }
        boardlab::LabSession session(options);
        session.Open(file);
        boardlab::LabCommands(session).Run(std::cin, std::cout);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
