#pragma once

#include <array>

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Explains the first evo bombs that a player makes.
class BonusHelp {
public:
    explicit BonusHelp(RuleRooms& allRooms) : rooms(allRooms) {}

    void OnBonusCreated(const M3Element& bonus, bool isFromMatch);
    void OnBombFired(const M3Element& bomb, double delay);  // alone, by a double tap
    void Reset(bool fullReset);

private:
    struct BombHelp {
        int created = 0;                 // since the last reset
        bool alreadyAddEvoBomb = false;  // this level has counted a bomb of this size
    };
    bool IsFingerDue() const;  // a finger shows the bomb before words do
    void ExplainNewBomb(std::size_t size);
    void ExplainDoubleTap(M3ElementKind kind);

    RuleRooms& rooms;
    std::array<BombHelp, 3> bombs;  // by size
    int currentEvoBombSpawnedCount = 0;
    int evoBombsCreatedCount = 0;  // bombs fired while their dialog on double taps was up, in all levels
};

}  // namespace engine
