#include <CLI/CLI.hpp>
#include <iostream>
#include <random>

#include "board_window/board_window.h"
#include "platform/files.h"
#include "platform/folder_lock.h"
#include "platform/frame_loop.h"

namespace {

std::vector<std::filesystem::path> GardenLevels() {
    std::vector<std::filesystem::path> levels;
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
        if (file.path().extension() == ".json") levels.push_back(file.path());
    if (levels.empty()) throw std::runtime_error("the game has come without its levels");
    std::ranges::sort(levels);
    return levels;
}

}  // namespace

int main(int count, char** arguments) {
    CLI::App app{"Plays the levels of the garden, one after the other."};
    std::size_t first = 1;
    std::string picture;
    boardlab::LabOptions options;
    options.seed = std::random_device()();
    options.boosters = {{engine::M3BoosterKind::Shovel, 3}, {engine::M3BoosterKind::Cross, 3}};
    app.add_option("--level", first, "the level to begin with")->check(CLI::PositiveNumber);
    app.add_option("--seed", options.seed, "the same seed gives the same marbles");
    app.add_option("--picture", picture, "writes a picture of the level in place of playing it");
    CLI11_PARSE(app, count, arguments);

    const platform::FolderLock onlyGame(platform::Files::DataFolder());
    if (onlyGame.IsTaken() && picture.empty()) {
        std::cerr << "The game is running already.\n";
        return 1;
    }
    try {
        board_window::OpenStage stage({.title = "Good Morning, Garden", .hasWindow = picture.empty()});
        std::vector<std::filesystem::path> levels = GardenLevels();
        std::ranges::rotate(levels, levels.begin() + static_cast<std::ptrdiff_t>((first - 1) % levels.size()));
        board_window::BoardWindow window(options);
        if (picture.empty()) {
            window.Play(levels);
        } else {
            window.Open(levels.front());
            platform::FrameLoop::RunFor(0.5);
            stage::Screen::TakePicture().Save(picture);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
