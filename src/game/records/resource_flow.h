/*
 * Names the resources that a player gains and spends, and pairs a number of them with the place of
 * a gain or the target of an expense.
 */
#pragma once

#include "platform/named_enum.h"

namespace game {

NAMED_ENUM(ResourcesType, None = 0, Coins = 1, Crystals = 2, Booster_Hammer = 3, Booster_Vacuum = 4, Booster_Brush = 5,
           Booster_Cross = 6);

NAMED_ENUM(TAnalyticsResourceFlowPlace, None = -1, Shop = 0, M3Main = 70, WeeklyBonus = 80, Tutorials = 81,
           BuyBoosterWindow = 90, DailyReward = 91, WinBonusReward = 92);

// Numbered apart from the places of gains: WeeklyBonus is 10 here and 80 there, Shop 11 and 0, so
// a number from one list means something else in the other.
NAMED_ENUM(CoinsSpendTargetKind, Unknown = -1, WeeklyBonus = 10, Shop = 11, M3Main = 12, BuyBoosterWindow = 13,
           BuyItemMeta = 14, RestoreLives = 15, BuyPrebooster = 16, PrelooseBuyMoves = 17, DialogMessage = 18,
           Cheats = 19);

// Where something was bought.
NAMED_ENUM(TPurchasePlace, None = -1, Shop = 0, Match3 = 1, Prelose = 2, SalePopup = 3, SpecialOffer = 4,
           OfferPopup = 5);

// What analytics hear of a player's income and expenses.
struct ResourceGain {
    TAnalyticsResourceFlowPlace place;
    int count;
    ResourcesType type;
};

struct ResourceSpending {
    CoinsSpendTargetKind target;
    int count;
    ResourcesType type;
};

}  // namespace game
