/*
 * Supplies the reward and score numbers of a level from a protected member that derived classes
 * can fill.
 */
#pragma once

#include <array>

#include "engine/ports/port.h"

namespace engine {

// The reward and score numbers of a level.
struct MatchConfigData {
    int CoinRewardCount = 3;
    int CoinRewardWinCount = 15;
    int CoinRewardWinPerCoinCount = 1;
    int InfinityLimitAdditionalScore = 3500;
    int TurnLimitScoreMult = 60;
    std::array<float, 4> StarMults = {1.0F, 1.3F, 1.5F, 1.6F};
};

class MatchConfigBase : public virtual Port {
public:
    // The default gives the same data for both values of the flag, by reference, so it lives only
    // as long as this object.
    virtual const MatchConfigData& GetData(bool /*isGoldenRush*/) {
        OnCalled(__func__);
        return data;
    }

protected:
    MatchConfigData data;
};

class DummyConfig : public MatchConfigBase {};

}  // namespace engine
