/*
 * Reads the command line and runs one mode: the content check, the editor, a row of levels, a
 * single template or the whole game. The check returns before a lock or a stage is made; the other
 * modes first get a data folder of their own or the lock on the real one, then the stage. With a
 * picture path a mode runs the frame loop for a fixed time and saves what is shown; without one it
 * runs the screen. Exceptions from the modes end in main as a message and exit code 1.
 */
#include <CLI/CLI.hpp>
#include <iostream>
#include <optional>
#include <random>

#include "boardlab/lesson_check.h"
#include "boardlab/level_check.h"
#include "meta/start/chosen_levels.h"
#include "meta/start/open_stage.h"
#include "meta/start/passing_data_folder.h"
#include "platform/files.h"
#include "platform/folder_lock.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/templates.h"
#include "tools/cheats/cheats.h"
#include "tools/editor/level_editor.h"
#include "views/content.h"
#include "views/content_check.h"
#include "views/rect.h"

namespace {

std::vector<std::filesystem::path> GardenLevels() {
    std::vector<std::filesystem::path> levels;
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
        if (file.path().extension() == ".json") levels.push_back(file.path());
    if (levels.empty()) throw std::runtime_error("the game has come without its levels");
    // A directory is listed in no particular order, and --level counts along this one.
    std::ranges::sort(levels, {}, boardlab::PlaceOnTheWay);
    return levels;
}

int CheckContent() {
    views::ContentCheck check;
    meta::GameProcess::AddViews();
    tools::AddEditor();
    tools::Cheats::AddViews();
    views::LoadContent();
    // Levels and lessons are looked at only when the general check finds nothing; then the faults
    // of both are logged before the result is known.
    if (check.Run() > 0) return 1;
    const std::vector<std::string> levels = boardlab::FaultsOfAllLevels();
    for (const std::string& fault : levels) platform::LogError("levels/{}", fault);
    const std::vector<std::string> lessons = boardlab::FaultsOfAllLessons();
    for (const std::string& fault : lessons) platform::LogError("settings/tutorials_collection.json: {}", fault);
    // Becomes the exit code: 0 when both lists are empty, otherwise 1.
    return !levels.empty() || !lessons.empty();
}

// What has a rectangle belongs on a screen, anything else on a board.
void ShowTemplate(const std::string& name) {
    stage::Screen::SetBackground({0.45F, 0.55F, 0.7F, 1});
    platform::Object& canvas = platform::Object::Make("Screen");
    canvas.Add<stage::Canvas>();
    // It has to be made before it can be searched for a rectangle, so it starts on the canvas and
    // is taken off again if there is none.
    platform::Object& shown = platform::Templates::Make(name, &canvas);
    if (shown.FindBelow<views::Rect>(true)) return;
    shown.SetParent(nullptr);
    platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(1.5);
}

void PlayGame(const std::string& picture) {
    constexpr double UntilWelcome = 2;
    meta::GameProcess game;
    tools::Cheats::AddViews();
    // Has to live as long as the game runs, so it is a local beside it.
    const tools::Cheats cheats;
    game.Start();
    if (picture.empty()) return stage::Screen::Run();
    platform::FrameLoop::RunFor(UntilWelcome);
    stage::Screen::TakePicture().Save(picture);
}

void EditLevels(const std::string& picture) {
    constexpr double UntilAllAreThere = 8;
    tools::AddEditor();
    tools::LevelEditor editor;
    if (!picture.empty()) {
        platform::FrameLoop::RunFor(UntilAllAreThere);
        return stage::Screen::TakePicture().Save(picture);
    }
    // When the screen has ended, the editor may still have something to ask; then the screen runs
    // again.
    do stage::Screen::Run();
    while (editor.AsksBeforeItCloses());
}

void PlayLevels(std::size_t first, std::uint64_t seed, const std::string& picture) {
    constexpr double UntilItIsPlayed = 5;
    platform::Random::Seed(seed);
    meta::ChosenLevels chosen(GardenLevels(),
                              {.boosters = {{engine::M3BoosterKind::Shovel, 3}, {engine::M3BoosterKind::Cross, 3}}});
    // The command line counts from 1 and the list from 0, so --level 3 plays index 2. main calls
    // this only with a level above 0, which keeps the subtraction from wrapping around.
    chosen.Play(first - 1);
    if (picture.empty()) return stage::Screen::Run();
    platform::FrameLoop::RunFor(UntilItIsPlayed);
    stage::Screen::TakePicture().Save(picture);
}

}  // namespace

int main(int count, char** arguments) {
    CLI::App app{"Good Morning, Garden"};
    // Zero means that no level was asked for; the check for a positive number keeps it from being
    // given by hand.
    std::size_t level = 0;
    std::string picture;
    std::uint64_t seed = std::random_device()();
    app.add_option("--level", level, "plays only levels, one after the other from this one on")
        ->check(CLI::PositiveNumber);
    app.add_option("--seed", seed, "the same seed gives the same marbles");
    app.add_option("--picture", picture, "draws what a new player sees, the level or the view to this file, and ends");
    std::string view;
    app.add_option("--view", view, "shows a template in place of playing");
    bool isEditor = false;
    app.add_flag("--editor", isEditor, "draws, tries and keeps levels");
    bool isCheck = false;
    app.add_flag("--check-content", isCheck, "looks for what is wrong in the content, and plays nothing");
    // Returns from main by itself after a wrong option or a call for help, before anything is
    // opened.
    CLI11_PARSE(app, count, arguments);

    try {
        if (isCheck) return CheckContent();
        // A picture is taken beside a game that may be running, and of what a new player sees.
        std::optional<meta::PassingDataFolder> ownFolder;
        // Both are declared out here so that what they hold lasts until the mode has ended. The
        // stage is made after them and so is destroyed before them.
        std::optional<platform::FolderLock> onlyGame;
        // Only one of the two is filled: a picture never asks for the lock, and a game never gets
        // a passing folder.
        if (!picture.empty())
            ownFolder.emplace();
        else if (onlyGame.emplace(platform::Files::DataFolder()).IsTaken()) {
            std::cerr << "The game is running already.\n";
            return 1;
        }
        meta::OpenStage stage({.title = "Good Morning, Garden", .fillsDisplay = true, .hasWindow = picture.empty()});
        // When several options are given, the editor goes before a level, and a level before a
        // view.
        if (isEditor) {
            platform::Random::Seed(seed);
            EditLevels(picture);
        } else if (level > 0) {
            PlayLevels(level, seed, picture);
        } else if (view.empty()) {
            platform::Random::Seed(seed);
            PlayGame(picture);
        } else {
            ShowTemplate(view);
            platform::FrameLoop::RunFor(0.5);
            picture.empty() ? stage::Screen::Run() : stage::Screen::TakePicture().Save(picture);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
