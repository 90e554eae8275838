#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/model/m3_level.h"
#include "platform/routine.h"

namespace engine {

class M3EngineLine;

// What a host has to add to the start of a level. All of it may be left out.
struct LevelStart {
    bool fromConstructor = false;                            // the level plays as in the level editor
    PreBoosterCounts preboosters = {};                       // only with fromConstructor
    std::function<platform::Routine()> beforeHandOver = {};  // the board is built, and not yet the player's
    std::function<platform::Routine()> startPanel = {};      // ends when nothing covers the board any more
    std::function<void(const std::string& reason)> onRefused = {};
};

// A level from its start to its end, in the one way in which every host but the level editor plays it. It keeps the
// level for as long as the engine needs it.
class LevelRun {
public:
    explicit LevelRun(M3EngineLine& played) : engine(played) {}

    // Leaves the level before, opens this one, builds its board, hands it to the player and, when nothing covers it any
    // more, goes on with lessons and waiting bonuses. A level that can't be played is left again.
    void Start(std::unique_ptr<M3Level> next, LevelStart start = {});
    void Leave(std::function<void()> onLeft = {});

    const M3Level* Level() const { return level.get(); }  // none before it is opened and after it is left
    bool IsStarting() const { return static_cast<bool>(starting); }

private:
    platform::Routine Play(std::unique_ptr<M3Level> next, LevelStart start);
    platform::Routine Stop(std::function<void()> onLeft);

    M3EngineLine& engine;
    std::unique_ptr<M3Level> level;
    platform::Running starting, leaving;
};

}  // namespace engine
