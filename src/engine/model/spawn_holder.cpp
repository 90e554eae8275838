/*
 * Tells which kinds a spawner may be set to and whether its settings make sense. A spawner has a
 * main kind and, when that is ice, a second kind for what is inside; most questions are therefore
 * asked of the inner kind once the main one proves to be ice. IsDummy marks an unused slot, which
 * is not valid either way round: callers that accept empty slots must ask both.
 */
#include "engine/model/spawn_holder.h"

#include <array>

#include "engine/model/kind_conversions.h"

namespace engine {
namespace {

constexpr std::array MainKinds{
    M3SpawnKind::Marble2,        M3SpawnKind::Marble3,        M3SpawnKind::Marble4,        M3SpawnKind::Marble5,
    M3SpawnKind::Marble6,        M3SpawnKind::Marble7,        M3SpawnKind::Marble8,        M3SpawnKind::Marble9,
    M3SpawnKind::Marble10,       M3SpawnKind::Coin,           M3SpawnKind::Chameleon,      M3SpawnKind::Souvenir,
    M3SpawnKind::GlassSouvenir1, M3SpawnKind::GlassSouvenir2, M3SpawnKind::GlassSouvenir3, M3SpawnKind::Box1,
    M3SpawnKind::Box2,           M3SpawnKind::Box3,           M3SpawnKind::Granite1,       M3SpawnKind::Granite2,
    M3SpawnKind::Granite3,       M3SpawnKind::Fireworks1,     M3SpawnKind::Fireworks2,     M3SpawnKind::Fireworks3,
    M3SpawnKind::Ice1,           M3SpawnKind::Ice2,           M3SpawnKind::Ice3,           M3SpawnKind::Ice4,
    M3SpawnKind::Ice5,           M3SpawnKind::Shell1,         M3SpawnKind::Shell2,         M3SpawnKind::HoneyPot1,
    M3SpawnKind::HoneyPot2,      M3SpawnKind::HoneyPot3,      M3SpawnKind::EvoBomb2,       M3SpawnKind::EvoBomb3,
    M3SpawnKind::EvoBomb4,       M3SpawnKind::Spring,         M3SpawnKind::Kite,           M3SpawnKind::Lightning,
    M3SpawnKind::Crown,          M3SpawnKind::Trash1,         M3SpawnKind::Trash2,         M3SpawnKind::Trash3};

// Unlike the main list this one has Empty and MarbleRandom, but no boxes, granite, fireworks,
// honey pots or further ice.
constexpr std::array IcedKinds{
    M3SpawnKind::Empty,          M3SpawnKind::MarbleRandom, M3SpawnKind::Marble2,        M3SpawnKind::Marble3,
    M3SpawnKind::Marble4,        M3SpawnKind::Marble5,      M3SpawnKind::Marble6,        M3SpawnKind::Marble7,
    M3SpawnKind::Marble8,        M3SpawnKind::Marble9,      M3SpawnKind::Marble10,       M3SpawnKind::Coin,
    M3SpawnKind::Chameleon,      M3SpawnKind::Souvenir,     M3SpawnKind::GlassSouvenir1, M3SpawnKind::GlassSouvenir2,
    M3SpawnKind::GlassSouvenir3, M3SpawnKind::EvoBomb2,     M3SpawnKind::EvoBomb3,       M3SpawnKind::EvoBomb4,
    M3SpawnKind::Spring,         M3SpawnKind::Kite,         M3SpawnKind::Lightning,      M3SpawnKind::Crown,
    M3SpawnKind::Trash1,         M3SpawnKind::Trash2,       M3SpawnKind::Trash3,         M3SpawnKind::Shell1,
    M3SpawnKind::Shell2};

// The range tests here and below rely on the order of M3SpawnKind: a kind inserted between the two
// ends would count as one of them.
bool IsSouvenir(M3SpawnKind kind) { return kind >= M3SpawnKind::Souvenir && kind <= M3SpawnKind::GlassSouvenir3; }

bool IsIce(M3SpawnKind kind) { return kind >= M3SpawnKind::Ice1 && kind <= M3SpawnKind::Ice5; }

}  // namespace

std::span<const M3SpawnKind> M3SpawnHolder::mainKinds() { return MainKinds; }

std::span<const M3SpawnKind> M3SpawnHolder::icedKinds() { return IcedKinds; }

bool M3SpawnHolder::AdvancedSpawnerIsSouvenir(M3SpawnKind kind, M3SpawnKind iceKind) {
    return IsSouvenir(IsIce(kind) ? iceKind : kind);
}

bool M3SpawnHolder::IsMarbleSpawnKind(M3SpawnKind spawnKind) {
    return spawnKind >= M3SpawnKind::Marble1 && spawnKind <= M3SpawnKind::Chameleon;
}

bool M3SpawnHolder::IsValid() const {
    // Without a count or a kind there is nothing to spawn, whatever the rate says; the rate itself
    // is not checked.
    if (count == 0 || kind == M3SpawnKind::None) return false;
    if (ToElementKind(kind) == M3ElementKind::IceCube && iceKind == M3SpawnKind::None) return false;
    // A count of -1 is accepted too, but not for souvenirs, bare or in ice. Other negative counts,
    // such as -2, are refused.
    return count > 0 || (count == -1 && !AdvancedSpawnerIsSouvenir(kind, iceKind));
}

bool M3SpawnHolder::IsDummy() const { return *this == M3SpawnHolder(); }

bool M3SpawnHolder::SpawnerIsOfKind(M3SpawnKind spawnKind) const {
    // Ice answers for what it holds: Ice2 around a Kite matches Kite and not Ice2.
    return spawnKind == (ToElementKind(kind) == M3ElementKind::IceCube ? iceKind : kind);
}

bool M3SpawnHolder::SpawnerIsSouvenir() const {
    return IsSouvenir(ToElementKind(kind) == M3ElementKind::IceCube ? iceKind : kind);
}

}  // namespace engine
