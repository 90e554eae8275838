/*
 * Declares the host that GameProcess hands to its ProfileStore, by which the profile reaches the
 * rest of the game without including it. It has no fields, so one object serves however often the
 * scene is loaded again.
 */
#pragma once

#include "game/profile/profile_host.h"

namespace meta {

// Answers what the profile asks of the rest of the game.
class ProfileSurroundings : public game::ProfileHost {
public:
    void OnUserDataChanged() override;
    void OnSessionStarted() override;
    void OnLevelStarted(game::M3LevelKind kind, int levelIndex, int realAttempt) override;
    void OnResourceGained(const game::ResourceGain& gain) override;
    void OnResourceSpent(const game::ResourceSpending& spending) override;
    void OnTimeTracked(std::string_view screen, int seconds) override;
    void ResetWinStreak() override;
    void UpdateRoomUI() override;
    std::string GetDeviceCountry() override;
    std::string GetDeviceModel() override;
    const game::ConversionData* GetConversionData() override;
    bool CanShowVideo() override;
};

}  // namespace meta
