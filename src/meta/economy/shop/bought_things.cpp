#include "meta/economy/shop/bought_things.h"

#include "game/shop/vq_purchase.h"
#include "meta/ports/match_port.h"
#include "meta/ports/rewards_port.h"

meta::BoughtThings::BoughtThings()
    : onGranted(game::VQPurchase::Granted.Subscribe([](const game::ShopItemModel&) {
          RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::Shop, false);
          if (MatchPort* level = MatchPort::Current()) level->UpdateBoosterButtons();
      })) {}
