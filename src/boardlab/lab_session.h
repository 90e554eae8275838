#pragma once

#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "boardlab/level_host.h"
#include "engine/model/m3_level.h"
#include "plain_board/plain_visualizer.h"
#include "platform/log.h"

namespace boardlab {

// One level at a time, played from outside. Everything happens in game time, as fast as it can be computed; what can't
// be done throws a std::runtime_error that says why.
class LabSession {
public:
    explicit LabSession(LabOptions theOptions, plain_board::BoardSkin* skin = nullptr);
    ~LabSession();

    // A level that is refused shows as such.
    void Open(const std::filesystem::path& file);
    void Open(const engine::M3LevelModel& model);
    void Restart();
    void Leave();  // gives the level up
    void Save(const std::filesystem::path& file) const;

    void Tap(engine::Position at);
    void Drag(const std::vector<engine::Position>& way);
    void UseBooster(engine::M3BoosterKind kind, engine::Position at);
    void SetRule(engine::MatchStrategyType rule);

    void Wait(double seconds);
    void Settle();
    nlohmann::ordered_json Show() const;

    LevelHost& Host() { return *host; }
    engine::M3EngineLine& Engine() { return *engine; }
    const engine::M3Level* Level() const { return level.get(); }
    bool IsOpen() const { return isOpen; }
    bool HasEnded() const;

private:
    void Open(const std::function<engine::M3LevelModel()>& read);
    platform::Routine StartLevel();
    void Close();
    void PlayUntilReady();
    void PlayUntil(const std::function<bool()>& isDone);
    bool IsPlayersTurn() const;
    void NeedLevel() const;
    void OnState(std::string_view state);
    platform::Vector2 Pixel(engine::Position at) const;
    nlohmann::ordered_json ShowBoard() const;

    LabOptions options;
    std::unique_ptr<LevelHost> host;
    std::unique_ptr<plain_board::PlainVisualizer> visualizer;
    platform::Ref<engine::M3EngineLine> engine;
    std::unique_ptr<engine::M3Level> level;
    std::vector<std::string> errors;
    platform::Subscription onLogLine;
    platform::Running playing;
    std::string refusal;
    nlohmann::ordered_json lastState;  // of a level that has been left
    bool isOpen = false;

    std::map<const engine::M3Element*, engine::Position> placesBeforeMove;
    std::map<const engine::M3Element*, double> landings;  // of the last move
};

}  // namespace boardlab
