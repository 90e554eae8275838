#pragma once

#include "platform/named_enum.h"

namespace game {

// What the studio hears of by number.
NAMED_ENUM(AnalyticsCall, SessionStarted = 1, UserDataRestored = 2, LevelStart = 100, LevelWin = 102, LevelLose = 103,
           LevelCloseness = 105, ResourcesSpend = 362, ResourcesGet = 363, InAppConfirmed = 401, BoosterUsed = 500,
           RewardVideoStart = 1400, RewardVideoFinished = 1401, OnIterationMaked = 1500, OnRoomFinished = 1504,
           WeeklyBonusGet = 1505, OnDialogFinished = 1506, TrackTime = 1600);

namespace UserData {

// The calls themselves reach nobody; their number is told with all other analytics. None is made while the copy in the
// cloud may still replace the profile.
void AnalyticsGained(AnalyticsCall call);

}  // namespace UserData
}  // namespace game
