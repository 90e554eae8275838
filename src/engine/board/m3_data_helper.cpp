/*
 * Answers questions about kinds and colours from the traits table and from the small tables below.
 * The methods hold no state, so they can be called in any order. View names are put together from
 * a kind's base name and a colour's suffix, while pictures in ice come from a table for marbles,
 * from the orientation for springs and from the traits for the rest. A key that a table lacks
 * gives null from Look, and each caller decides what that means.
 */
#include "engine/board/m3_data_helper.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "engine/model/piece_traits.h"
#include "engine/model/special_elements.h"
#include "platform/log.h"
#include "platform/random.h"

namespace engine {
namespace {

// A colour left out of this table gets an empty suffix, so its view name is the kind's name alone.
constexpr std::array ColorNames{
    std::pair{M3Color::Random, "Random"},       std::pair{M3Color::Marble1, "Firefly"},
    std::pair{M3Color::Marble2, "Pig"},         std::pair{M3Color::Marble3, "RedBird"},
    std::pair{M3Color::Marble4, "Mouse"},       std::pair{M3Color::Marble5, "Owl"},
    std::pair{M3Color::Marble6, "Cat"},         std::pair{M3Color::Marble7, "Chicken"},
    std::pair{M3Color::Marble8, "Rabbit"},      std::pair{M3Color::Marble9, "Frog"},
    std::pair{M3Color::Marble10, "Fox"},        std::pair{M3Color::Coin, "Coin"},
    std::pair{M3Color::Chameleon, "Chameleon"},
};

// Here a missing colour has consequences: Marble1 has no entry, so FindIcedView gives null for
// such a marble and IcedViewName throws.
constexpr std::array IcedMarbles{
    std::pair{M3Color::Random, "marble_random"},    std::pair{M3Color::Marble2, "pig_static"},
    std::pair{M3Color::Marble3, "red-bird_static"}, std::pair{M3Color::Marble4, "mouse_static"},
    std::pair{M3Color::Marble5, "owl_static"},      std::pair{M3Color::Marble6, "cat_static"},
    std::pair{M3Color::Marble7, "chicken_static"},  std::pair{M3Color::Marble8, "rabbit_static"},
    std::pair{M3Color::Marble9, "frog_static"},     std::pair{M3Color::Marble10, "fox_static"},
    std::pair{M3Color::Coin, "coin_static"},        std::pair{M3Color::Chameleon, "chameleon_iced"},
};

// The order of the entries is the order of the cycle, and the first and last also serve as the
// start for colours outside it.
constexpr std::array MarbleTaskCycle{
    M3Color::Marble2, M3Color::Marble8, M3Color::Marble4, M3Color::Marble10, M3Color::Marble9,
    M3Color::Marble3, M3Color::Marble7, M3Color::Marble5, M3Color::Marble6,  M3Color::Chameleon,
};

template <typename Table, typename Key>
const char* Look(const Table& table, Key key) {
    for (const auto& [known, name] : table)
        if (known == key) return name;
    return nullptr;
}

}  // namespace

bool M3DataHelper::KindIsBonus(M3ElementKind kind) { return TraitsOf(kind).role == PieceTraits::Bonus; }

bool M3DataHelper::KindIsEvoBomb(M3ElementKind kind) { return TraitsOf(kind).role == PieceTraits::Bomb; }

int M3DataHelper::EvoBombLevel(M3ElementKind bomb) {
    // Counts from EvoBombRandom, so it depends on the bomb kinds following it in the enum without
    // gaps: EvoBombRandom gives 1 and the next kind 2.
    return static_cast<int>(bomb) - static_cast<int>(M3ElementKind::EvoBombRandom) + 1;
}

bool M3DataHelper::ElemKindIsExplosiveBonus(M3ElementKind kind) { return KindIsBonus(kind) || KindIsEvoBomb(kind); }

// Overlaps with IsElementTileable: the size Group satisfies both, Square only this one and Tile
// only the other.
bool M3DataHelper::IsElementGroup(M3ElementKind kind) {
    const PieceTraits::Size size = TraitsOf(kind).size;
    return size == PieceTraits::Group || size == PieceTraits::Square;
}

bool M3DataHelper::KindIsSelfBlocker(M3ElementKind kind) {
    const PieceTraits::Role role = TraitsOf(kind).role;
    return role == PieceTraits::Blocker || role == PieceTraits::Obstacle;
}

bool M3DataHelper::IsElementTileable(const M3Element& element) {
    const PieceTraits::Size size = TraitsOf(element.kind).size;
    return size == PieceTraits::Tile || size == PieceTraits::Group;
}

bool M3DataHelper::IsElementBlockerTilable(const M3ElementBlocker* blocker) {
    return blocker && blocker->elemBlockerKind == M3ElementBlockerKind::Vine;
}

bool M3DataHelper::IsNeedColorTint(M3ElementKind kind, M3Color color) {
    return kind == M3ElementKind::Lightning && color != M3Color::None;
}

double M3DataHelper::OffsetForTileDestroy(M3CellBlockerKind kind) {
    return kind == M3CellBlockerKind::Honey || kind == M3CellBlockerKind::Slime ? 0.3 : 0;
}

platform::Vector2 M3DataHelper::AdditionalScaleForElem(const M3Element& element) {
    if (element.kind != M3ElementKind::Box) return {};
    // Drawn from the generator for looks, so that showing a box does not advance the engine's own
    // random numbers and change the board. The width grows by up to 0.1 and the height by up to
    // 0.14.
    const double wider = platform::Random::ForLooks().Real(0, 0.1);
    const double higher = platform::Random::ForLooks().Real(0, 0.14);
    return {wider, higher};
}

M3Color M3DataHelper::NextColorForMarbleTask(M3Color color, bool backward) {
    const auto found = std::ranges::find(MarbleTaskCycle, color);
    // A colour outside the cycle, such as Coin, enters it at the first entry going forward or at
    // the last going backward.
    if (found == MarbleTaskCycle.end()) return backward ? MarbleTaskCycle.back() : MarbleTaskCycle.front();
    const std::size_t count = MarbleTaskCycle.size();
    const auto index = static_cast<std::size_t>(found - MarbleTaskCycle.begin());
    // A step back is made by adding count - 1, since the index is unsigned and must not drop below
    // 0. With ten colours, back from Marble2 is (0 + 9) % 10 = 9, Chameleon; forward from
    // Chameleon is (9 + 1) % 10 = 0, Marble2.
    return MarbleTaskCycle[(index + (backward ? count - 1 : 1)) % count];
}

std::string M3DataHelper::ColorSuffix(M3Color color) {
    const char* name = Look(ColorNames, color);
    return name ? name : "";
}

std::string M3DataHelper::BaseViewName(const M3Element& element) {
    const char* name = TraitsOf(element.kind).view;
    // A kind without a view is only logged; the result is then the colour suffix alone, which may
    // be empty.
    if (!name) platform::LogWarning("Tried to create elem for kind: {}", NameOf(element.kind));
    return (name ? name : "") + ColorSuffix(element.color);
}

const char* M3DataHelper::FindIcedView(const M3Element& element) {
    // Marbles return here even when the colour is not found, so the picture in the traits is never
    // used for them.
    if (element.kind == M3ElementKind::Marble) return Look(IcedMarbles, element.color);
    if (const auto* spring = dynamic_cast<const M3SpringElement*>(&element))
        return spring->isHor ? "spring_iced_hor" : "spring_iced_vert";
    return TraitsOf(element.kind).icedView;
}

std::string M3DataHelper::IcedViewName(const M3Element& element) {
    // For callers that must have a picture: a missing one throws logic_error. FindIcedView is the
    // way to ask without that risk.
    if (const char* name = FindIcedView(element)) return name;
    if (element.kind == M3ElementKind::Marble)
        throw std::logic_error(
            fmt::format("Not defined iced view name for marble with color {}", NameOf(element.color)));
    throw std::logic_error(fmt::format("Not defined iced view name for element {}", NameOf(element.kind)));
}

bool M3DataHelper::IsElementDamagableByNearby(const M3Element& element) {
    const PieceTraits& traits = TraitsOf(element.kind);
    // A piece that suffers from matches is spared only if it is of the WhenOpen sort, has a life
    // count other than 1 and carries no blocker. With 2 lives and no blocker it is spared; with 1
    // life it is hit.
    if (traits.match == PieceTraits::Suffers)
        return traits.harm != PieceTraits::WhenOpen || element.lives == 1 || element.blocker;
    // Other pieces take nearby damage only through their blocker, and not while they are held.
    return element.blocker && !IsHeld(element);
}

}  // namespace engine
