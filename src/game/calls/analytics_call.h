#pragma once

#include <string_view>

#include "platform/named_enum.h"

namespace game {

// The calls by which the studio hears of players, each with its number.
NAMED_ENUM(AnalyticsCall, None = -1, SessionStarted = 1, UserDataRestored = 2, LevelStart = 100, LevelWin = 102,
           LevelLose = 103, LevelFreeExit = 104, LevelCloseness = 105, CoinsSpend = 350, CoinsGet = 351,
           CrystalsSpend = 360, CrystalsGet = 361, ResourcesSpend = 362, ResourcesGet = 363, InAppCanceled = 400,
           InAppConfirmed = 401, InAppFailed = 402, InAppCheat = 403, InAppGiveContent = 404, InAppOVIX = 405,
           BoosterUsed = 500, BoosterGet = 501, CollectionItemGet = 600, CollectionItemUsed = 601,
           CollectionItemForged = 602, RoomCompleted = 610, NewLocationReached = 611, RateUsShowed = 1200,
           RateUsClicked = 1201, RewardVideoStart = 1400, RewardVideoFinished = 1401, OnIterationMaked = 1500,
           OnDialogStarted = 1501, OnDialogSkipped = 1503, OnRoomFinished = 1504, WeeklyBonusGet = 1505,
           OnDialogFinished = 1506, TrackTime = 1600, Test = 9999);

// The names by which the studio knows a call. Either may be empty.
struct CallNames {
    std::string_view call, type;
};
CallNames NamesOfCall(AnalyticsCall call);

}  // namespace game
