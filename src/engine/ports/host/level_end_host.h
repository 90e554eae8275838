/*
 * Carries the end of a level from the engine to its host: the win or loss, its reports and the
 * exits. The defaults do nothing but call OnCalled.
 */
#pragma once

#include <string_view>

#include "engine/model/goals.h"
#include "engine/ports/level_position.h"
#include "engine/ports/port.h"

namespace engine {

// The values have a gap, so give a new entry its own number: one added straight after LevelLose
// without it would become 104.
enum class MatchAnalyticsCall { None = -1, LevelWin = 102, LevelLose = 103, LevelCloseness = 105 };

// How a level ends, and the ways out of it.
class LevelEndHost : public virtual Port {
public:
    virtual void OnLevelWin() { OnCalled(__func__); }
    virtual void OnLevelLose() { OnCalled(__func__); }
    virtual void SetPuzzleTimer() { OnCalled(__func__); }
    virtual void PrepareComix() { OnCalled(__func__); }
    virtual void SocialLog(std::string_view /*message*/) { OnCalled(__func__); }
    virtual void AnalyticsGained(MatchAnalyticsCall, const LevelPosition&, int /*superBonusCount*/,
                                 bool /*isWinCloseness*/, const M3TaskResult*) {
        OnCalled(__func__);
    }

    virtual void FreeExitLevel() { OnCalled(__func__); }
    virtual void ExitLevel() { OnCalled(__func__); }
    virtual void ExitLoseLevel() { OnCalled(__func__); }
};

}  // namespace engine
