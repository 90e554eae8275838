/*
 * Runs a level as a single routine, Play, in which each step waits for the one before. Start and
 * Leave first stop a Play that is still under way, so that two of them never drive the engine
 * together. A std::exception thrown on the way leads to Stop, the same path that Leave takes, and
 * only then does the host hear the reason.
 */
#include "engine/turn/level_run.h"

#include <exception>
#include <utility>

#include "engine/board/turn_facts.h"
#include "engine/rules/player_hints.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {
namespace {

// Shuffles may come before the first turn, and a board without any turn is lost.
bool IsDecided(M3GameState state) { return state == M3GameState::PlayerTurn || state == M3GameState::Lose; }

}  // namespace

void LevelRun::Start(std::unique_ptr<M3Level> next, LevelStart start) {
    starting.Stop();
    starting = engine.Start(Play(std::move(next), std::move(start)));
}

void LevelRun::Leave(std::function<void()> onLeft) {
    starting.Stop();
    leaving.Stop();  // else an earlier Leave would take the next level away
    leaving = engine.Start(Stop(std::move(onLeft)));
}

platform::Routine LevelRun::Play(std::unique_ptr<M3Level> next, LevelStart start) {
    LevelLifeCycle& life = engine.lifeCycle;
    co_await life.StopM3Engine({});
    // The old level is let go only after StopM3Engine has ended, since the engine still works on
    // it until then.
    level = std::move(next);
    std::string reason;
    try {
        life.CacheLevelKindAndIndexFromUserData();
        co_await life.OpenNewLevel(*level, start.fromConstructor, &start.preboosters);
        co_await life.RunLevel();
        if (start.beforeHandOver) co_await start.beforeHandOver();
        life.LetPlayerPlay(true, true);
        while (!IsDecided(engine.turn.GameState())) co_await platform::EndOfFrame();
        if (start.startPanel) co_await start.startPanel();
        co_await platform::NextStep();
        engine.hints.ProcessTutorial();
        co_return;
    } catch (const std::exception& error) {
        // A catch handler can't contain co_await, so only the text is kept here and the stop
        // follows after it.
        reason = error.what();
    }
    co_await Stop({});
    if (start.onRefused) start.onRefused(reason);
}

platform::Routine LevelRun::Stop(std::function<void()> onLeft) {
    co_await engine.lifeCycle.StopM3Engine({});
    level.reset();
    if (onLeft) onLeft();
}

}  // namespace engine
