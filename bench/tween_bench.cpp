#include <benchmark/benchmark.h>

#include <random>

#include "allocations.h"
#include "platform/object.h"
#include "platform/tween.h"
#include "platform/tween_step.h"

namespace platform {
namespace {

constexpr int pieces = 1000;
constexpr double step = 1.0 / 60;

std::vector<Object*>& Pieces() {
    static std::vector<Object*> made = [] {
        std::vector<Object*> objects;
        for (int i = 0; i < pieces; ++i) objects.push_back(&Object::Make("Piece"));
        return objects;
    }();
    return made;
}

// What 1,000 moving pieces cost at the least: the same easing, written to the same objects.
void BareLoop(benchmark::State& state) {
    const Vector2 to{1, 2};
    double progress = 0;
    for (auto _ : state) {
        progress += 1e-9;
        for (Object* piece : Pieces()) piece->SetPosition(to * Eased(Ease::OutQuad, progress));
        benchmark::ClobberMemory();
    }
    state.SetItemsProcessed(state.iterations() * pieces);
}
BENCHMARK(BareLoop);

void StepOfPlayingTweens(benchmark::State& state) {
    for (Object* piece : Pieces()) MoveTo(*piece, {1, 2}).Over(1e9).Play();
    StepTweens(step, step);
    const long before = Allocations();
    for (auto _ : state) {
        StepTweens(step, step);
        benchmark::ClobberMemory();
    }
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    state.SetItemsProcessed(state.iterations() * pieces);
    ResetTweens();
}
BENCHMARK(StepOfPlayingTweens);

}  // namespace
}  // namespace platform
