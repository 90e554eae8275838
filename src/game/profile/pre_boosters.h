#pragma once

#include "game/profile/profile_store.h"

namespace game {

// Boosters that are chosen before a level. They are owned, then armed for the level that starts, and the engine takes
// the armed ones when its board is ready.
class PreBoosters {
public:
    static int GetPreBoosterCountByType(PreBoosterType type);  // owned
    static void AddPreBoosterCount(PreBoosterType type, int count);
    static bool IsPreBoosterOpenedByType(PreBoosterType type);
    static void SetPreBoosterOpenedByType(PreBoosterType type, bool isOpened);

    static int IsHavePreBonusByType(PreBoosterType type);             // how many are armed
    static void AddPreBonusByType(PreBoosterType type, int count);    // 0 disarms them
    static void AddWinStreakBooster(PreBoosterType type, int count);  // armed by the win streak
    static bool IsHaveWinStreak(PreBoosterType type);
    static void SetWinStreakBonusStatus(PreBoosterType type, bool isFromWinStreak);

    // What was armed when the process ended goes back to the player; then nothing is armed.
    static void DataMigration(UserProgressModel& profile);
};

}  // namespace game
