#pragma once

#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "boardlab/lab_host.h"
#include "plain_game/plain_game.h"
#include "platform/log.h"

namespace boardlab {

using LabOptions = plain_game::GameOptions;

// One level at a time, played from outside. Everything happens in game time, as fast as it can be computed. What needs
// a level throws a std::runtime_error when none is open.
class LabSession {
public:
    explicit LabSession(const LabOptions& options);
    LabSession(const LabOptions& options, std::unique_ptr<engine::MatchVisualizerBase> presentation);

    // Show() tells when the level was refused.
    void Open(const std::filesystem::path& file);
    void Open(const engine::M3LevelModel& model);
    void Restart();
    void Leave();  // gives up a level that isn't won
    void Save(const std::filesystem::path& file) const;

    void Tap(engine::Position at);
    void Drag(const std::vector<engine::Position>& way);
    void UseBooster(engine::M3BoosterKind kind, engine::Position at);
    void SetRule(engine::MatchStrategyType rule);

    platform::Event<> TurnBegan;  // the player's move is about to be shown

    void Wait(double seconds);
    void Settle();
    nlohmann::ordered_json Show() const;

    LabHost& Host() { return host; }
    engine::M3EngineLine& Engine() const { return game.Engine(); }
    const engine::M3Level* Level() const { return game.Level(); }
    bool IsOpen() const { return Level() != nullptr; }
    bool HasEnded() const { return game.HasEnded(); }

private:
    void Open(const std::function<void()>& open);
    void Close();
    void NeedLevel() const;
    void OnState(std::string_view state);
    platform::Vector2 Pixel(engine::Position at) const;
    nlohmann::ordered_json ShowBoard() const;

    LabHost host;
    std::vector<std::string> errors;
    platform::Subscription onLogLine;
    nlohmann::ordered_json lastState;  // of a level that was left or refused

    std::map<const engine::M3Element*, engine::Position> placesBeforeMove;
    std::map<const engine::M3Element*, double> landings;  // of the last move: when each piece that moved is down

    plain_game::PlainGame game;  // is destroyed first, as it still reports to the members above
};

}  // namespace boardlab
