#pragma once

#include <array>

#include "platform/vector2.h"

namespace engine {

class M3EngineLine;

// Fits the board, with the strips that its spawners need, into the panel that the screen leaves for it.
class BoardFitting {
public:
    explicit BoardFitting(M3EngineLine& owner) : engine(owner) {}

    void ConfigOffset(bool needToSavePos = false);

private:
    using SpawnerOffsets = std::array<double, 4>;  // top, right, bottom, left
    SpawnerOffsets GetSpawnersOffsets() const;
    void ConfigEffectsCulling();

    M3EngineLine& engine;
};

}  // namespace engine
