#pragma once

#include <optional>
#include <string_view>
#include <utility>

#include "engine/model/vocabulary.h"
#include "engine/ports/dialogs.h"
#include "engine/ports/port.h"

namespace engine {

class M3Level;

// What the engine keeps in its host, where it outlives the level.
struct LevelCounters {
    bool isCoinsTutorialWatched = false;
    bool isTurnMade = false;
    bool isLevelWon = false;
    bool isRoulettePlayed = false;
    int turnsLimit = 0;
    int evoBomb2SpawnedCount = 0;
    int evoBomb3SpawnedCount = 0;
    int evoBomb4SpawnedCount = 0;
    int wasShownBombsMatchDoubleCount = 0;
    int wasShownBombsMatchThirdCount = 0;
    int fiveMovesShowed = 0;
    int rouletteLinesCount = 0;
};

// Which level runs, how it is played, and what is told of it while it runs.
class RunningLevelHost : public virtual Port {
public:
    LevelCounters counters;

    virtual bool IsAppInitialized() const { return true; }
    virtual bool IsGame() const { return false; }  // a real game, not the level editor
    virtual bool IsLevelDesigner() const { return false; }
    virtual bool IsUseCheats() const { return false; }

    virtual std::pair<M3LevelKind, int> GetRunningLevelInfo() {
        return OnCalled(__func__), std::pair(M3LevelKind::Main, 0);
    }
    virtual int GetAttemptsCount(M3LevelKind) { return OnCalled(__func__), 0; }
    virtual void ResetLevelValues(bool /*isFullReset*/) { OnCalled(__func__); }
    virtual void PlayConstructorLevel(M3Level&, const PreBoosterCounts&) { OnCalled(__func__); }
    virtual std::optional<DialogsHolder> LoadDialogs() { return OnCalled(__func__), std::nullopt; }

    virtual void SetUIInputEnabled(bool) { OnCalled(__func__); }
    virtual void ShowMaxDropCycleMessage() { OnCalled(__func__); }
    virtual void DebugLog(std::string_view /*text*/) { OnCalled(__func__); }
    virtual void Vibrate() { OnCalled(__func__); }
};

}  // namespace engine
