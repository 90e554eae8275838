#pragma once

#include "platform/routine.h"

namespace engine {

class M3EngineLine;

// Turns the tier that is about to be played into the engine's working board: copies of its cells and pieces, the
// special pieces in the lists of their rules, the goals, the limit and the thresholds of the stars.
class TierSetup {
public:
    explicit TierSetup(M3EngineLine& owner) : engine(owner) {}

    platform::Routine ParseTier();

private:
    M3EngineLine& engine;
};

}  // namespace engine
