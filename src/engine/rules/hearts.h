#pragma once

#include <vector>

#include "engine/model/special_elements.h"

namespace engine {

class M3EngineLine;

// Halves of a heart walk towards each other along a drawn path, one way point a hit.
class Hearts {
public:
    explicit Hearts(M3EngineLine& owner) : engine(owner) {}

    // One step; true when a half moved, joined or damaged something, so that another damage cycle is due.
    bool HeartsTurn();
    void StartMatchLoop();  // forgets which hits have led nowhere
    void Reset() { hearts.clear(); }

    std::vector<M3HeartsElem*> hearts;

private:
    M3EngineLine& engine;
};

}  // namespace engine
