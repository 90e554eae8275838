#pragma once

#include "game/settings/vocabulary.h"

// Boosters that are chosen before a level. They are owned, then armed for the level that starts, and the engine takes
// the armed ones when its board is ready.
namespace game::UserData {

int GetPreBoosterCountByType(PreBoosterType type);  // owned
void AddPreBoosterCount(PreBoosterType type, int count);
bool IsPreBoosterOpenedByType(PreBoosterType type);
void SetPreBoosterOpenedByType(PreBoosterType type, bool isOpened);

int IsHavePreBonusByType(PreBoosterType type);             // how many are armed
void AddPreBonusByType(PreBoosterType type, int count);    // 0 disarms them
void AddWinStreakBooster(PreBoosterType type, int count);  // given for one level, by the streak or by a lesson
bool IsHaveWinStreak(PreBoosterType type);
void SetWinStreakBonusStatus(PreBoosterType type, bool isFromWinStreak);

// The running level takes the player's own armed ones along. When it or the process ends before they are on its board,
// they come back.
void TakePreBonusAlong(PreBoosterType type);
void EndTakingPreBonusAlong(PreBoosterType type);
void GiveBackPreBonuses();

void DisarmPreBoosters();  // the player's own go back to him
void DataMigration();      // the same at a start, for what was armed when the process ended

}  // namespace game::UserData
