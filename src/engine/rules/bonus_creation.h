#pragma once

#include <optional>
#include <vector>

#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

enum class SpringOrientation { Vertical, Horizontal, Random };

// Puts a bonus in a piece's place at once, as lightnings, pre-level boosters and developers do.
class BonusCreation {
public:
    explicit BonusCreation(RuleRooms& allRooms) : rooms(allRooms) {}

    // A spring made of a spring always turns the other way.
    M3Element& GenerateBonusFrom(const M3Element& element, M3ElementKind kind, SpringOrientation orientation);
    M3Element& CreateBonus(M3Element& element, M3ElementKind kind, bool isPrebooster, SpringOrientation orientation);
    void CheckBonusesForWickSound();  // the fuse that grows louder with the bonuses on the board

private:
    RuleRooms& rooms;
};

}  // namespace engine
