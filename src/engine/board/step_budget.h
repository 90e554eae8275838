#pragma once

namespace engine {

// How much the engine's long routines do before they wait for the next step of game time.
class StepBudget {
public:
    bool CheckCoroutineCounter();  // true when the routine is to wait
    void RefillCoroutineCounter() { curEngineCoroutineCounter = EngineCoroutineStep; }

private:
    static constexpr int EngineCoroutineStep = 50;
    double curEngineCoroutineCounter = 0;
};

}  // namespace engine
