#pragma once

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "platform/vector2.h"

namespace engine {

struct MatchConfigData;
struct RuleRooms;

// Coins that destroyed pieces drop and that a win pays, on the kinds of level that pay any.
class Coins : public Room {
public:
    explicit Coins(RuleRooms& allRooms) : rooms(allRooms) {}

    static double GetCoinRewardChanceForElement(const M3Element& element);
    // By the chance of its kind. Once the tier is won, every piece that has a chance gives a coin.
    void GenerateCoinRewardForElementAtDelay(const M3Element& element, double delay);
    void GivePlayerCoinAt(platform::Vector2 boardPoint, double delay, int realCount, bool needToShowFlying);
    void Configure(const MatchConfigData& data);
    void GenerateWinCoinRewardAtPositionAndDelay(platform::Vector2 boardPoint, double delay);
    bool CanGiveCoins() const;
    void Reset(bool fullReset) override;

    // Marbles that are coins belong to the player when they are taken. A board that is won gives the others, too.
    void TakeMarble();
    void TakeMarblesLeft();
    void ForgetMarbles() { marblesTaken = 0; }         // for the next try
    int MarblesTaken() const { return marblesTaken; }  // on all boards of the level

    int CoinsCollected() const { return _coinsCollected; }
    void SetCoinsCollected(int count) { _coinsCollected = count; }
    void CollectWinReward();  // without showing it

private:
    void ShowCoinAt(platform::Vector2 boardPoint, double delay, int count, bool needToShowFlying);

    RuleRooms& rooms;
    int _coinsCollected = 0;
    int marblesTaken = 0;
    int CoinRewardWinCount = 25;
    int CoinRewardWinPerCoinCount = 3;
};

}  // namespace engine
