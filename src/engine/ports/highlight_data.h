#pragma once

#include <optional>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

enum class HighlightType {
    Match = 0,
    SpawningLine = 1,
    SpawningLighting = 2,
    SpawningKite = 3,
    SpawningBomb = 4,
    Kite = 5,
    Line = 6,
    Lightning = 7,
    Bomb = 8,
    ComboBonus = 9,
};

// The hint at a move that a match rule has found.
struct HighlightData {
    std::vector<M3Element*> HighlightElements;
    HighlightType Type = HighlightType::Match;
    bool IsSuperBonus = false;  // under the line rule: bombs that go off together
    bool IsBonus = false;       // under the tap rule: a single bonus
    std::optional<std::size_t> MainIndex{};
    Position SwapDirection{0, 0};

    void SetMainElement(M3Element& element) {
        MainIndex = HighlightElements.size();
        HighlightElements.push_back(&element);
    }
    M3Element* GetMainElement() const { return MainIndex ? HighlightElements[*MainIndex] : nullptr; }
};

}  // namespace engine
