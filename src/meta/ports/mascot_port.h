#pragma once

#include "engine/model/vocabulary.h"
#include "meta/ports/open_port.h"

namespace meta {

// The mascot's suitcase, which fills with what bonuses throw into it. As long as nobody keeps it, there is none.
class MascotPort : public OpenPort<MascotPort> {
public:
    struct PomexyChest {
        int scores = 0;
        int scoresTarget = 1;
    };
    virtual bool IsPomexyAvaliable(int /*levelIndex*/) const { return false; }  // -1: the player's own level
    virtual PomexyChest GetPomexyChest() const { return {}; }
    virtual void IncreasePomexyOffer(engine::M3ElementKind /*kind*/) {}
    virtual int GetPomexyScoresByBonusKind(engine::M3ElementKind /*kind*/) const { return 0; }
    virtual void CheckPomexyOffer() {}  // offers what is in a full suitcase
    virtual void OnLevelStarted() {}    // in the first level with a suitcase it begins empty; trying again keeps it
    bool IsPomexyCompleted() const { return GetPomexyChest().scores >= GetPomexyChest().scoresTarget; }
};

}  // namespace meta
