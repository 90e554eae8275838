#pragma once

#include <span>

#include "engine/model/vocabulary.h"

namespace engine {

// One of the three programmes by which a tier's spawners make pieces of a chosen kind.
struct M3SpawnHolder {
    M3SpawnKind kind = M3SpawnKind::None;
    M3SpawnKind iceKind = M3SpawnKind::None;  // what is inside the ice
    int count = 0;                            // -1 = without end
    int rate = 0;                             // ordinary pieces between two of its own

    static std::span<const M3SpawnKind> mainKinds();  // what the level editor may offer, in its order
    static std::span<const M3SpawnKind> icedKinds();
    static bool AdvancedSpawnerIsSouvenir(M3SpawnKind kind, M3SpawnKind iceKind);
    static bool IsMarbleSpawnKind(M3SpawnKind spawnKind);

    bool IsValid() const;  // false without a kind or count, for ice without an iceKind, and for souvenirs without end
    bool IsDummy() const;
    bool SpawnerIsOfKind(M3SpawnKind spawnKind) const;  // of ice, what is inside counts
    bool SpawnerIsSouvenir() const;

    bool operator==(const M3SpawnHolder&) const = default;
};

}  // namespace engine
