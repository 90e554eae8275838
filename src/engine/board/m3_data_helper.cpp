#include "engine/board/m3_data_helper.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <utility>

#include "engine/model/contains.h"
#include "engine/model/special_elements.h"
#include "platform/log.h"
#include "platform/random.h"

namespace engine {
namespace {

constexpr std::array ColorNames{
    std::pair{M3Color::Random, "Random"},       std::pair{M3Color::Marble1, "Firefly"},
    std::pair{M3Color::Marble2, "Pig"},         std::pair{M3Color::Marble3, "RedBird"},
    std::pair{M3Color::Marble4, "Mouse"},       std::pair{M3Color::Marble5, "Owl"},
    std::pair{M3Color::Marble6, "Cat"},         std::pair{M3Color::Marble7, "Chicken"},
    std::pair{M3Color::Marble8, "Rabbit"},      std::pair{M3Color::Marble9, "Frog"},
    std::pair{M3Color::Marble10, "Fox"},        std::pair{M3Color::Coin, "Coin"},
    std::pair{M3Color::Chameleon, "Chameleon"},
};

constexpr std::array KindNames{
    std::pair{M3ElementKind::NoPlace, "NoPlace"},
    std::pair{M3ElementKind::Marble, "Marble"},
    std::pair{M3ElementKind::Souvenir, "Souvenir"},
    std::pair{M3ElementKind::IceBomb, ""},
    std::pair{M3ElementKind::Trash, "Trash"},
    std::pair{M3ElementKind::Box, "Box"},
    std::pair{M3ElementKind::Granite, "Granite"},
    std::pair{M3ElementKind::Ground, "Ground"},
    std::pair{M3ElementKind::Bush, "Bush"},
    std::pair{M3ElementKind::ImmortalBush, "Immo Bush"},
    std::pair{M3ElementKind::Fireworks, "Fireworks"},
    std::pair{M3ElementKind::IceCube, "Ice Cube"},
    std::pair{M3ElementKind::GoldGround, "Gold Ground"},
    std::pair{M3ElementKind::HoneyPot, "Honey Pot"},
    std::pair{M3ElementKind::Heart, "Heart"},
    std::pair{M3ElementKind::HeartPair, "Heart"},
    std::pair{M3ElementKind::Cupcake, "Cupcake"},
    std::pair{M3ElementKind::Mold, "Mold"},
    std::pair{M3ElementKind::EvoBombRandom, "EvoBomb"},
    std::pair{M3ElementKind::EvoBomb2, "EvoBomb"},
    std::pair{M3ElementKind::EvoBomb3, "EvoBomb"},
    std::pair{M3ElementKind::EvoBomb4, "EvoBomb"},
    std::pair{M3ElementKind::Spring, "Spring"},
    std::pair{M3ElementKind::Kite, "Kite Bonus"},
    std::pair{M3ElementKind::Lightning, "Lightning"},
    std::pair{M3ElementKind::Shell, "Shell"},
    std::pair{M3ElementKind::KeysBunch, "Key Bunch"},
    std::pair{M3ElementKind::Rocket, "Rocket"},
    std::pair{M3ElementKind::Jar, "Jar"},
    std::pair{M3ElementKind::Cake, "Cake"},
    std::pair{M3ElementKind::JewelryBox, "JewelryBox"},
};

constexpr std::array IcedMarbles{
    std::pair{M3Color::Random, "marble_random"},    std::pair{M3Color::Marble2, "pig_static"},
    std::pair{M3Color::Marble3, "red-bird_static"}, std::pair{M3Color::Marble4, "mouse_static"},
    std::pair{M3Color::Marble5, "owl_static"},      std::pair{M3Color::Marble6, "cat_static"},
    std::pair{M3Color::Marble7, "chicken_static"},  std::pair{M3Color::Marble8, "rabbit_static"},
    std::pair{M3Color::Marble9, "frog_static"},     std::pair{M3Color::Marble10, "fox_static"},
    std::pair{M3Color::Coin, "coin_static"},        std::pair{M3Color::Chameleon, "chameleon_iced"},
};

constexpr std::array IcedPieces{
    std::pair{M3ElementKind::Souvenir, "souvenir_static"},
    std::pair{M3ElementKind::Trash, "marble_random"},
    std::pair{M3ElementKind::EvoBombRandom, "evo_bomb-random"},
    std::pair{M3ElementKind::EvoBomb2, "evo_bomb-2"},
    std::pair{M3ElementKind::EvoBomb3, "evo_bomb-3"},
    std::pair{M3ElementKind::EvoBomb4, "evo_bomb-4"},
    std::pair{M3ElementKind::Kite, "kite_static"},
    std::pair{M3ElementKind::Lightning, "lightning_static"},
};

constexpr std::array MarbleTaskCycle{
    M3Color::Marble2, M3Color::Marble8, M3Color::Marble4, M3Color::Marble10, M3Color::Marble9,
    M3Color::Marble3, M3Color::Marble7, M3Color::Marble5, M3Color::Marble6,  M3Color::Chameleon,
};

constexpr std::array SelfBlockers{
    M3ElementKind::Box,          M3ElementKind::Granite,      M3ElementKind::Ground,     M3ElementKind::Bush,
    M3ElementKind::ImmortalBush, M3ElementKind::Fireworks,    M3ElementKind::IceCube,    M3ElementKind::GoldGround,
    M3ElementKind::HoneyPot,     M3ElementKind::BoxWithBolts, M3ElementKind::MatchRound, M3ElementKind::ClueBlocker,
    M3ElementKind::Pinata,
};

constexpr std::array Tileables{M3ElementKind::Ground,     M3ElementKind::Bush,    M3ElementKind::ImmortalBush,
                               M3ElementKind::GoldGround, M3ElementKind::Cupcake, M3ElementKind::Mold};

template <typename Table, typename Key>
const char* Look(const Table& table, Key key) {
    for (const auto& [known, name] : table)
        if (known == key) return name;
    return nullptr;
}

constexpr std::array DamagableByNearby{
    M3ElementKind::Trash,
    M3ElementKind::Box,
    M3ElementKind::Granite,
    M3ElementKind::Ground,
    M3ElementKind::Bush,
    M3ElementKind::ImmortalBush,
    M3ElementKind::Fireworks,
    M3ElementKind::IceCube,
    M3ElementKind::GoldGround,
    M3ElementKind::HoneyPot,
    M3ElementKind::Heart,
    M3ElementKind::HeartPair,
    M3ElementKind::Cupcake,
    M3ElementKind::BoxWithBolts,
    M3ElementKind::MatchRound,
    M3ElementKind::MatchAroundWhole,
    M3ElementKind::MatchAroundWholeFiller,
    M3ElementKind::RollWallpaper,
    M3ElementKind::Clue,
    M3ElementKind::ClueBlocker,
    M3ElementKind::Shell,
    M3ElementKind::KeysBunch,
    M3ElementKind::Jar,
    M3ElementKind::Cake,
};

}  // namespace

bool M3DataHelper::KindIsBonus(M3ElementKind kind) {
    return kind == M3ElementKind::Spring || kind == M3ElementKind::Kite || kind == M3ElementKind::Lightning;
}

bool M3DataHelper::KindIsEvoBomb(M3ElementKind kind) {
    return kind == M3ElementKind::EvoBomb2 || kind == M3ElementKind::EvoBomb3 || kind == M3ElementKind::EvoBomb4;
}

bool M3DataHelper::ElemKindIsExplosiveBonus(M3ElementKind kind) { return KindIsBonus(kind) || KindIsEvoBomb(kind); }

bool M3DataHelper::IsElementGroup(M3ElementKind kind) {
    return kind == M3ElementKind::Cupcake || kind == M3ElementKind::Mold || kind == M3ElementKind::MatchRound;
}

bool M3DataHelper::KindIsSelfBlocker(M3ElementKind kind) { return Contains(SelfBlockers, kind); }

bool M3DataHelper::IsElementTileable(const M3Element& element) { return Contains(Tileables, element.kind); }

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
    const double wider = platform::Random::Shared().Real(0, 0.1);
    const double higher = platform::Random::Shared().Real(0, 0.14);
    return {wider, higher};
}

