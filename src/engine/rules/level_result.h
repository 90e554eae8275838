/*
 * Declares the room for the end of a level; it reaches the other rules through one shared
 * reference and keeps only a count of extra tries and a flag itself.
 */
#pragma once

#include <map>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/goals.h"
#include "engine/ports/level_position.h"

namespace engine {

struct RuleRooms;

// The values are set by hand and leave gaps, so a new reward needs a number of its own.
enum class MatchReward { None = -1, Coins = 0, Stars = 5, PiggyBankSale = 6, RoomObjects = 7 };

// Leaving and losing a level, how close the player came, and what the level has earned.
class LevelResult : public Room {
public:
    explicit LevelResult(RuleRooms& allRooms) : rooms(allRooms) {}

    bool RequestLevelQuit();
    void GoToLoseLevel();
    void OnLevelLose(bool loseByGameClose, bool takeLife);

    std::vector<M3TaskResult> AnalyticsLevelCloseness() const;
    LevelPosition GetLevelPosition() const;
    void SendCloseness(bool isWin);
    void SendWin();

    void HandleTurnLimitTrouble();

    int AcquiredStarsCount() const;
    int AttemptsCount() const;
    std::map<MatchReward, int> GetCollectedRewards() const;
    void Reset(bool fullReset) override;

    // Adds up over calls: 1 and then 2 raise the count by 3.
    void AddTries(int count) { additionalTries += count; }

private:
    RuleRooms& rooms;
    int additionalTries = 0;
    bool fiveMovesShowed = false;
};

}  // namespace engine
