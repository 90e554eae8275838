/*
 * Starts the gallery from the command line: reads the options, sets up screen, visitor, language
 * and settings, hangs one kind of content, and then runs a window, saves a picture or measures. A
 * film takes a way of its own and ends the program as soon as it is written. The options share no
 * checks beyond those given to the parser, so where several ask for content or for an ending, the
 * order of the branches decides.
 */
#include <fmt/core.h>

#include <CLI/CLI.hpp>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <iostream>
#include <optional>
#include <utility>
#include <vector>

#include "gallery/board_pages.h"
#include "gallery/exhibits/room_exhibits.h"
#include "gallery/exhibits/story_exhibits.h"
#include "gallery/film.h"
#include "gallery/gallery.h"
#include "gallery/visitor.h"
#include "gallery/windows_page.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/start/open_stage.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/scenes.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sounds.h"
#include "platform/tween.h"
#include "platform/wall_clock.h"
#include "views/text_files.h"

namespace {

// Runs for five seconds and tells how steadily the frames came.
void TellPace() {
    using Time = std::chrono::steady_clock;
    std::vector<double> gaps;
    auto before = Time::now();
    auto onFrame = platform::FrameLoop::At(platform::FramePhase::End).Subscribe([&gaps, &before] {
        auto now = Time::now();
        // exchange puts the new time into before and hands back the old one, so each gap runs from
        // one frame's end to the next. The first gap begins at the subscription.
        gaps.push_back(std::chrono::duration<double, std::milli>(now - std::exchange(before, now)).count());
    });
    // Has to be arranged before Run, which comes back only when the screen quits.
    platform::AfterInRealTime(5, stage::Screen::Quit);
    stage::Screen::Run();
    std::sort(gaps.begin(), gaps.end());
    // The gaps are sorted, so a position is a share: of 300, number 150 is the middle and number
    // 297 has 99 of 100 before it. Multiplying before dividing keeps the whole-number result from
    // falling to 0.
    fmt::print("{} frames; half of them within {:.2f} ms, 99 of 100 within {:.2f} ms\n", gaps.size(),
               gaps[gaps.size() / 2], gaps[gaps.size() * 99 / 100]);
}

// A film has the same dates whenever it is taken, so that two of them can be compared.
platform::WallClock::Instant FilmsClock() {
    const auto start = std::chrono::sys_days(std::chrono::year(2021) / 3 / 7) + std::chrono::hours(12);
    // Time moves with the frames and not with the machine: when the frame clock shows 1.4 s, this
    // is 1400 ms after the start.
    return start + std::chrono::milliseconds(std::llround(platform::Clock::Now() * 1000));
}

// Presses the first thing shown that has such a name.
void Press(const std::string& name) {
    // A few frames pass first, so the name is looked up and the position read after the new
    // content has begun to run.
    platform::FrameLoop::RunFor(0.1);
    const platform::Object* pressed = platform::Scenes::Named(name);
    // This is thrown after parsing is over, so it ends in the catch of main, with the message on
    // the error stream and exit code 1.
    if (!pressed) throw CLI::ValidationError("--press", "there is nothing called " + name);
    stage::Pointer::FeedClick(pressed->WorldPosition());
}

}  // namespace

