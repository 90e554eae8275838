#pragma once

#include "engine/model/vocabulary.h"

namespace meta {

// What the room asks of offers and of the win streak, which stand above it. As long as there are none, none is on.
class OffersPort {
public:
    static OffersPort& Current() { return current ? *current : nobody; }

    virtual void CheckOffers() {}
    virtual bool IsOfferShown() const { return false; }  // the button of the present one
    virtual bool IsHeloweenPacksOfferAvailable() const { return false; }
    virtual bool IsCharacterOfferAvailable() const { return false; }
    virtual bool IsMatch3BoostersOfferValid() const { return false; }
    virtual void SetBoostersOfferViewed() {}
    virtual bool IsWinstreakActive() const { return false; }
    virtual void CheckWinStreak(bool /*isStart*/) {}
    virtual void ApplyWinStreakReward() {}
    virtual void IncreaseWinStreak() {}
    virtual bool HasWinStreakGrown() const { return false; }  // with the last level
    virtual bool NeedWinStreakShow() const { return false; }  // it would be lost with the level

    // The mascot's chest, which fills with what bonuses throw into it. Level -1 is the player's own.
    struct PomexyChest {
        int scores = 0;
        int scoresTarget = 1;
    };
    virtual bool IsPomexyAvaliable(int /*levelIndex*/) const { return false; }
    virtual PomexyChest GetPomexyChest() const { return {}; }
    virtual void IncreasePomexyOffer(engine::M3ElementKind /*kind*/) {}
    virtual int GetPomexyScoresByBonusKind(engine::M3ElementKind /*kind*/) const { return 0; }
    bool IsPomexyCompleted() const { return GetPomexyChest().scores >= GetPomexyChest().scoresTarget; }

    OffersPort(const OffersPort&) = delete;
    OffersPort& operator=(const OffersPort&) = delete;

protected:
    OffersPort() = default;
    virtual ~OffersPort() {
        if (current == this) current = nullptr;
    }
    void Connect() { current = this; }

private:
    static OffersPort nobody;
    static inline OffersPort* current = nullptr;
};

inline OffersPort OffersPort::nobody;

}  // namespace meta
