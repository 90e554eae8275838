#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Vines hold pieces, and take a neighbour after every move in which none of them was destroyed.
class Vines {
public:
    explicit Vines(M3EngineLine& owner) : engine(owner) {}

    void HandleVineGrow(double delay);
    void OnDestroyed(const M3Element& element);
    void Reset();

    std::vector<M3Element*> vines;

private:
    M3EngineLine& engine;
    bool vineDestroyedThisTurn = false;
};

}  // namespace engine
