#include "engine/rules/swap/swap_enum_extensions.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace engine {
namespace {

struct Mobility {
    M3ElementKind kind;
    bool canSwap;
    bool canShuffle;
};

constexpr std::array Mobilities{
    Mobility{M3ElementKind::Marble, true, true},
    Mobility{M3ElementKind::Souvenir, true, false},
    Mobility{M3ElementKind::Trash, true, false},
    Mobility{M3ElementKind::EvoBombRandom, true, true},
    Mobility{M3ElementKind::EvoBomb2, true, true},
    Mobility{M3ElementKind::EvoBomb3, true, true},
    Mobility{M3ElementKind::EvoBomb4, true, true},
    Mobility{M3ElementKind::Spring, true, true},
    Mobility{M3ElementKind::Kite, true, true},
    Mobility{M3ElementKind::Lightning, true, true},
    Mobility{M3ElementKind::Pinata, false, true},
    Mobility{M3ElementKind::None, false, false},
    Mobility{M3ElementKind::NoPlace, false, false},
    Mobility{M3ElementKind::IceBomb, false, false},
    Mobility{M3ElementKind::HoneyKite, false, false},
    Mobility{M3ElementKind::Box, false, false},
    Mobility{M3ElementKind::Granite, false, false},
    Mobility{M3ElementKind::Ground, false, false},
    Mobility{M3ElementKind::Bush, false, false},
    Mobility{M3ElementKind::ImmortalBush, false, false},
    Mobility{M3ElementKind::Fireworks, false, false},
    Mobility{M3ElementKind::IceCube, false, false},
    Mobility{M3ElementKind::GoldGround, false, false},
    Mobility{M3ElementKind::HoneyPot, false, false},
    Mobility{M3ElementKind::Heart, false, false},
    Mobility{M3ElementKind::HeartPair, false, false},
    Mobility{M3ElementKind::Cupcake, false, false},
    Mobility{M3ElementKind::Mold, false, false},
    Mobility{M3ElementKind::TetrisS, false, false},
    Mobility{M3ElementKind::TetrisT, false, false},
    Mobility{M3ElementKind::TetrisSquare, false, false},
    Mobility{M3ElementKind::TetrisG, false, false},
    Mobility{M3ElementKind::TetrisLine, false, false},
    Mobility{M3ElementKind::MatchRound, false, false},
    Mobility{M3ElementKind::MatchAroundWhole, false, false},
    Mobility{M3ElementKind::MatchAroundWholeFiller, false, false},
    Mobility{M3ElementKind::Shell, false, false},
    Mobility{M3ElementKind::KeysBunch, false, false},
    Mobility{M3ElementKind::Rocket, false, false},
    Mobility{M3ElementKind::Jar, false, false},
    Mobility{M3ElementKind::BonusMatchAround, false, false},
    Mobility{M3ElementKind::BonusMatchAroundFiller, false, false},
    Mobility{M3ElementKind::Cake, false, false},
    Mobility{M3ElementKind::JewelryBox, false, false},
};

struct BonusPower {
    M3ElementKind bonus;
    int power;
};

constexpr std::array BonusPowers{
    BonusPower{M3ElementKind::Kite, 5},
    BonusPower{M3ElementKind::Spring, 7},
    BonusPower{M3ElementKind::EvoBomb3, 9},
    BonusPower{M3ElementKind::Lightning, 11},
};

const Mobility& MobilityOf(M3ElementKind kind) {
    const auto found = std::ranges::find(Mobilities, kind, &Mobility::kind);
    if (found == Mobilities.end())
        throw std::logic_error(fmt::format("Not defined can swap for element {}", NameOf(kind)));
    return *found;
}

}  // namespace

bool SwapEnumExtensions::CanSwap(M3ElementKind kind) { return MobilityOf(kind).canSwap; }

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
        default:
            throw std::logic_error(fmt::format("Not defined can swap for element blocker {}", NameOf(kind)));
    }
}

bool SwapEnumExtensions::CanShuffle(M3ElementKind kind) { return MobilityOf(kind).canShuffle; }

bool SwapEnumExtensions::CanSwapWithLightning(M3ElementKind kind) {
    return kind == M3ElementKind::Marble || kind == M3ElementKind::Trash || IsBonus(kind);
}

bool SwapEnumExtensions::IsKnown(M3ElementKind kind) {
    return std::ranges::find(Mobilities, kind, &Mobility::kind) != Mobilities.end();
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
