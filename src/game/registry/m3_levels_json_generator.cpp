/*
 * Translates level kinds to file keys and back by searching one shared table from the top. The
 * first match wins, so a key or kind must stand there once for both directions to agree, as "lotd"
 * and LevelOfTheDay do.
 */
#include "game/registry/m3_levels_json_generator.h"

namespace game {
namespace {

struct KindKey {
    std::string_view key;
    M3LevelKind kind;
};
constexpr KindKey KindKeys[]{
    {"default", M3LevelKind::Main},          {"puzzle", M3LevelKind::Puzzle},     {"lotd", M3LevelKind::LevelOfTheDay},
    {"goldenRush", M3LevelKind::GoldenRush}, {"roulette", M3LevelKind::Roulette},
};

}  // namespace

M3LevelKind M3LevelsJsonGenerator::LevelKindForKey(std::string_view key) {
    for (const KindKey& known : KindKeys)
        if (known.key == key) return known.kind;
    return M3LevelKind::Unset;
}

std::string_view M3LevelsJsonGenerator::LevelKeyForKind(M3LevelKind kind) {
    for (const KindKey& known : KindKeys)
        if (known.kind == kind) return known.key;
    return {};
}

}  // namespace game
