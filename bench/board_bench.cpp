#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <numeric>
#include <vector>

#include "boardlab/lab_eyes.h"
#include "engine/model/level_json.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"

namespace boardlab {
namespace {

using namespace engine;

// A full board of 9 by 9 where a tap in the middle joins a lightning and a spring: rays to the two red marbles, which
// become springs and fire, and all above them falls.
M3LevelModel BusyLevel() {
    M3LevelModel level;
    level.Version = "1";
    M3TierModel& tier = level.FirstTier;
    tier.MaxRowCount = tier.MaxColumnCount = 9;
    tier.TurnLimit = 100;
    tier.Task1Kind = M3TaskKind::MarbleOne;
    tier.Marble1Color = M3Color::Marble5;
    tier.Marble1Goal = 1000;
    tier.Colors = {M3Color::Marble4, M3Color::Marble5, M3Color::Marble7, M3Color::Marble9};
    for (int row = 0; row < 9; ++row) {
        for (int column = 0; column < 9; ++column) {
            M3CellModel& cell = tier.Cells.emplace_back();
            cell.Row = row;
            cell.Column = column;
            cell.HasSpawner = row == 0;
            M3ElementModel piece;
            piece.Row = row;
            piece.Column = column;
            piece.Lives = 1;
            piece.Kind = M3ElementKind::Marble;
            const bool isRed = row == 6 && (column == 1 || column == 7);
            piece.Color = isRed ? M3Color::Marble3 : tier.Colors[(row + 2 * column) % 4];
            if (row == 4 && column == 4) piece.Kind = M3ElementKind::Lightning, piece.Color = M3Color::Marble3;
            if (row == 4 && column == 5) {
                M3SpringElementModel spring;
                static_cast<M3ElementModel&>(spring) = piece;
                spring.Kind = M3ElementKind::Spring;
                tier.Elements.emplace_back(spring);
            } else {
                tier.Elements.emplace_back(piece);
            }
        }
    }
    return level;
}

double ProcessorTime() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1000 + static_cast<double>(now.tv_nsec) / 1e6;
}

// What a frame takes on the game's own thread in the busiest half second of the move that BusyLevel is made for. The
// move is played once before, so that all pictures are there.
void BusyFrames(benchmark::State& state, bool isDrawn) {
    constexpr int Frames = 240;
    constexpr int HalfASecond = 30;
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const LabLook look('B', {1920, 1080});
    if (isDrawn) stage::Screen::Open();
    platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(5.4);
    LabSession session({}, LabLook::Presentation());
    std::vector<double> taken;
    const auto play = [&] {
        taken.clear();
        session.Open(BusyLevel());
        session.Wait(0.5);
        session.Tap({4, 4});
        for (int i = 0; i < Frames; ++i) {
            const double start = ProcessorTime();
            platform::FrameLoop::RunFrame(1.0 / 60);
            taken.push_back(ProcessorTime() - start);
        }
    };
    play();
    for (auto _ : state) {
        play();
        double busiest = 0;
        for (auto from = taken.begin(); taken.end() - from >= HalfASecond; ++from)
            busiest = std::max(busiest, std::accumulate(from, from + HalfASecond, 0.0) / HalfASecond);
        state.SetIterationTime(busiest / 1000);
    }
}

// A frame of that board while it waits for the player, until its picture is there.
void Resting(benchmark::State& state) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const LabLook look('B', {1920, 1080});
    stage::Screen::Open();
    platform::Object& outlook = platform::Object::Make("Outlook");
    outlook.Add<stage::Camera>().SetHalfHeight(7.2);
    outlook.Add<stage::SpriteView>("garden").SetLayer("Back");
    LabSession session({}, LabLook::Presentation());
    session.Open(BusyLevel());
    session.Wait(3);
    for (auto _ : state) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        std::uint32_t pixel = 0;
        const SDL_Rect one{0, 0, 1, 1};
        SDL_RenderReadPixels(stage::Renderer::Get(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
    }
}

void Drawn(benchmark::State& state) { BusyFrames(state, true); }
void Unseen(benchmark::State& state) { BusyFrames(state, false); }
BENCHMARK(Resting)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(Drawn)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);
BENCHMARK(Unseen)->UseManualTime()->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace boardlab
