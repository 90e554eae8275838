#pragma once

#include <vector>

#include "engine/model/special_elements.h"

namespace engine {

class M3EngineLine;

// Springs turn between lying and standing after every move.
class Springs {
public:
    explicit Springs(M3EngineLine& owner) : engine(owner) {}

    void RotateSprings(double turnDelay);
    void Ignore(M3SpringElement& spring) { ignoreElementsTurnSprings.push_back(&spring); }  // for one turn
    void Reset() { ignoreElementsTurnSprings.clear(); }

private:
    M3EngineLine& engine;
    std::vector<M3SpringElement*> ignoreElementsTurnSprings;
};

}  // namespace engine