int main(int count, char** arguments) {
    CLI::App options{"Shows what the stage can do"};
    std::string picture;
    std::string film;
    std::string pressed;
    stage::ScreenOptions screen{.title = "Gallery"};
    std::string exhibit;
    std::string language = "en";
    std::string boardLook;
    // Optional, so that a room numbered 0 differs from no room at all. For the message below, 0
    // itself means none.
    std::optional<int> room;
    std::vector<std::string> looks;
    int page = 1;
    int message = 0;
    double seconds = 3;
    bool inWindow = false;
    bool isTimed = false;
    bool isPaced = false;
    options.add_option("--picture", picture, "Write a picture to this file instead of opening a window");
    options.add_option("--film", film, "Write to this file what is drawn where in windows, views and levels");
    options
        .add_option("--page", page,
                    "1 for what the stage shows, 2 for the widgets, 3 for the windows, 4 for what the game adds")
        ->check(CLI::Range(1, 99));
    options.add_option("--open", exhibit, "A window of page 3, by its name there");
    options.add_option("--story", message, "The passage of the story that has this message, from there on");
    CLI::Option* isRoom = options.add_option("--room", room, "A finished room, by its number");
    options
        .add_option("--looks", looks,
                    "Its looks: 2 for the second of everything, 0 for none, z3=2 for that of one slot")
        ->needs(isRoom);
    options.add_option("--press", pressed, "A button to press first, by its name in the layout");
    options.add_option("--board", boardLook, "All views of the board in this look, on pages of their own")
        ->check(CLI::IsMember({"A", "B"}));
    options.add_option("--language", language, "en or ru")->check(CLI::IsMember({"en", "ru"}));
    options.add_option("--after", seconds, "The moment of the picture, in seconds");
    // Written straight into the screen's options, so their defaults stay when nothing is given.
    // The pointers are kept to ask later whether the option was used.
    const CLI::Option* isWide = options.add_option("--width", screen.width, "In pixels");
    const CLI::Option* isHigh = options.add_option("--height", screen.height, "In pixels");
    options.add_flag("--window", inWindow, "Take the picture from a window");
    options.add_flag("--first", isTimed, "End after the first picture, to see how long a start takes");
    options.add_flag("--pace", isPaced, "Run for five seconds and tell how steadily the frames came");
    // Returns from main by itself on a wrong option or a call for help, before a screen exists.
    CLI11_PARSE(options, count, arguments);

    // A picture alone needs no window, a picture with --window gets one, and a film never does.
    screen.hasWindow = film.empty() && (picture.empty() || inWindow);
    // One given side, width or height, is enough to keep the window from filling the display.
    screen.fillsDisplay = picture.empty() && !*isWide && !*isHigh;
    // Set before the visitor and the stage are made, so that they too find the film's time if they
    // ask for it.
    if (!film.empty()) platform::WallClock::SetSource(FilmsClock);
    try {
        platform::Random::Seed(7);  // chance also decides what the visitor gets to see
        const gallery::Visitor visitor;
        const meta::OpenStage stage(screen);
        views::TextFiles::Speak(language);
        game::DataManager::Instance().localizationLanguage = language;
        platform::Object::Make("Settings")
            .Add<game::GameSettings>(game::LoadLaunchSettings(), game::AppSettings(), game::InstallationSettings());
        if (!film.empty()) {
            gallery::Film(film);
            return 0;
        }
        // The first that applies wins: with --board and --room together, the room is ignored.
        // --page counts for the board's pages as well as for the gallery's.
        if (!boardLook.empty())
            gallery::HangBoard(page, boardLook);
        else if (room)
            gallery::OpenFinishedRoom(*room, looks);
        else if (message > 0)
            gallery::OpenPassage(message);
        else if (exhibit.empty())
            gallery::Hang(page);
        else
            gallery::OpenExhibit(exhibit);
        // Only now is there something to press; a film has already returned above.
        if (!pressed.empty()) Press(pressed);
        if (!room) stage::Sounds::Play("m3_win");
        if (isTimed) {
            // One frame is enough to have everything drawn once. The picture is taken but not
            // kept, since only the time until here matters.
            platform::FrameLoop::RunFrame(1.0 / 60);
            stage::Screen::TakePicture();
        } else if (isPaced) {
            TellPace();
        } else if (picture.empty()) {
            stage::Screen::Run();
        } else {
            // Runs the frames up to the wanted moment, three seconds by default, and saves what is
            // seen then.
            platform::FrameLoop::RunFor(seconds);
            stage::Screen::TakePicture().Save(picture);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
