/*
 * Measures the tween engine with 1,000 shared objects. A plain loop that eases and writes
 * positions gives the lower bound; beside it stand the same moves as free tweens and within one
 * sequence. Two more benchmarks replace single tweens in a playing sequence, and build and play
 * sequences of growing size. Those that leave tweens running call ResetTweens at the end, so that
 * the next one does not step them too.
 */
#include <benchmark/benchmark.h>

#include <random>

#include "allocations.h"
#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/tween.h"
#include "platform/tween_step.h"

namespace platform {
namespace {

constexpr double step = 1.0 / 60;

// Made at the first call and kept by address for the rest of the process, so the benchmarks may
// clear the tweens but must not destroy the objects.
std::vector<Object*>& Pieces() {
    static std::vector<Object*> pieces = [] {
        std::vector<Object*> made;
        for (int i = 0; i < 1000; ++i) made.push_back(&Object::Make("Piece"));
        return made;
    }();
    return pieces;
}

// A billion seconds long, so no tween ends during a measurement and the load stays the same.
Tween LongWay(Object& piece) { return MoveTo(piece, {1, 2}).Over(1e9); }

// The caller must have started its tweens. Passes step the tweens directly, without the rest of a
// frame, and the allocations are summed over all passes.
void CountSteps(benchmark::State& state) {
    FrameLoop::RunFor(0.1);  // everything has started
    const long before = Allocations();
    for (auto _ : state) {
        StepTweens(step, step);
        benchmark::ClobberMemory();
    }
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    ResetTweens();
}

// What 1,000 moving pieces cost at the least: the same easing, written to the same objects.
void BareLoop(benchmark::State& state) {
    const Vector2 to{1, 2};
    double progress = 0;
    for (auto _ : state) {
        // A tiny advance makes each pass compute new values, yet a million passes only reach
        // 0.001.
        progress += 1e-9;
        for (Object* piece : Pieces()) piece->SetPosition(to * Eased(Ease::OutQuad, progress));
        benchmark::ClobberMemory();
    }
}
BENCHMARK(BareLoop);

void StepOf1000FreeTweens(benchmark::State& state) {
    for (Object* piece : Pieces()) LongWay(*piece).Play();
    CountSteps(state);
}
BENCHMARK(StepOf1000FreeTweens);

void StepOf1000TweensInASequence(benchmark::State& state) {
    Sequence score;
    // All start at 0, so the 1,000 tweens run side by side as in the free case.
    for (Object* piece : Pieces()) score.Insert(0, LongWay(*piece));
    score.Play();
    CountSteps(state);
}
BENCHMARK(StepOf1000TweensInASequence);

// A piece's view does this each time its pool hands it out, also in the middle of a busy turn.
void EndTheTweenOfOneThing(benchmark::State& state) {
    Sequence score;
    for (Object* piece : Pieces()) {
        score.Insert(0, LongWay(*piece));
        // With these callbacks the sequence holds 2,000 items, half of them still ahead.
        score.Insert(1, [] {});
    }
    score.Play();
    std::size_t i = 0;
    for (auto _ : state) {
        // Goes round the pieces, beginning with number 1. One tween is killed and one inserted, so
        // the number of running tweens stays level.
        Object& piece = *Pieces()[++i % 1000];
        KillTweensOf(piece);
        score.Insert(0, LongWay(piece));
    }
    ResetTweens();
}
BENCHMARK(EndTheTweenOfOneThing);

// Built and played in steps; the density of the items stays the same.
void SequenceOfItemsAtRandomTimes(benchmark::State& state) {
    // 100 items spread over 0.1 seconds and 100,000 over 100 seconds, which is 1,000 per second at
    // any size.
    const double length = static_cast<double>(state.range(0)) / 1000;
    long played = 0;
    long allocations = 0;
    for (auto _ : state) {
        const long before = Allocations();
        // The fixed seed gives each pass the same times.
        std::mt19937 numbers(1);
        std::uniform_real_distribution<double> time(0, length);
        Sequence score;
        // Steps by two because each turn inserts a tween and a callback.
        for (long i = 0; i < state.range(0); i += 2) {
            score.Insert(time(numbers), MoveTo(*Pieces()[static_cast<std::size_t>(i) % 1000], {1, 2}).Over(0.2));
            score.Insert(time(numbers), [&played] { ++played; });
        }
        score.Play();
        while (score.IsAlive()) FrameLoop::RunFrame(step);
        allocations = Allocations() - before;
    }
    state.counters["allocations"] = static_cast<double>(allocations);  // of the last time
    // Only callbacks are counted, half of the items: 3 passes of 100 items must play 150.
    if (played * 2 != static_cast<long>(state.iterations()) * state.range(0)) state.SkipWithError("items were lost");
    state.SetComplexityN(state.range(0));
}
BENCHMARK(SequenceOfItemsAtRandomTimes)
    ->RangeMultiplier(10)
    ->Range(100, 100000)
    ->Unit(benchmark::kMillisecond)
    ->Complexity(benchmark::oNLogN);

}  // namespace
}  // namespace platform
