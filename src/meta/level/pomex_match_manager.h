#pragma once

#include "engine/ports/match_manager_base.h"
#include "game/settings/vocabulary.h"

namespace meta {

class MatchGameStart;

// The host of a level: boosters, attempts and what a win earns are kept in the profile.
class PomexMatchManager : public engine::MatchManagerBase {
public:
    explicit PomexMatchManager(MatchGameStart& starter) : GameStart(starter) {}

    bool IsGame() const override;
    bool IsLevelDesigner() const override { return !IsGame(); }
    bool IsUseCheats() const override;
    std::pair<engine::M3LevelKind, int> GetRunningLevelInfo() override;
    int GetAttemptsCount(engine::M3LevelKind kind) override;
    void PlayConstructorLevel(engine::M3Level& level, const engine::PreBoosterCounts& preboosters) override;
    std::optional<engine::DialogsHolder> LoadDialogs() override;
    void DebugLog(std::string_view text) override;

    bool IsBoosterAvailable(engine::M3BoosterKind kind) const override;
    void OnBoosterUsed(engine::M3BoosterKind kind) override;
    void AddBoosterCountByKind(engine::M3BoosterKind kind, int count, bool overrideCount) override;

    bool GiveRewardInLevelDesigner() const override { return true; }
    void CacheCollectedLevelRewards(bool isLose) override;
    void CacheRewards(bool isOverride) override;
    void SetCachedRewards(int, int) override { CacheRoomObjects(false); }  // the last blow has found some, too
    void ResetCachedCoins() override;

    void OnLevelWin() override;
    void OnLevelLose() override;
    void FreeExitLevel() override { ExitLevel(); }
    void ExitLoseLevel() override { ExitLevel(); }
    void ExitLevel() override;

private:
    void CacheRoomObjects(bool isOverride);
    static void CacheMore(game::RewardType type, int total, int& before, bool isOverride);

    MatchGameStart& GameStart;
    int lastRewardCount = 0;  // coins of the running level that are cached by now
    int lastRoomObjectRewardCount = 0;
};

}  // namespace meta
