/*
 * Measures the way of a level from JSON text to an M3Level and back. Both benchmarks start from
 * the text that FullLevel writes: LoadALevel parses and configures a new level in each pass, while
 * SaveALevel loads once and times only the model and its text.
 */
#include <benchmark/benchmark.h>

#include "engine/model/level_json.h"
#include "engine/model/m3_level.h"

namespace engine {
namespace {

// A full board of 8 by 8 cells, each with a piece.
std::string FullLevel() {
    M3Level level;
    level.Create(8, 8);
    M3Tier& tier = *level.firstTier;
    tier.colors = {M3Color::Marble3, M3Color::Marble4, M3Color::Marble5};
    for (int row = 0; row < 8; ++row) {
        for (int column = 0; column < 8; ++column) {
            // The tier makes the cell, and the grid is given its address; the marble below is
            // handled alike.
            tier.cells.Set({row, column}, &tier.Make<M3Cell>(row, column));
            M3Element& marble = tier.Make<M3Element>(row, column);
            marble.kind = M3ElementKind::Marble;
            marble.color = M3Color::Marble3;
            tier.elements.Set({row, column}, &marble);
        }
    }
    return ToJson(level.ToModel());
}

void LoadALevel(benchmark::State& state) {
    const std::string text = FullLevel();
    for (auto _ : state) {
        M3Level level;
        level.Config(ParseRecord<M3LevelModel>(text), 0);
        // Using the last cell of the board keeps the compiler from dropping the load.
        benchmark::DoNotOptimize(level.firstTier->cells.At({7, 7}));
    }
}
BENCHMARK(LoadALevel)->Unit(benchmark::kMicrosecond);

void SaveALevel(benchmark::State& state) {
    M3Level level;
    level.Config(ParseRecord<M3LevelModel>(FullLevel()), 0);
    for (auto _ : state) benchmark::DoNotOptimize(ToJson(level.ToModel()));
}
BENCHMARK(SaveALevel)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
