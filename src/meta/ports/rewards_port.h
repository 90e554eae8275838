#pragma once

#include "game/records/resource_flow.h"
#include "meta/ports/open_port.h"

namespace meta {

// Who credits what waits in the profile, and lets it fly to where it belongs.
class RewardsPort : public OpenPort<RewardsPort> {
public:
    virtual void ApplyCachedRewards(game::TAnalyticsResourceFlowPlace /*place*/, bool /*ignoreCheckMatch3*/) {}
    virtual bool AreFlying() const { return false; }
};

}  // namespace meta
