#pragma once

#include <functional>
#include <vector>

#include "engine/board/level_facts.h"
#include "engine/model/position.h"
#include "platform/ease.h"
#include "platform/event.h"
#include "platform/routine.h"
#include "platform/vector2.h"

namespace engine {

class M3EngineLine;
class M3Level;
class M3Tier;

struct Match3Callbacks {
    static platform::Event<>& OnLevelLoaded();  // a tier's board is built, and not yet the player's
};

// Opens a level, prepares each of its tiers, builds the board's views, hands the board to the player, switches to the
// next tier, restarts and stops. The long parts are routines, which wait for the next step of game time when the step
// budget says so. LevelRun opens, starts and leaves a level with them.
class LevelLifeCycle {
public:
    LevelLifeCycle(M3EngineLine& owner, LevelFacts& facts) : engine(owner), level(facts) {}

    void CacheLevelKindAndIndexFromUserData();
    platform::Routine OpenNewLevel(M3Level& newLevel, bool fromConstructor, const PreBoosterCounts* preboosters);
    platform::Routine RunLevel();
    void LetPlayerPlay(bool needChangeInputState, bool needToShowTooltips);
    void StartSwitchToNextTier(bool isRestart = false);
    void RestartLevel(bool resetTurns);
    platform::Routine StopM3Engine(std::function<void()> onComplete);
    platform::Routine ResetEngine(bool fullReset);
    void StopFitting() { onSizeChanged.End(); }

    bool CanRestartLevel() const { return stage == Stage::InPlay; }

private:
    // Of the board: only in play it takes input, and only once it is ready it can come into play.
    enum class Stage { NotReady, Ready, InPlay };

    platform::Routine PrepareNextTier(bool needToSavePos);
    platform::Routine CreateBoard();
    platform::Routine SwitchToNextTier(bool isRestart);
    platform::Routine SwitchOrLeave(bool isRestart);
    void ResetSwitchTierCor();
    void TakeBoardFromPlayer();
    void MoveMatch3Field(platform::Vector2 from, platform::Vector2 to, platform::Ease ease);
    void CreateViewsAt(Position at);
    static std::vector<M3Tier*> PlayableTiers(M3Level& level);

    void UseNextTier();

    M3EngineLine& engine;
    LevelFacts& level;
    M3Level* cachedLevel = nullptr;
    Stage stage = Stage::NotReady;
    std::vector<M3Tier*> levelTiers;  // still to play
    platform::Running switchTierCor;
    platform::Subscription onSizeChanged;
    bool isOpen = false;  // from the first step of opening on, so that a stop finds whatever was begun
    bool dialogsLoaded = false;
};

}  // namespace engine
