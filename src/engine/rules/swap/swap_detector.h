#pragma once

#include "engine/model/board_entities.h"
#include "engine/ports/match_input_base.h"
#include "engine/ports/match_keys.h"

namespace engine {

enum class SwapResult { Initial = 0, Detecting = 1, Swapped = 2, Failed = 3 };

// The numbers and the developer keys of the swap rule.
struct SwapStrategyConfig {
    static SwapStrategyConfig& Instance();

    double DistanceDeadzone = 15;  // pixels that a finger may tremble
    double AngleDeadzone = 15;     // degrees around a diagonal, where nobody knows what was meant
    Key KiteBonusButton = Key::Z;
    Key LineBonusButton = Key::X;
    Key BombBonusButton = Key::C;
    Key LightningBonusButton = Key::V;
};

// Follows a finger from the piece it was put on until it says where the piece is to go.
class SwapDetector {
public:
    void Start(const PointerData& data, M3Element& element);
    SwapResult Process(const PointerData& data, double dotsPerInch);
    void Reset();

    SwapResult Result() const { return State; }
    M3Element* Touched() const { return Element; }
    Position Direction() const { return SwapDirection; }
    bool IsFollowing(int pointerId) const { return pointerId == PointerId; }

private:
    SwapResult State = SwapResult::Initial;
    M3Element* Element = nullptr;
    Position SwapDirection{0, 0};
    int PointerId = -1;
    platform::Vector2 startPosition;
};

}  // namespace engine
