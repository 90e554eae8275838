/*
 * Plays whole levels with PlayAlone and measures how long one takes. The level model is built
 * once, outside the timed loop. Each pass resets the frame loop, makes a new LabSession from the
 * options, opens the level in it and plays it out. The seed in the options rises by one per pass,
 * so a run covers a series of differently seeded games.
 */
#include <benchmark/benchmark.h>

#include "boardlab/auto_play.h"
#include "engine/model/level_json.h"
#include "platform/frame_loop.h"

namespace boardlab {
namespace {

// A level as the game has them: a full board, boxes in a row, two goals and 25 moves.
engine::M3LevelModel UsualLevel() {
    using namespace engine;
    M3LevelModel level;
    level.Version = "1";
    M3TierModel& tier = level.FirstTier;
    tier.TurnLimit = 25;
    tier.Task1Kind = M3TaskKind::MarbleOne;
    tier.Marble1Color = M3Color::Marble3;
    tier.Marble1Goal = 25;
    tier.Task2Kind = M3TaskKind::Box;
    // Equals the number of boxes laid below: row 4 has one in each of its 8 columns.
    tier.Marble2Goal = 8;
    tier.Colors = {M3Color::Marble3, M3Color::Marble4, M3Color::Marble5, M3Color::Marble7, M3Color::Marble9};
    for (int row = 0; row < 8; ++row) {
        for (int column = 0; column < 8; ++column) {
            M3CellModel& cell = tier.Cells.emplace_back();
            cell.Row = row;
            cell.Column = column;
            cell.HasSpawner = row == 0;
            if (row != 4) continue;
            M3ElementModel box;
            box.Row = row;
            box.Column = column;
            box.Kind = M3ElementKind::Box;
            box.Lives = 1;
            tier.Elements.emplace_back(box);
        }
    }
    return level;
}

// From the level's opening to its end, without drawing.
void PlayALevel(benchmark::State& state) {
    const engine::M3LevelModel level = UsualLevel();
    LabOptions options;
    for (auto _ : state) {
        // The session of the last pass is gone by now, as it lives only inside the loop body.
        platform::FrameLoop::Reset();
        LabSession session(options);
        session.Open(level);
        benchmark::DoNotOptimize(PlayAlone(session));
        ++options.seed;
    }
    state.counters["levels/s"] =
        benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(PlayALevel)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace boardlab
