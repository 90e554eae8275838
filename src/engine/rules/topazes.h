#pragma once

#include <memory>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Plates that are released when nothing covers any of their cells any more.
class Topazes {
public:
    explicit Topazes(M3EngineLine& owner) : engine(owner) {}

    void CoverCells(const std::shared_ptr<M3Topaz>& topaz);  // every cell of its rectangle
    void ReleaseTopazes();
    void Reset() { topazes.clear(); }

    std::vector<std::shared_ptr<M3Topaz>> topazes;

private:
    std::vector<M3Cell*> CoveredCells(const M3Topaz& topaz) const;
    void Release(const M3Topaz& topaz);

    M3EngineLine& engine;
};

}  // namespace engine
