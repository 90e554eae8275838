#include <benchmark/benchmark.h>

#include "allocations.h"
#include "platform/frame_loop.h"
#include "platform/object.h"

namespace platform {
namespace {

struct Wheel : Component {
    void Update() override { GetObject().SetAngle(GetObject().Angle() + 1); }
};

Routine Tick() {
    while (true) co_await Seconds(0.1);
}

void OneStep(benchmark::State& state) {
    FrameLoop::Reset();
    for (int i = 0; i < 1000; ++i) Object::Make("wheel").Add<Wheel>();
    for (int i = 0; i < 100; ++i) StartTask(Tick());
    FrameLoop::RunFor(1);
    const long before = Allocations();
    for (auto _ : state) FrameLoop::RunFrame(1.0 / 60);
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    FrameLoop::Reset();
}
BENCHMARK(OneStep)->Name("a step of 1,000 components and 100 routines");

}  // namespace
}  // namespace platform
