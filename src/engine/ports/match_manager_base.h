#pragma once

#include "engine/ports/host/booster_host.h"
#include "engine/ports/host/level_end_host.h"
#include "engine/ports/host/reward_host.h"
#include "engine/ports/host/running_level_host.h"

namespace engine {

// The level's host: game mode, rewards, boosters, the end of a level and the engine's own log.
class MatchManagerBase : public virtual RunningLevelHost,
                         public virtual RewardHost,
                         public virtual BoosterHost,
                         public virtual LevelEndHost {};

// The host of an engine that runs on its own.
class DummyManager : public MatchManagerBase {
public:
    bool IsGame() const override { return isGame; }
    void SetGame(bool game) { isGame = game; }

private:
    bool isGame = false;
};

}  // namespace engine
