#pragma once

#include "game/profile/vocabulary.h"

namespace game {

// How often a rewarded video may still be watched today, at each of its places.
class AdLimits {
public:
    static bool IsAvailableReward(AdVideoCfg::PlacementType placement);
    static void UpdateRewardInfo(AdVideoCfg::PlacementType placement);  // a video has ended there, with whatever result
    static bool IsAvailableDailyReward();
    static void UpdateDailyRewardInfo();
    static bool IsAdsAvailable();  // not for beginners
};

}  // namespace game
