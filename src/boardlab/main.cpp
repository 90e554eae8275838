#include <CLI/CLI.hpp>
#include <cstdio>
#include <functional>
#include <iostream>

#include "auto_player/auto_player.h"
#include "board_view/config/m3_elements_config.h"
#include "boardlab/auto_play.h"
#include "boardlab/dialogs_file.h"
#include "boardlab/lab_commands.h"
#include "boardlab/lab_eyes.h"
#include "boardlab/lab_marathon.h"
#include "boardlab/lab_words.h"
#include "engine/board/board.h"
#include "engine/ports/board_camera.h"
#include "meta/ports/cheat_menu.h"
#include "meta/start/chosen_levels.h"
#include "meta/start/open_stage.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"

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

using Files = std::vector<std::filesystem::path>;

meta::ChosenLevelsOptions AsInTheGame(const boardlab::LabOptions& options, const std::string& dialogs) {
    meta::ChosenLevelsOptions chosen{
        .rule = options.rule, .boosters = options.boosters, .preBoosters = options.preBoosters};
    if (!dialogs.empty()) chosen.dialogs = boardlab::ReadDialogs(dialogs);
    return chosen;
}

// What developers may do in a level, each on a key.
using MenuVisitor = std::function<void(const std::string& key, const meta::CheatMenu::CheatMenuGroup& group,
                                       const meta::CheatMenu::Action& action)>;
void VisitMenu(const MenuVisitor& visit) {
    const meta::CheatMenu menu;
    int number = 0;
    for (const auto& group : menu.Groups())
        for (const auto& action : group.Actions()) visit(fmt::format("F{}", ++number), group, action);
}

void PressInMenu(const std::string& pressed) {
    std::function<void()> chosen;  // it may change what there is to choose
    VisitMenu([&](const auto& key, const auto&, const auto& action) {
        if (key == pressed) chosen = action.callback;
    });
    if (chosen) chosen();
}

stage::ScreenOptions ScreenOf(const boardlab::LabOptions& options) {
    return {.width = static_cast<int>(options.screen.x), .height = static_cast<int>(options.screen.y)};
}

void PlayByHand(const Files& files, const boardlab::LabOptions& options, const std::string& dialogs) {
    stage::ScreenOptions screen = ScreenOf(options);
    screen.title = files.front().stem().string();
    const meta::OpenStage stage(screen);
    meta::ChosenLevels levels(files, AsInTheGame(options, dialogs));
    levels.Play(static_cast<std::size_t>(options.levelIndex));
    VisitMenu([](const auto& key, const auto& group, const auto& action) {
        fmt::print("{:3} {}: {}\n", key, group.Name(), action.caption);
    });
    std::fflush(stdout);
    const platform::Subscription onKey = stage::Keys::Struck().Subscribe(PressInMenu);
    stage::Screen::Run();
}

// The automatic player goes before.
void TakePicture(const std::string& picture, const std::string& look, int moves, const std::filesystem::path& file,
                 const boardlab::LabOptions& options, const std::string& dialogs) {
    constexpr double LongestTurn = 60;
    stage::ScreenOptions screen = ScreenOf(options);
    screen.hasWindow = false;
    const meta::OpenStage stage(screen);
    if (!look.empty()) board_view::SetLook(look.front());
    platform::Random::Seed(options.seed);
    meta::ChosenLevels levels({file}, AsInTheGame(options, dialogs));
    levels.Play(static_cast<std::size_t>(options.levelIndex));
    const auto playUntilReady = [&levels] {
        platform::FrameLoop::RunFor(0.5);
        for (double played = 0; !levels.IsPlayersTurn() && played < LongestTurn; played += 0.1)
            platform::FrameLoop::RunFor(0.1);
        return levels.IsPlayersTurn();
    };
    for (; playUntilReady() && moves > 0; --moves) {
        const engine::M3EngineLine& engine = levels.Engine();
        const auto move = auto_player::AutoPlayer(levels.Engine()).BestMove();
        if (!move) break;
        stage::Pointer::FeedClick(engine.camera.WorldToScreen(engine.board.WorldPosition(*move)));
    }
    stage::Screen::TakePicture().Save(picture);
}

// Plays the levels in turn with all views. Answers whether nothing went wrong.
bool PlayWithViews(int games, double speed, const Files& files, const boardlab::LabOptions& options) {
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
    app.add_option("--index", options.levelIndex, "the level's place on the player's way, from 0");
    app.add_option("--seed", options.seed, "the same seed plays the same game");
    app.add_flag("--slide", options.slide, "pieces may slide");
    app.add_option("--booster", boosters, "a booster that the player owns, as in Cross=1");
    app.add_option("--prebooster", preBoosters, "a bonus taken into the level, as in Bomb=1");
    app.add_option("--screen", screen, "the size in pixels, as in 1920x1080");
    app.add_flag("--window", window, "play by hand, as in the game");
    app.add_option("--picture", picture, "writes a picture of the level as players see it to this file, and ends");
    app.add_option("--dialogs", dialogs, "a file with what the characters say, for window and picture");
    app.add_option("--after", movesBefore, "moves that the automatic player makes before the picture");
    app.add_option("--auto", games, "let the automatic player play so many games")->check(CLI::PositiveNumber);
    app.add_option("--look", look, "show the board in this look, for views, seen, watch, pool and picture")
        ->check(CLI::IsMember({"A", "B"}));
    app.add_option("--speed", speed, "how many times faster the automatic player's clock goes with a look")
        ->check(CLI::Range(1, 100));
    app.add_option("--style", style, "how the automatic player plays: careful, learning or careless");
    CLI11_PARSE(app, argc, argv);

    try {
        options.rule = boardlab::ByWord<engine::MatchStrategyType>(rule);
        options.levelKind = boardlab::ByWord<engine::M3LevelKind>(kind);
        options.boosters = Owned<engine::M3BoosterKind>(boosters);
        options.preBoosters = Owned<engine::PreBoosterType>(preBoosters);
        options.screen = ScreenSize(screen);
        if (window) {
            PlayByHand(files, options, dialogs);
            return 0;
        }
        if (!picture.empty()) {
            TakePicture(picture, look, movesBefore, files.front(), options, dialogs);
            return 0;
        }
        if (look.empty()) {
            if (games > 0) {
                const auto player = boardlab::ByWord<boardlab::AutoStyle>(style);
                std::cout << boardlab::PlayOften(games, files.front(), options, player).dump() << '\n';
                return 0;
            }
            boardlab::LabSession session(options);
            session.Open(files.front());
            boardlab::LabCommands(session).Run(std::cin, std::cout);
            return 0;
        }
        const boardlab::LabLook pictures(look.front(), options.screen);
        if (games > 0) return PlayWithViews(games, speed, files, options) ? 0 : 1;
        boardlab::LabSession session(options, boardlab::LabLook::Presentation());
        boardlab::LabEyes eyes(session);
        session.Open(files.front());
        boardlab::LabCommands commands(session);
        eyes.AddTo(commands);
        commands.Run(std::cin, std::cout);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
