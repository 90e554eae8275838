/*
 * Runs the game in a window or offscreen and prints, for each stretch of play, the peak memory
 * with the median and the longest frame. FrameTimes listens to the start and end of the frames,
 * while main moves the game on and asks for a line after each stretch. The welcome comes first,
 * then the command that enters the room, then those from the command line.
 */
#include <SDL.h>
#include <fmt/core.h>
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <algorithm>
#include <chrono>
#include <fstream>
#include <iostream>
#include <thread>

#include "gamelab/lab_commands.h"
#include "platform/frame_loop.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"

namespace {

using platform::FrameLoop;
using platform::FramePhase;
using Time = std::chrono::steady_clock;

// The second number in statm is the count of resident pages: 25,600 pages of 4096 bytes make 100
// MB.
double Megabytes() {
    std::ifstream pages("/proc/self/statm");
    double whole = 0, resident = 0;
    pages >> whole >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// How much memory the frames had since it last told, and how long they took.
class FrameTimes {
public:
    // Needs at least one frame since the last call. It empties the list and sets the peak back to
    // 0, so that each line stands for its own stretch.
    void Tell(const std::string& name) {
        std::sort(frames.begin(), frames.end());
        std::cout << fmt::format("{:>4.0f} MB  a frame {:5.1f} ms, the longest {:5.1f} ms  {}\n",
                                 std::exchange(megabytes, 0), frames[frames.size() / 2].count(), frames.back().count(),
                                 name)
                  << std::flush;
        frames.clear();
    }

private:
    // The time is taken before the memory is read, so reading that file does not lengthen the
    // frame.
    void Finish() {
        std::uint32_t pixel = 0;
        SDL_Rect one{0, 0, 1, 1};
        if (!isSeen)  // nobody else waits until the picture is there; reading it takes memory of its own
            SDL_RenderReadPixels(stage::Renderer::Get(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
        frames.push_back(Time::now() - start);
        megabytes = std::max(megabytes, Megabytes());
    }

    std::vector<std::chrono::duration<double, std::milli>> frames;
    Time::time_point start;
    double megabytes = 0;  // at most
    // SDL names no driver before video is set up, so the screen must be open before a FrameTimes
    // is made.
    bool isSeen = SDL_GetCurrentVideoDriver() != std::string("offscreen");
    // Both subscriptions hold this object's address, so it must stay where it is while they live.
    platform::Subscription onPoll = FrameLoop::At(FramePhase::Poll).Subscribe([this] { start = Time::now(); });
    platform::Subscription onEnd = FrameLoop::At(FramePhase::End).Subscribe([this] { Finish(); });
};

}  // namespace

// SDL_VIDEODRIVER=offscreen keeps the window out of sight; the memory is right only for one that is seen.
int main(int count, char** arguments) {
    CLI::App app{
        "Enters the first room in a window and tells each second how much memory the game takes, and how long "
        "its frames. Then it does the same after each of the commands."};
    gamelab::LabOptions options;
    int seconds = 10;
    bool isPaced = true;
    std::vector<std::string> commands;
    app.add_option("commands", commands, "as gamelab reads them");
    app.add_option("--data", options.data, "of a player who is in another room");
    app.add_option("--width", options.width, "of the window in pixels");
    app.add_option("--height", options.height, "of the window in pixels");
    app.add_option("--seconds", seconds, "for the room and after each command");
    // The exclamation mark makes the flag a negative one: giving --unpaced sets isPaced to false.
    app.add_flag("!--unpaced", isPaced, "draws as many frames as it can");
    CLI11_PARSE(app, count, arguments);
    options.settings.emplace_back("useCheats", "true");

    stage::Screen::Open({.width = options.width, .height = options.height});
    gamelab::LabGame game(options);
    gamelab::LabCommands lab(game);
    FrameTimes times;
    const auto play = [&](double duration, const std::string& name) {
        // The due time moves on in fixed steps and not from the end of the last frame, so after a
        // slow frame the next ones start without waiting until the delay is made up.
        auto next = Time::now();
        for (int frame = 0; frame < duration * options.framesPerSecond; ++frame) {
            game.PlayFrames(1);
            next += std::chrono::microseconds(16'667);
            if (isPaced) std::this_thread::sleep_until(next);
        }
        times.Tell(name);
    };
    play(5, "welcome");
    // Put in front, so the room is entered and measured before any command of the caller.
    commands.insert(commands.begin(), "slide Enter 1");
    for (const std::string& command : commands) {
        // Long answers are cut to 100 characters to keep the output readable.
        std::cout << command << ": " << lab.Answer(command).dump().substr(0, 100) << '\n';
        for (int second = 1; second <= seconds; ++second) play(1, fmt::format("{} s", second));
    }
}
