/*
 * Keeps a record of what the engine tells its host while a level is played. LabHost owns the one
 * Record and hands a reference to its LabAnalytics, so that analytics events end up beside the
 * states and calls. Whoever starts a new level empties the record in place, and the reference in
 * LabAnalytics stays good.
 */
#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "plain_game/level_host.h"

namespace boardlab {

// What the engine told its host since the level was opened.
struct Record {
    std::vector<std::string> states;
    std::vector<std::string> calls;
    // Starts as an empty array instead of null, so a reader finds a list even before the first
    // event.
    nlohmann::ordered_json events = nlohmann::ordered_json::array();
};

// Writes the events of the analytics service down with their parameters.
class LabAnalytics : public plain_game::Seen<engine::MatchAnalytics> {
public:
    LabAnalytics(const plain_game::Onlookers& theOnlookers, Record& shared,
                 const plain_game::PlainProgress& theProgress)
        : Seen(theOnlookers), record(shared), progress(theProgress) {}

    void SendLevelStart(engine::M3LevelKind kind, bool isRestart) override;
    void DDNASendLevelWin(engine::M3LevelKind kind, int levelIndex, int realAttempt, bool isBoosterUsed,
                          int superBonusCount) override;
    void OnLevelLoseAnalyticsCalls(engine::M3LevelKind kind, bool loseByQuit, bool isBoosterUsed,
                                   int superBonusCount) override;
    void DDNASendLevelCloseness(engine::M3LevelKind kind, int levelIndex, int realAttempt, int tierIndex,
                                const engine::M3TaskResult& result, bool isWin, bool isBoosterUsed,
                                int superBonusCount) override;
    void DDNASendBoosterUsed(engine::M3LevelKind kind, int levelIndex, int realAttempt, engine::M3BoosterKind booster,
                             bool isFree, bool isPrebooster) override;

private:
    using Parameters = std::initializer_list<std::pair<const char*, nlohmann::ordered_json>>;
    void Send(std::string_view name, engine::M3LevelKind kind, int levelIndex, int realAttempt, Parameters own);

    // Belongs to the LabHost around it and must live at least as long as this object.
    Record& record;
    const plain_game::PlainProgress& progress;
};

// The plain host, with a record of what the engine tells it.
struct LabHost : plain_game::LevelHost {
    explicit LabHost(const plain_game::GameOptions& theOptions);

    engine::MatchScene Scene(engine::MatchVisualizerBase& visualizer) override;

    Record record;
    // Must stay below record, because members are built in the order of their declaration.
    // onlookers and progress come from the base, which is complete before either.
    LabAnalytics reports{onlookers, record, progress};
};

}  // namespace boardlab
