#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Bombs that count the player's moves and freeze what stands around them.
class IceBombs {
public:
    explicit IceBombs(M3EngineLine& owner) : engine(owner) {}

    void TakeTurn(double delay);
    void Remove(const M3Element& bomb) { std::erase(iceBombs, &bomb); }
    void Reset() { iceBombs.clear(); }

    std::vector<M3Element*> iceBombs;

private:
    static bool ElementCanBeTargetForIceBomb(const M3Element& element);
    void MakeEffectFromIceBomb(M3Element& bomb, double delay);

    M3EngineLine& engine;
};

}  // namespace engine
