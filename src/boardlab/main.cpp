/*
 * Reads the command line into lab options and then runs one of five modes: play by hand in a
 * window, take a picture, play many automatic games, play automatic games with views, or answer
 * commands from standard input. The checks stand in order of precedence, window first and picture
 * next; after that, a given look leads to the modes with views. Options are translated before a
 * mode starts, and an exception from translation or play ends as one message on standard error
 * with exit code 1.
 */
#include <CLI/CLI.hpp>
#include <cstdio>
#include <iostream>

#include "boardlab/auto_play.h"
#include "boardlab/lab_commands.h"
#include "boardlab/lab_eyes.h"
#include "boardlab/lab_marathon.h"
#include "boardlab/lab_words.h"
#include "boardlab/lesson_check.h"
#include "boardlab/shown_levels.h"
#include "platform/json_text.h"

namespace {

// "Cross=1" gives one cross.
template <typename Kind>
std::map<Kind, int> Owned(const std::vector<std::string>& gifts) {
    // Gifts of one kind add up: "Cross=1" and "Cross=2" together give three crosses, and a bare
    // "Cross" counts as one.
    std::map<Kind, int> owned;
    for (const std::string& gift : gifts) {
        const std::size_t equals = gift.find('=');
        const std::string count = equals == std::string::npos ? "1" : gift.substr(equals + 1);
        // Six digits at most keep std::stoi within an int. "Cross=" and "Cross=-1" are refused
        // here too, the first for its empty count, the second for its sign.
        if (count.empty() || count.size() > 6 || count.find_first_not_of("0123456789") != std::string::npos)
            throw std::runtime_error(gift + " names no number");
        owned[boardlab::ByWord<Kind>(gift.substr(0, equals))] += std::stoi(count);
    }
    return owned;
}

platform::Vector2 ScreenSize(const std::string& text) {
    int width = 0;
    int height = 0;
    // Five characters for each number rule out overflow. "1920" fills only one number and is
    // refused, as is "0x600" for its width of zero.
    if (std::sscanf(text.c_str(), "%5dx%5d", &width, &height) != 2 || width < 1 || height < 1)
        throw std::runtime_error("a screen is WIDTHxHEIGHT, as in 1920x1080");
    return {static_cast<double>(width), static_cast<double>(height)};
}

using Files = std::vector<std::filesystem::path>;

// Plays the levels in turn with all views. Answers whether nothing went wrong.
bool PlayWithViews(int games, double speed, const Files& files, const boardlab::LabOptions& options) {
    // Summed over all levels. A lost level is not a fault by itself, so it leaves the answer true.
    std::size_t faults = 0;
    for (const boardlab::MarathonLevel& level : boardlab::PlayMarathon(files, games, speed, options)) {
        fmt::print("{:30} {:5} {:5} views made\n", level.name, level.isWon ? "won" : "lost", level.viewsMade);
        for (const std::string& fault : level.faults) fmt::print("  {}\n", fault);
        faults += level.faults.size();
    }
    fmt::print("{} faults\n", faults);
    return faults == 0;
}

}  // namespace

