#pragma once

#include <optional>
#include <vector>

#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Puts a bonus in a piece's place at once, as lightnings, pre-boosters and developers do.
class BonusCreation {
public:
    explicit BonusCreation(RuleRooms& allRooms) : rooms(allRooms) {}

    // A spring made of a spring always turns the other way. How any other spring lies is left to chance unless
    // isHorizontal says it.
    M3Element& GenerateBonusFrom(const M3Element& element, M3ElementKind kind, std::optional<bool> isHorizontal);
    M3Element& CreateBonus(M3Element& element, M3ElementKind kind, bool isPrebooster, std::optional<bool> isHorizontal);
    void CheckBonusesForWickSound();  // the fuse that grows louder with the bombs and kites on the board

private:
    RuleRooms& rooms;
};

}  // namespace engine
