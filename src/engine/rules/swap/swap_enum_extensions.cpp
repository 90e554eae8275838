/*
 * Answers what the swap rule may do with a kind of piece, mostly from the swap trait of that kind,
 * read through a check that throws when there is none; blockers and bonus powers come from fixed
 * lists here.
 */
#include "engine/rules/swap/swap_enum_extensions.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/model/piece_traits.h"

namespace engine {
namespace {

struct BonusPower {
    M3ElementKind bonus;
    int power;
};

// Each power lies just above the threshold at which SwapStrategy::GenerateBonus yields the same
// bonus, such as 7 above 6 for the spring, so the two must change together.
constexpr std::array BonusPowers{
    BonusPower{M3ElementKind::Kite, 5},
    BonusPower{M3ElementKind::Spring, 7},
    BonusPower{M3ElementKind::EvoBomb3, 9},
    BonusPower{M3ElementKind::Lightning, 11},
};

PieceTraits::Swap KnownSwap(M3ElementKind kind) {
    if (!SwapEnumExtensions::IsKnown(kind))
        throw std::logic_error(fmt::format("Not defined can swap for element {}", NameOf(kind)));
    return TraitsOf(kind).swap;
}

}  // namespace

bool SwapEnumExtensions::CanSwap(M3ElementKind kind) {
    const PieceTraits::Swap swap = KnownSwap(kind);
    return swap == PieceTraits::Swaps || swap == PieceTraits::Moves;
}

bool SwapEnumExtensions::CanSwap(M3ElementBlockerKind kind) {
    switch (kind) {
        case M3ElementBlockerKind::kNone:
        case M3ElementBlockerKind::Gold:
        case M3ElementBlockerKind::Turn:
            return true;
        case M3ElementBlockerKind::Chain:
        case M3ElementBlockerKind::Ice:
        case M3ElementBlockerKind::Vine:
            return false;
    }
    // Only a value without a case above gets here. Without a default label the compiler can warn
    // when a new blocker has no case.
    throw std::logic_error(fmt::format("Not defined can swap for element blocker {}", NameOf(kind)));
}

// Moves allows both the swap and the shuffle, Mixes only the shuffle and Swaps only the swap.
bool SwapEnumExtensions::CanShuffle(M3ElementKind kind) {
    const PieceTraits::Swap swap = KnownSwap(kind);
    return swap == PieceTraits::Mixes || swap == PieceTraits::Moves;
}

bool SwapEnumExtensions::CanSwapWithLightning(M3ElementKind kind) {
    return kind == M3ElementKind::Marble || kind == M3ElementKind::Trash || IsBonus(kind);
}

// TraitsOf is read only after IsMember agrees. This test does not throw on an unknown kind, so it
// can stand guard before CanSwap and CanShuffle.
bool SwapEnumExtensions::IsKnown(M3ElementKind kind) {
    return IsMember(kind) && TraitsOf(kind).swap != PieceTraits::Absent;
}

bool SwapEnumExtensions::IsBonus(M3ElementKind kind) {
    return std::ranges::find(BonusPowers, kind, &BonusPower::bonus) != BonusPowers.end();
}

int SwapEnumExtensions::ToBonusPower(M3ElementKind kind) {
    const auto found = std::ranges::find(BonusPowers, kind, &BonusPower::bonus);
    if (found == BonusPowers.end())
        throw std::logic_error(fmt::format("Not defined bonus power for kind {}", NameOf(kind)));
    return found->power;
}

}  // namespace engine
