#pragma once

namespace engine {

// The step budget of the engine's long routines.
class StepBudget {
public:
    bool CheckCoroutineCounter();  // true when it is used up, so that the rest of the frame is given up
    void RefillCoroutineCounter() { curEngineCoroutineCounter = EngineCoroutineStep; }

private:
    static constexpr int EngineCoroutineStep = 50;
    double curEngineCoroutineCounter = 0;
};

}  // namespace engine
