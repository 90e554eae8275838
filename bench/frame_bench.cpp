/*
 * Measures the frame loop under load: a steady step with many components and routines, with the
 * allocations it makes, and the destruction of a large crowd of objects with running tweens. Both
 * benchmarks reset the frame loop before and after their work.
 */
#include <benchmark/benchmark.h>

#include "allocations.h"
#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/tween.h"

namespace platform {
namespace {

struct Wheel : Component {
    void Update() override { GetObject().SetAngle(GetObject().Angle() + 1); }
};

// Never ends by itself. At 60 frames a second it wakes about every sixth frame.
Routine Tick() {
    while (true) co_await Seconds(0.1);
}

void OneStep(benchmark::State& state) {
    FrameLoop::Reset();
    for (int i = 0; i < 1000; ++i) Object::Make("wheel").Add<Wheel>();
    for (int i = 0; i < 100; ++i) StartTask(Tick());
    // A second of warming up keeps first-time allocations out of the count.
    FrameLoop::RunFor(1);
    const long before = Allocations();
    for (auto _ : state) FrameLoop::RunFrame(1.0 / 60);
    // The sum over all passes, not the number per step.
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    FrameLoop::Reset();
}
BENCHMARK(OneStep)->Name("a step of 1,000 components and 100 routines");

// Each object has a component and a tween. Half of them stand below one room, and go together with it.
void Clearing(benchmark::State& state) {
    FrameLoop::Reset();
    for (auto _ : state) {
        state.PauseTiming();
        Object& room = Object::Make("room");
        for (int i = 0; i < 50000; ++i) {
            // Odd numbers go below the room, so 25,000 things and the room itself are roots.
            Object& thing = Object::Make("thing", i % 2 ? &room : nullptr);
            thing.Add<Wheel>();
            MoveTo(thing, {1, 2}).Over(1e9).Play();
        }
        FrameLoop::RunFrame(1.0 / 60);
        state.ResumeTiming();
        // Loops over a copy, because destroying a root may change the list of roots. The frame
        // after it is timed too, so work put off until then counts.
        for (Object* root : std::vector(Object::Roots())) root->Destroy();
        FrameLoop::RunFrame(1.0 / 60);
    }
    FrameLoop::Reset();
}
BENCHMARK(Clearing)->Name("destroying 50,000 moving objects")->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
}  // namespace platform
