#pragma once

#include <functional>

#include "engine/ports/m3_effect.h"

namespace engine {

class M3Element;
struct RuleRooms;

// Pieces that change places: two of them, or many in a shuffle.
class Shuffling {
public:
    explicit Shuffling(RuleRooms& allRooms) : rooms(allRooms) {}

    void SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete);
    void AnimateElementShuffle(M3Element& element, bool isTornado);
    void StartBrush();
    bool IsBrushShown() const { return toranoEffect && toranoEffect->IsShown(); }

private:
    RuleRooms& rooms;
    M3EffectRef toranoEffect;  // of the brush; it may have ended
};

}  // namespace engine
