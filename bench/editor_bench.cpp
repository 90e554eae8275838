/*
 * Drives the level editor with text commands and times its frames from the Poll phase to the End
 * phase. The first commands make a new level and set it to 12 rows and 12 columns. Then each tool
 * is pressed and drawn over the board in one long stroke, and the median and the longest frame of
 * that stroke are printed.
 */
#include <fmt/core.h>

#include <algorithm>
#include <ctime>
#include <iostream>

#include "gamelab/lab_commands.h"
#include "platform/frame_loop.h"
#include "platform/stage/screen.h"

// How much processor time a frame of the level editor takes while somebody draws over a board of 12 by 12.
int main() {
    using platform::FrameLoop;
    using platform::FramePhase;
    gamelab::LabGame game({.isEditor = true});
    gamelab::LabCommands lab(game);
    const auto run = [&](const char* line) {
        // An error stops the program, since the later commands would otherwise act on the wrong
        // screen.
        if (const gamelab::Json answer = lab.Answer(line); answer.is_object() && answer.contains("error"))
            throw std::runtime_error(std::string(line) + ": " + answer.dump());
    };
    for (const char* line : {"wait 0.2", "gone saveLoadPanel 60", "press \"New Level\"", "type Large", "press Create",
                             "wait 0.2", "gone saveLoadPanel 10", "press RowsInput", "type 12", "key Return",
                             "press ColumnsInput", "type 12", "key Return", "key R"})
        run(line);
    stage::Screen::Open({.hasWindow = false});

    std::vector<double> frames;
    std::clock_t start = 0;
    // std::clock counts the processor time of the whole process, so time spent asleep is not in
    // it.
    const auto onPoll = FrameLoop::At(FramePhase::Poll).Subscribe([&] { start = std::clock(); });
    const auto onEnd = FrameLoop::At(FramePhase::End).Subscribe([&] {
        frames.push_back(1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    });
    for (const char* tool : {"Marble4", "Snow", "Box", "Conveyor"}) {
        run((std::string("press ") + tool).c_str());
        // Drops the frames that the press on the tool's button took.
        frames.clear();
        run("draw 0,0 0,11 1,11 1,0 2,0 2,11 3,11 3,0 4,0 4,11 5,11 5,0 6,0 6,11");
        // Sorted, the middle entry is the median and the last one the longest.
        std::ranges::sort(frames);
        std::cout << fmt::format("{:>8}: a frame {:4.1f} ms, the longest {:4.1f} ms\n", tool, frames[frames.size() / 2],
                                 frames.back());
    }
}
