#pragma once

#include <string>
#include <vector>

#include "game/profile/saved_value.h"

namespace game {

// Coins and crystals, and the purchases that were made with real money.
class Wallet {
public:
    static int CoinsCount();
    static void AddCoins(int count, TAnalyticsResourceFlowPlace place);
    static bool SpendCoins(int count, CoinsSpendTargetKind target);  // false, and nothing spent, when there are too few

    static int CrystalsCount();
    static void AddCrystals(int count, TAnalyticsResourceFlowPlace place);
    static bool SpendCrystals(int count, CoinsSpendTargetKind target);

    static constexpr SavedValue<&UserProgressModel::general, &UserGeneralModel::stars> StarsCount{};

    static std::int64_t LastPayDate();
    static void CacheLastPayDateNow();
    static float TotalSpendUSD();  // -1 until the first purchase
    static void CacheSpendUSD(float price);
    static bool MadeAtLeastOneInApp();
    static bool IsDonater();  // paid in the last days

    static bool IsInappBuyed(const std::string& product);
    static void CacheBuyedInapp(const std::string& product);
    static void ClearCachedInapps();
    static std::string GetLastInappId();
    static std::vector<std::string>& RewardedOrderIds();  // the purchase flow adds to it and saves

    static constexpr int MaxDaysSinceLastPayForDonater = 7;
};

}  // namespace game