M3Color M3DataHelper::NextColorForMarbleTask(M3Color color, bool backward) {
    const auto found = std::ranges::find(MarbleTaskCycle, color);
    if (found == MarbleTaskCycle.end()) return backward ? MarbleTaskCycle.back() : MarbleTaskCycle.front();
    const std::size_t count = MarbleTaskCycle.size();
    const auto index = static_cast<std::size_t>(found - MarbleTaskCycle.begin());
    return MarbleTaskCycle[(index + (backward ? count - 1 : 1)) % count];
}

std::string M3DataHelper::ColorSuffix(M3Color color) {
    const char* name = Look(ColorNames, color);
    return name ? name : "";
}

std::string M3DataHelper::BaseViewName(const M3Element& element) {
    const char* name = Look(KindNames, element.kind);
    if (!name) platform::LogWarning("Tried to create elem for kind: {}", NameOf(element.kind));
    return (name ? name : "") + ColorSuffix(element.color);
}

std::string M3DataHelper::IcedViewName(const M3Element& element) {
    if (element.kind == M3ElementKind::Marble) {
        if (const char* name = Look(IcedMarbles, element.color)) return name;
        throw std::logic_error(
            fmt::format("Not defined iced view name for marble with color {}", NameOf(element.color)));
    }
    if (const auto* spring = dynamic_cast<const M3SpringElement*>(&element))
        return spring->isHor ? "spring_iced_hor" : "spring_iced_vert";
    if (const char* name = Look(IcedPieces, element.kind)) return name;
    throw std::logic_error(fmt::format("Not defined iced view name for element {}", NameOf(element.kind)));
}

bool M3DataHelper::IsElementDamagableByNearby(const M3Element& element) {
    if (std::ranges::find(DamagableByNearby, element.kind) != DamagableByNearby.end()) return true;
    if (element.kind == M3ElementKind::JewelryBox && (element.lives == 1 || element.blocker)) return true;
    return element.blocker && !IsChained(&element) && !IsBlockedByVine(&element);
}

}  // namespace engine
