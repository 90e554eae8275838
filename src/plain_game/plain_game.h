#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "engine/turn/level_run.h"
#include "engine/turn/m3_engine_line.h"
#include "plain_board/plain_visualizer.h"
#include "plain_game/level_host.h"

namespace plain_game {

// One level at a time, on an engine of its own and with nothing around it.
class PlainGame {
public:
    explicit PlainGame(LevelHost& levelHost);
    PlainGame(LevelHost& levelHost, std::unique_ptr<engine::MatchVisualizerBase> presentation);
    ~PlainGame();

    // Open and Restart play on until the player has the board or the level has ended. What can't be played throws a
    // std::runtime_error that says why.
    void Open(const std::filesystem::path& file);
    void Open(const engine::M3LevelModel& model);
    void Restart();
    void Leave();

    void PlayUntil(const std::function<bool()>& isDone);  // as fast as it can be computed
    bool IsPlayersTurn() const;
    bool HasEnded() const;

    LevelHost& Host() const { return host; }
    engine::M3EngineLine& Engine() const { return *engine; }
    const engine::M3Level* Level() const { return run->Level(); }  // none when none is open

private:
    void PlayUntilReady();

    LevelHost& host;
    std::unique_ptr<engine::MatchVisualizerBase> visualizer;
    platform::Ref<engine::M3EngineLine> engine;
    std::unique_ptr<engine::LevelRun> run;
    std::string refusal;
};

}  // namespace plain_game
