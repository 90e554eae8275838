#pragma once

#include <string>
#include <vector>

#include "game/profile/saved_value.h"
#include "game/records/resource_flow.h"

// Coins and crystals, and the products that the player has bought.
namespace game::UserData {

int CoinsCount();
void AddCoins(int count, TAnalyticsResourceFlowPlace place);
bool SpendCoins(int count, CoinsSpendTargetKind target);  // false, and nothing spent, when there are too few

int CrystalsCount();
void AddCrystals(int count, TAnalyticsResourceFlowPlace place);
bool SpendCrystals(int count, CoinsSpendTargetKind target);

inline constexpr SavedValue<&UserGeneralModel::stars> StarsCount{};

std::int64_t LastPayDate();
void CacheLastPayDateNow();
float TotalSpendUSD();  // it starts at -1
void CacheSpendUSD(float price);
bool MadeAtLeastOneInApp();
bool IsDonater();  // paid in the last days

bool IsInappBuyed(const std::string& product);  // empty: an offer that has no id of its own
void CacheBuyedInapp(const std::string& product);
void ClearCachedInapps();
std::string GetLastInappId();
const std::vector<std::string>& RewardedOrderIds();  // whose content was granted
// The player's other devices give the product, too, unless it is empty.
void AddRewardedOrderId(const std::string& order, const std::string& product);

inline constexpr int MaxDaysSinceLastPayForDonater = 7;

}  // namespace game::UserData
