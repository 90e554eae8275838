#include <unistd.h>

#include <CLI/CLI.hpp>
#include <chrono>
#include <fstream>
#include <iostream>
#include <thread>

#include "gamelab/finger.h"
#include "gamelab/seen_screen.h"
#include "platform/stage/screen.h"

namespace {

double Megabytes() {
    std::ifstream pages("/proc/self/statm");
    double whole = 0, resident = 0;
    pages >> whole >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace

// Shows the first room in a window and tells each second how much memory the game takes. SDL_VIDEODRIVER=offscreen
// keeps the window out of sight.
int main(int count, char** arguments) {
    CLI::App app{"Enters the first room and tells each second how much memory the game takes."};
    gamelab::LabOptions options;
    int seconds = 30;
    bool isPaced = true;
    app.add_option("--width", options.width, "of the window in pixels");
    app.add_option("--height", options.height, "of the window in pixels");
    app.add_option("--seconds", seconds, "that the room is shown");
    app.add_flag("!--unpaced", isPaced, "draws as many frames as it can");
    CLI11_PARSE(app, count, arguments);

    stage::Screen::Open({.width = options.width, .height = options.height});
    gamelab::LabGame game(options);
    gamelab::Finger finger(game);
    std::cout << "content  " << Megabytes() << " MB\n";
    const auto play = [&](double duration) {
        auto next = std::chrono::steady_clock::now();
        for (int frame = 0; frame < duration * options.framesPerSecond; ++frame) {
            game.PlayFrames(1);
            next += std::chrono::microseconds(16'667);
            if (isPaced) std::this_thread::sleep_until(next);
        }
    };
    play(5);
    std::cout << "welcome  " << Megabytes() << " MB\n";
    finger.Slide("Enter", 1);
    for (int second = 1; second <= seconds; ++second) {
        play(1);
        std::cout << second << " s  " << Megabytes() << " MB" << std::endl;
    }
}
