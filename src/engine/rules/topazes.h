#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Plates that are released when nothing covers any of their cells any more.
class Topazes {
public:
    explicit Topazes(M3EngineLine& owner) : engine(owner) {}

    void ReleaseTopazes();
    void CoverCells(M3Topaz& topaz);  // every cell of its rectangle
    void Reset() { topazes.clear(); }

    std::vector<M3Topaz*> topazes;

private:
    M3EngineLine& engine;
};

}  // namespace engine
