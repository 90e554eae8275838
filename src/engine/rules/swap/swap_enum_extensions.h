#pragma once

#include "engine/model/vocabulary.h"

namespace engine {

// What the swap rule may do with each kind of piece. The four bonuses are those of the tap rule, too.
class SwapEnumExtensions {
public:
    static bool CanSwap(M3ElementKind kind);  // throws on a kind that no swap level holds
    static bool CanSwap(M3ElementBlockerKind kind);
    static bool CanShuffle(M3ElementKind kind);
    static bool CanSwapWithLightning(M3ElementKind kind);
    static bool IsKnown(M3ElementKind kind);
    static bool IsBonus(M3ElementKind kind);
    static int ToBonusPower(M3ElementKind kind);  // from which GenerateBonus makes this bonus
};

}  // namespace engine
