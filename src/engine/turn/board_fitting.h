#pragma once

#include "engine/turn/match_tools.h"

namespace engine {

class M3EngineLine;

// Fits the board, with the strips that its spawners need, into the panel that the screen leaves for it.
class BoardFitting {
public:
    explicit BoardFitting(M3EngineLine& owner) : engine(owner) {}

    void ConfigOffset(bool needToSavePos = false);

private:
    SpawnerOffsets GetSpawnersOffsets() const;
    void ConfigEffectsCulling();

    M3EngineLine& engine;
};

}  // namespace engine