int main(int argc, char** argv) {
    CLI::App app{"Plays one level from outside: commands come from standard input, one a line, answers are JSON."};
    Files files;
    std::string look;
    double speed = 1;
    std::string rule = "tap";
    std::string kind = "main";
    std::string screen = "1920x1080";
    std::vector<std::string> boosters;
    std::vector<std::string> preBoosters;
    boardlab::LabOptions options;
    bool window = false;
    int games = 0;
    std::string style = "careful";
    std::string picture;
    std::string dialogs;
    int movesBefore = 0;
    app.add_option("LEVEL.json", files, "the level to play; by hand and automatically also several in turn")
        ->required();
    app.add_option("--rule", rule, "tap, line or swap");
    app.add_option("--kind", kind, "main, puzzle, levelOfTheDay, goldenRush or roulette");
    // Kept because the value alone can't tell a given index from the default one.
    const CLI::Option* index = app.add_option("--index", options.levelIndex,
                                              "the level's place on the player's way, from 0; the game's own know it");
    app.add_option("--seed", options.seed, "the same seed plays the same game");
    app.add_flag("--slide", options.slide, "pieces may slide");
    app.add_option("--booster", boosters, "a booster that the player owns, as in Cross=1");
    app.add_option("--prebooster", preBoosters, "a bonus taken into the level, as in Bomb=1");
    // Kept for the same reason: without a given size, the window by hand fills the display.
    const CLI::Option* size = app.add_option("--screen", screen, "the size in pixels, as in 1920x1080");
    app.add_flag("--window", window, "play by hand, as in the game");
    app.add_option("--picture", picture, "writes a picture of the level as players see it to this file, and ends");
    app.add_option("--dialogs", dialogs, "a file with what the characters say, for window and picture");
    app.add_option("--after", movesBefore, "moves that the automatic player makes before the picture");
    app.add_option("--auto", games, "let the automatic player play so many games")->check(CLI::PositiveNumber);
    app.add_option("--look", look,
                   "show the board in this look, for window, listen, views, seen, watch, pool and picture")
        ->check(CLI::IsMember({"A", "B"}));
    app.add_option("--speed", speed, "how many times faster the automatic player's clock goes with a look")
        ->check(CLI::Range(1, 100));
    app.add_option("--style", style, "how the automatic player plays: careful, learning or careless");
    // Leaves main at once with the parser's own exit code, for wrong options as well as for help.
    CLI11_PARSE(app, argc, argv);

    try {
        // A given index wins over both steps here. Otherwise these modes first get a place without
        // lessons, and a single file with a place of its own then replaces it.
        if (index->empty() && (window || !picture.empty() || games > 0))
            options.levelIndex = boardlab::PlaceWithoutLessons();
        // With several files no single place fits them all, so ShownLevels looks up each one's
        // place by itself.
        if (index->empty() && files.size() == 1)
            options.levelIndex = boardlab::PlaceOnTheWay(files.front()).value_or(options.levelIndex);
        options.rule = boardlab::ByWord<engine::MatchStrategyType>(rule);
        options.levelKind = boardlab::ByWord<engine::M3LevelKind>(kind);
        options.boosters = Owned<engine::M3BoosterKind>(boosters);
        options.preBoosters = Owned<engine::PreBoosterType>(preBoosters);
        options.screen = ScreenSize(screen);
        if (window) {
            boardlab::ShownLevels(files, options, dialogs).PlayByHand(look, size->empty());
            return 0;
        }
        if (!picture.empty()) {
            boardlab::ShownLevels(files, options, dialogs).TakePicture(picture, look, movesBefore);
            return 0;
        }
        if (look.empty()) {
            if (games > 0) {
                // The style is translated only here; the modes before and after this one don't use
                // it.
                const auto player = boardlab::ByWord<boardlab::AutoStyle>(style);
                for (const std::filesystem::path& file : files) {
                    // These go to standard error, so that standard output carries nothing but the
                    // JSON. They don't change the exit code.
                    for (const std::string& fault : boardlab::FaultsOfLessons(file, options.levelIndex))
                        std::cerr << fault << '\n';
                    std::cout << platform::TextOfJson(boardlab::PlayOften(games, file, options, player)) << '\n';
                }
                return 0;
            }
            boardlab::LabSession session(options);
            session.Open(files.front());
            // Noted before the commands run, so the exit code tells whether the first file opened,
            // whatever the commands do later. They run even after a refusal.
            const bool isRefused = !session.IsOpen();
            boardlab::LabCommands(session).Run(std::cin, std::cout);
            return isRefused ? 1 : 0;
        }
        // The look is "A" or "B" by now, so it has a first letter. This object is made before the
        // session and the eyes, and therefore outlives them.
        const boardlab::LabLook pictures(look.front(), options.screen);
        if (games > 0) return PlayWithViews(games, speed, files, options) ? 0 : 1;
        boardlab::LabSession session(options, boardlab::LabLook::Presentation());
        boardlab::LabEyes eyes(session);
        session.Open(files.front());
        const bool isRefused = !session.IsOpen();
        boardlab::LabCommands commands(session);
        // The commands for views must be added before Run, which is where the input is read.
        eyes.AddTo(commands);
        commands.Run(std::cin, std::cout);
        return isRefused ? 1 : 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
