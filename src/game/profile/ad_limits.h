#pragma once

#include "game/settings/vocabulary.h"

// Whether a rewarded video may still be watched today, at each of its places.
namespace game::UserData {

bool IsAvailableReward(AdVideoCfg::PlacementType placement);
void UpdateRewardInfo(AdVideoCfg::PlacementType placement);  // a video has ended there, with whatever result
bool IsAvailableDailyReward();
void UpdateDailyRewardInfo();
bool IsAdsAvailable();  // not for beginners

}  // namespace game::UserData
