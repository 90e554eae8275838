#pragma once

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/level_position.h"
#include "engine/ports/port.h"

namespace engine {

// Reports of a level, as events of the analytics service and as the studio's own call records.
class MatchAnalytics : public virtual Port {
public:
    virtual void SendLevelStart(M3LevelKind, bool /*isRestart*/) { OnCalled(__func__); }
    virtual void DDNASendLevelWin(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, bool /*isBoosterUsed*/,
                                  int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void OnLevelLoseAnalyticsCalls(M3LevelKind, bool /*loseByGameClose*/, bool /*isBoosterUsed*/,
                                           int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void DDNASendLevelCloseness(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, int /*tierIndex*/,
                                        const M3TaskResult&, bool /*isWin*/, bool /*isBoosterUsed*/,
                                        int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void DDNASendBoosterUsed(M3LevelKind, int /*levelIndex*/, int /*realAttempt*/, M3BoosterKind,
                                     bool /*isFree*/, bool /*isPrebooster*/) {
        OnCalled(__func__);
    }

    virtual void LevelClosenessGained(const LevelPosition&, int /*realAttempt*/, const M3TaskResult&, bool /*isWin*/,
                                      bool /*isBoosterUsed*/, int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void LevelWinGained(const LevelPosition&, int /*realAttempt*/, bool /*isBoosterUsed*/,
                                int /*superBonusCount*/) {
        OnCalled(__func__);
    }
    virtual void BoosterUsedGained(const LevelPosition&, int /*realAttempt*/, M3BoosterKind, bool /*isFree*/,
                                   bool /*isPrebooster*/) {
        OnCalled(__func__);
    }
};

}  // namespace engine
