/*
 * Hands out what a granted purchase contains. A running match gets its moves if the item holds
 * turns, then the cached rewards are applied, and the booster buttons are updated last to show the
 * result.
 */
#include "meta/economy/shop/bought_things.h"

#include <algorithm>

#include "game/shop/vq_purchase.h"
#include "meta/ports/match_port.h"
#include "meta/ports/rewards_port.h"

namespace meta {
namespace {

void Show(const game::ShopItemModel& item) {
    MatchPort* level = MatchPort::Current();
    const bool hasMoves = std::ranges::count(item.content, "turns", &game::ShopItemContentItem::type) > 0;
    if (level && hasMoves) level->GiveBoughtMoves();
    RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::Shop, false);
    if (level) level->UpdateBoosterButtons();
}

}  // namespace

BoughtThings::BoughtThings() : onGranted(game::VQPurchase::Granted.Subscribe(Show)) {}

}  // namespace meta
