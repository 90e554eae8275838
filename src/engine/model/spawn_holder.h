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

    static std::span<const M3SpawnKind> mainKinds();  // what the level editor offers, in its order
    static std::span<const M3SpawnKind> icedKinds();
    static bool AdvancedSpawnerIsSouvenir(M3SpawnKind kind, M3SpawnKind iceKind);
    static bool IsMarbleSpawnKind(M3SpawnKind spawnKind);

    bool IsValid() const;  // souvenirs always come to an end
    bool IsDummy() const;
    bool SpawnerIsOfKind(M3SpawnKind spawnKind) const;  // also inside the ice
    bool SpawnerIsSouvenir() const;

    bool operator==(const M3SpawnHolder&) const = default;
};

}  // namespace engine
