/*
 * Opens the full stage around the board, either in a window for a person or without one for a
 * picture. Both ways go through the same order: screen options, stage, look, then the chosen
 * levels, started at the first file. The stage is made before the levels and so is destroyed after
 * them. Automatic moves enter as pointer clicks, and the loop between them runs frames until the
 * turn comes back.
 */
#include "boardlab/shown_levels.h"

#include <fmt/format.h>

#include <cstdio>
#include <functional>

#include "auto_player/auto_player.h"
#include "board_view/config/m3_elements_config.h"
#include "boardlab/dialogs_file.h"
#include "boardlab/lesson_check.h"
#include "engine/board/board.h"
#include "engine/ports/board_camera.h"
#include "meta/ports/cheat_menu.h"
#include "meta/start/open_stage.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"

namespace boardlab {
namespace {

// What developers may do in a level, each on a key.
using MenuVisitor = std::function<void(const std::string& key, const meta::CheatMenu::CheatMenuGroup& group,
                                       const meta::CheatMenu::Action& action)>;
// Numbers run on across groups: after a group of three actions, the next group starts at F4.
// Listing and pressing both use this walk, so the printed keys match the ones that work.
void VisitMenu(const MenuVisitor& visit) {
    const meta::CheatMenu menu;
    int number = 0;
    for (const auto& group : menu.Groups())
        for (const auto& action : group.Actions()) visit(fmt::format("F{}", ++number), group, action);
}

void PressInMenu(const std::string& pressed) {
    std::function<void()> chosen;  // it may change what there is to choose
    VisitMenu([&](const auto& key, const auto&, const auto& action) {
        // The callback is copied, since the menu is gone once VisitMenu returns.
        if (key == pressed) chosen = [act = action.callback] { act(""); };
    });
    // A key without an action leaves this empty, and calling an empty function would throw.
    if (chosen) chosen();
}

bool PlayUntilReady(const meta::ChosenLevels& levels) {
    constexpr double LongestTurn = 60;
    // Runs before the first question, so that a click just fed has frames in which to take effect.
    platform::FrameLoop::RunFor(0.5);
    for (double played = 0; !levels.IsPlayersTurn() && played < LongestTurn; played += 0.1)
        platform::FrameLoop::RunFor(0.1);
    // False means that the time limit passed without a turn for the player.
    return levels.IsPlayersTurn();
}

}  // namespace

meta::ChosenLevelsOptions ShownLevels::AsInTheGame() const {
    meta::ChosenLevelsOptions chosen{
        .rule = options.rule, .boosters = options.boosters, .preBoosters = options.preBoosters};
    if (!dialogs.empty()) chosen.dialogs = ReadDialogs(dialogs);
    for (const auto& file : files)  // a single level has the place that the options say
        chosen.places.push_back(files.size() == 1 ? options.levelIndex
                                                  : PlaceOnTheWay(file).value_or(options.levelIndex));
    return chosen;
}

stage::ScreenOptions ShownLevels::Screen() const {
    // Needs at least one file. "levels/12.json" gives the title "12".
    return {.title = files.front().stem().string(),
            .width = static_cast<int>(options.screen.x),
            .height = static_cast<int>(options.screen.y)};
}

void ShownLevels::PlayByHand(const std::string& look, bool fillsDisplay) const {
    stage::ScreenOptions screen = Screen();
    screen.fillsDisplay = fillsDisplay;
    const meta::OpenStage stage(screen);
    if (!look.empty()) board_view::SetLook(look.front());
    meta::ChosenLevels levels(files, AsInTheGame());
    levels.Play(0);
    VisitMenu([](const auto& key, const auto& group, const auto& action) {
        fmt::print("{:3} {}: {}\n", key, group.Name(), action.Caption());
    });
    // Run keeps control from here on, so buffered text might otherwise appear only at the end.
    std::fflush(stdout);
    // Held in a variable because the keys work only as long as the subscription lives.
    const platform::Subscription onKey = stage::Keys::Struck().Subscribe(PressInMenu);
    stage::Screen::Run();
}

void ShownLevels::TakePicture(const std::filesystem::path& picture, const std::string& look, int moves) const {
    stage::ScreenOptions screen = Screen();
    screen.hasWindow = false;
    const meta::OpenStage stage(screen);
    if (!look.empty()) board_view::SetLook(look.front());
    // Seeded before the levels are made, so that their random choices follow the seed too.
    platform::Random::Seed(options.seed);
    meta::ChosenLevels levels({files.front()}, AsInTheGame());
    levels.Play(0);
    // The wait comes first in the condition, so the board also settles with no moves and after the
    // last one: two moves mean three waits. A wait that runs out or a missing move ends the loop
    // early, and the picture is still taken.
    for (; PlayUntilReady(levels) && moves > 0; --moves) {
        const engine::M3EngineLine& engine = levels.Engine();
        const auto move = auto_player::AutoPlayer(levels.Engine()).BestMove();
        if (!move) break;
        stage::Pointer::FeedClick(engine.camera.WorldToScreen(engine.board.WorldPosition(*move)));
    }
    stage::Screen::TakePicture().Save(picture);
}

}  // namespace boardlab
