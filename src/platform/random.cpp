#include "platform/random.h"

namespace platform {
namespace {

std::uint64_t runSeed = std::random_device{}();

}  // namespace

Random& Random::Shared() {
    static Random shared{runSeed};
    return shared;
}

Random& Random::ForLooks() {
    static Random looks{~runSeed};
    return looks;
}

void Random::Seed(std::uint64_t seed) {
    runSeed = seed;
    Shared() = Random(seed);
    ForLooks() = Random(~seed);
}

Random Random::New() {
    runSeed = runSeed * 6364136223846793005ULL + 1442695040888963407ULL;
    return Random(runSeed);
}

// The standard distributions differ between libraries, so the numbers are made here.
int Random::Below(int end) {
    if (end <= 1) return 0;
    const auto range = static_cast<std::uint64_t>(end);
    const std::uint64_t usable = UINT64_MAX - UINT64_MAX % range;
    std::uint64_t number = numbers();
    while (number >= usable) number = numbers();
    return static_cast<int>(number % range);
}

int Random::Whole(int first, int end) { return first + Below(end - first); }

double Random::Real(double least, double most) {
    constexpr double largest = (1ULL << 53) - 1;
    return least + (most - least) * (static_cast<double>(numbers() >> 11) / largest);
}

}  // namespace platform
