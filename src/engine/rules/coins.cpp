/*
 * Counts the coins that a player earns and, separately, the coin marbles taken on the boards of a
 * level. Coins from pieces and from a shown win meet in GivePlayerCoinAt, which adds them at once
 * and queues their display. A win can also be credited in one sum without display, so only one of
 * the two ways should be used for it.
 */
#include "engine/rules/coins.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_config_base.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

constexpr double PortionSpacing = 0.1;  // between the coins of a win, in seconds
constexpr int CoinsFromBonus = 5;       // what one flying coin adds to the counter

}  // namespace

double Coins::GetCoinRewardChanceForElement(const M3Element& element) { return TraitsOf(element.kind).coinChance; }

void Coins::Configure(const MatchConfigData& data) {
    CoinRewardWinCount = data.CoinRewardWinCount;
    CoinRewardWinPerCoinCount = data.CoinRewardWinPerCoinCount;
}

void Coins::Reset(bool fullReset) {
    _coinsCollected = 0;
    // Coin marbles are counted over all boards of a level, so only a full reset drops them.
    if (fullReset) ForgetMarbles();
}

void Coins::TakeMarble() {
    // After the win the marbles are left to TakeMarblesLeft, and counting them here too would
    // count them twice.
    if (!rooms.finalBlow.IsTierWon()) ++marblesTaken;
}

void Coins::TakeMarblesLeft() {
    // The pieces stay on the board, so a second call would add the same marbles again. Empty cells
    // are null and are skipped.
    marblesTaken += static_cast<int>(std::ranges::count_if(rooms.board.Elements(), [](const M3Element* element) {
        return element && element->kind == M3ElementKind::Marble && element->color == M3Color::Coin;
    }));
}

void Coins::CollectWinReward() {
    if (CanGiveCoins()) _coinsCollected += CoinRewardWinCount;
}

bool Coins::CanGiveCoins() const { return rooms.level.IsMain() || rooms.level.levelKind == M3LevelKind::GoldenRush; }

void Coins::GenerateCoinRewardForElementAtDelay(const M3Element& element, double delay) {
    const double chance = GetCoinRewardChanceForElement(element);
    if (chance <= 0) return;
    // A number is drawn even after the win, when it decides nothing. Before it, a chance of 0.2
    // pays on 0.15 but not on 0.6.
    const double drawn = rooms.random.Real(0, 1);
    if (drawn <= chance || rooms.finalBlow.IsTierWon())
        GivePlayerCoinAt(rooms.board.GenerateM3Position(element.GetPosition()), delay, 1, true);
}

void Coins::GivePlayerCoinAt(platform::Vector2 boardPoint, double delay, int realCount, bool needToShowFlying) {
    if (!CanGiveCoins()) return;
    // The credit doesn't wait for the delay. On a tutorial level the coins are added but not
    // shown.
    _coinsCollected += realCount;
    if (!rooms.tutorials.IsTutorialLevel())
        ShowCoinAt(boardPoint, delay, realCount, needToShowFlying && rooms.finalBlow.IsTierWon());
}

void Coins::ShowCoinAt(platform::Vector2 boardPoint, double delay, int count, bool needToShowFlying) {
    rooms.mainFlow.InsertCallback(delay, [this, boardPoint, count, needToShowFlying] {
        M3FlyingUIObject coin;
        coin.kind = FlyingObjectKind::Coin;
        coin.taskKind = M3TaskKind::Coin;
        coin.count = count;
        coin.pos = rooms.board.ToWorld(boardPoint);
        coin.randomSize = true;
        // A hidden coin still plays the sound and goes through the same call that raises the
        // counter.
        coin.isHidden = !needToShowFlying;
        rooms.soundManager.PlaySound("Coins counter updated"_sound);
        rooms.ui.ShowFlyingObject(coin, [&ui = rooms.ui] {
            ui.BounceCoinsTask();
            ui.IncreaseCoinsTask(CoinsFromBonus);
        });
    });

    // Called right away with the delay as an argument, not from within the callback.
    rooms.hints.OnCoinEarned(delay);
}

void Coins::GenerateWinCoinRewardAtPositionAndDelay(platform::Vector2 boardPoint, double delay) {
    // A portion below 1 would keep the loop from ever ending.
    const int portion = std::max(CoinRewardWinPerCoinCount, 1);
    // With 25 coins in portions of 3 there are eight coins worth 3 and one worth 1, and the last
    // comes 0.8 seconds after the first.
    for (int left = CoinRewardWinCount; left > 0; left -= portion) {
        GivePlayerCoinAt(boardPoint, delay, std::min(left, portion), false);
        delay += PortionSpacing;
    }
}

}  // namespace engine
