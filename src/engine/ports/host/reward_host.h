/*
 * Connects the engine with the player's rewards: const queries answer false, zero or the value
 * unchanged by default, while the calls that act on rewards pass through OnCalled.
 */
#pragma once

#include <vector>

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

// What a level earns the player.
class RewardHost : public virtual Port {
public:
    virtual bool GiveRewardInLevelDesigner() const { return false; }
    // The default doesn't round: 7 stays 7.
    virtual int RoundToHigherFive(int value) const { return value; }
    virtual bool IsPiggyBankAvailable() const { return false; }
    virtual int GetPiggyBankSalePerStar() const { return 0; }
    virtual int GetRouletteScore(M3Color) const { return 0; }

    virtual void CacheCollectedLevelRewards(bool /*isLose*/) { OnCalled(__func__); }
    virtual void SetCachedRewards(int /*coins*/, int /*stars*/) { OnCalled(__func__); }
    virtual void CacheRewards(bool /*isOverride*/) { OnCalled(__func__); }
    virtual void ResetCachedCoins() { OnCalled(__func__); }
    virtual void AdvanceQuestsProgress() { OnCalled(__func__); }
    // The comma runs OnCalled first, drops its result and then returns an empty list.
    virtual std::vector<Quest> GetActiveQuests() { return OnCalled(__func__), std::vector<Quest>(); }
};

}  // namespace engine
