#pragma once

#include "platform/random.h"

namespace engine {

// The engine's own source of random numbers. Everything that decides something on the board draws from it and from no
// other: chance may vary pictures and sounds, but the same seed and taps give the same board.
class M3EngineRandom : public platform::Random {
public:
    M3EngineRandom() : Random(Random::New()) {}

    void SetSeed(std::uint64_t seed) { static_cast<Random&>(*this) = Random(seed); }
    void ResetSeed() { static_cast<Random&>(*this) = Random::New(); }
    int Range(int first, int end) { return Whole(first, end); }
    double Range(double least, double end) { return least + (end - least) * NextFloat(); }
    double NextFloat();  // in [0, 1)
};

}  // namespace engine
