#pragma once

#include <string>
#include <string_view>

#include "game/profile/conversion_data.h"
#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"

namespace game {

// What the profile asks of the rest of the game. Every operation may be left as it is: then it does nothing and answers
// none.
class ProfileHost {
public:
    virtual ~ProfileHost() = default;

    virtual void OnUserDataChanged() {}  // the profile has changed, so its copy in the cloud is behind

    virtual void OnSessionStarted() {}
    virtual void OnLevelStarted(M3LevelKind /*kind*/, int /*levelIndex*/, int /*realAttempt*/) {}
    virtual void OnResourceGained(const ResourceGain&) {}
    virtual void OnResourceSpent(const ResourceSpending&) {}
    virtual void OnTimeTracked(std::string_view /*screen*/, int /*seconds*/) {}

    virtual void ResetWinStreak() {}
    virtual void UpdateRoomUI() {}

    virtual std::string GetDeviceCountry() { return ""; }
    virtual std::string GetDeviceModel() { return ""; }
    virtual const ConversionData* GetConversionData() { return nullptr; }  // none until it has arrived
    virtual bool CanShowVideo() { return false; }
};

}  // namespace game
