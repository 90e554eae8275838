#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/model/goals.h"
#include "engine/model/vocabulary.h"
#include "engine/ports/level_position.h"
#include "engine/ports/port.h"

namespace engine {

enum class MatchAnalyticsCall { None = -1, LevelWin = 102, LevelLose = 103, LevelCloseness = 105 };

// What the engine keeps in its host for the length of a level, and across the levels of a run.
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

// The level's host: game mode, level progress, rewards, boosters and the engine's own log.
class MatchManagerBase : public Port {
public:
    LevelCounters counters;

    virtual bool IsAppInitialized() const { return true; }
    virtual bool IsGame() const { return false; }  // a real game, not the level editor
    virtual bool GiveRewardInLevelDesigner() const { return false; }
    virtual bool IsLevelDesigner() const { return false; }
    virtual bool IsUseCheats() const { return false; }

    virtual int RoundToHigherFive(int value) const { return value; }
    virtual bool IsPiggyBankAvailable() const { return false; }
    virtual int GetPiggyBankSalePerStar() const { return 0; }
    virtual int GetRouletteScore(M3Color) const { return 0; }

    virtual bool IsBoosterAvailable(M3BoosterKind) const { return false; }
    virtual bool IsBoosterFree(M3BoosterKind) const { return false; }
    virtual void OnBoosterUsed(M3BoosterKind) { OnCalled(__func__); }
    virtual void AddBoosterCountByKind(M3BoosterKind, int /*count*/, bool /*overrideCount*/) { OnCalled(__func__); }

    virtual void CacheCollectedLevelRewards(bool /*isLose*/) { OnCalled(__func__); }
    virtual void SetCachedRewards(int /*coins*/, int /*stars*/) { OnCalled(__func__); }
    virtual void CacheRewards(bool /*isOverride*/) { OnCalled(__func__); }
    virtual void AdvanceQuestsProgress() { OnCalled(__func__); }
    virtual std::vector<Quest> GetActiveQuests() { return OnCalled(__func__), std::vector<Quest>(); }

    virtual void FreeExitLevel() { OnCalled(__func__); }
    virtual void ExitLevel() { OnCalled(__func__); }
    virtual void ExitLoseLevel() { OnCalled(__func__); }
    virtual void OnLevelWin() { OnCalled(__func__); }
    virtual void SetPuzzleTimer() { OnCalled(__func__); }
    virtual void AnalyticsGained(MatchAnalyticsCall, const LevelPosition&, int /*superBonusCount*/, bool /*isWin*/,
                                 const M3TaskResult*) {
        OnCalled(__func__);
    }

    virtual int GetAttemptsCount(M3LevelKind) { return OnCalled(__func__), 0; }
    virtual void ResetLevelValues(bool /*isFullReset*/) { OnCalled(__func__); }
    virtual void ResetCachedCoins() { OnCalled(__func__); }
    virtual std::pair<M3LevelKind, int> GetRunningLevelInfo() {
        return OnCalled(__func__), std::pair(M3LevelKind::Main, 0);
    }
    virtual void DebugLog(std::string_view /*text*/) { OnCalled(__func__); }
    virtual void SocialLog(std::string_view /*message*/) { OnCalled(__func__); }
    virtual void PrepareComix() { OnCalled(__func__); }
    virtual void SetUIInputEnabled(bool) { OnCalled(__func__); }
    virtual void ShowMaxDropCycleMessage() { OnCalled(__func__); }
    virtual void LoadDialogs() { OnCalled(__func__); }
    virtual void Vibrate() { OnCalled(__func__); }
};

// The host of an engine that runs on its own.
class DummyManager : public MatchManagerBase {
public:
    bool IsGame() const override { return isGame; }
    void SetGame(bool game) { isGame = game; }

private:
    bool isGame = false;
};

}  // namespace engine
