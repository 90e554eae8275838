/*
 * Spends the clock's scale on each call; after a refill at scale 1, the fiftieth call answers true
 * and refills.
 */
#include "engine/board/step_budget.h"

#include "platform/clock.h"

namespace engine {

bool StepBudget::CheckCoroutineCounter() {
    curEngineCoroutineCounter -= platform::Clock::Scale();
    if (curEngineCoroutineCounter > 0) return false;
    RefillCoroutineCounter();
    return true;
}

}  // namespace engine
