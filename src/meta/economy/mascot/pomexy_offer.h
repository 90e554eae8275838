#pragma once

#include "meta/ports/mascot_port.h"

namespace meta {

// What the mascot's suitcase asks of the player's profile: from the 23rd level on it stands beside the board, and when
// it is full of presents, he offers them and sleeps on without it for a day.
class PomexyOffer : public MascotPort {
public:
    PomexyOffer() { Connect(); }

    void CheckPomexyOffer() override;
    void OnLevelStarted() override;
    bool IsPomexyAvaliable(int levelIndex) const override;
    PomexyChest GetPomexyChest() const override;
    void IncreasePomexyOffer(engine::M3ElementKind kind) override;
    int GetPomexyScoresByBonusKind(engine::M3ElementKind kind) const override;  // -1 for what throws nothing into it
};

}  // namespace meta
