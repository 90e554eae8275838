/*
 * A level host that keeps a record of what the game asks of it. LabHost notes the names of the
 * calls made to the platform and puts its own analytics into the scene. LabAnalytics turns each
 * report of the engine into a JSON event: a handler notes its own call through OnCalled, then Send
 * joins the shared fields with the handler's own and appends the event to the record.
 */
#include "boardlab/lab_host.h"

#include <cmath>

namespace boardlab {

LabHost::LabHost(const plain_game::GameOptions& theOptions) : LevelHost(theOptions) {
    // The handler holds this host's address, so it mustn't be called after the host is gone.
    onlookers.onCall = [this](std::string_view operation) { record.calls.emplace_back(operation); };
}

// Only the analytics are exchanged; the rest is the scene of the base class. The scene points at a
// member of this host, so the host must live longer than the scene.
engine::MatchScene LabHost::Scene(engine::MatchVisualizerBase& visualizer) {
    engine::MatchScene scene = LevelHost::Scene(visualizer);
    scene.analytics = &reports;
    return scene;
}

void LabAnalytics::Send(std::string_view name, engine::M3LevelKind kind, int levelIndex, int realAttempt,
                        Parameters own) {
    // The index counts from 0 and the reported number from 1, so index 0 is sent as level 1. The
    // bundle version is an explicit null, which keeps its key in the event.
    nlohmann::ordered_json event{{"name", name},
                                 {"m3LevelKind", engine::NameOf(kind)},
                                 {"m3LevelNumber", levelIndex + 1},
                                 {"m3RealAttemptNumber", realAttempt},
                                 {"m3LevelsBundleVersion", nullptr}};
    // Comes after the shared fields, so the handler's own follow them in the event, and a
    // parameter with a shared name would replace that value.
    for (const auto& [parameter, value] : own) event[parameter] = value;
    record.events.push_back(std::move(event));
}

void LabAnalytics::SendLevelStart(engine::M3LevelKind kind, bool) {
    // __func__ gives the bare name of the method, so renaming a handler changes what is recorded.
    OnCalled(__func__);
    // The engine hands over no level or attempt with this report, so both come from the progress.
    Send("m3LevelStart", kind, progress.GetLevelIndex(), progress.attempts, {});
}

void LabAnalytics::DDNASendLevelWin(engine::M3LevelKind kind, int levelIndex, int realAttempt, bool isBoosterUsed,
                                    int superBonusCount) {
    OnCalled(__func__);
    Send("m3LevelWin", kind, levelIndex, realAttempt,
         {{"m3BoosterUsed", isBoosterUsed}, {"m3SuperBonusCount", superBonusCount}});
}

void LabAnalytics::OnLevelLoseAnalyticsCalls(engine::M3LevelKind kind, bool loseByQuit, bool isBoosterUsed,
                                             int superBonusCount) {
    OnCalled(__func__);
    // The tier isn't among the arguments and is read from the shared engine, which must therefore
    // still exist and stand at the lost tier.
    const int tier = engine::M3EngineLine::SharedEngine->level.tierIndex;
    Send("m3LevelLose", kind, progress.GetLevelIndex(), progress.attempts,
         {{"m3BoosterUsed", isBoosterUsed},
          {"m3SuperBonusCount", superBonusCount},
          {"m3LoseByQuit", loseByQuit},
          {"m3TierNumber", tier + 1}});
}

void LabAnalytics::DDNASendLevelCloseness(engine::M3LevelKind kind, int levelIndex, int realAttempt, int tierIndex,
                                          const engine::M3TaskResult& result, bool isWin, bool isBoosterUsed,
                                          int superBonusCount) {
    OnCalled(__func__);
    // In the default rounding mode 12.25 turns into 122.5, then 122, and is sent as 12.2, where
    // std::round would lead to 12.3. The tier counts from 1, as in the event for a loss.
    Send("m3Closeness", kind, levelIndex, realAttempt,
         {{"m3TierNumber", tierIndex + 1},
          {"m3ClosenessKind", result.taskKind},
          {"m3ClosenessPercent", std::nearbyint(result.result * 10) / 10},  // half to even
          {"m3ClosenessCount", result.count},
          {"m3ClosenessTarget", result.target},
          {"m3CompleteIsWin", isWin},
          {"m3BoosterUsed", isBoosterUsed},
          {"m3SuperBonusCount", superBonusCount}});
}

void LabAnalytics::DDNASendBoosterUsed(engine::M3LevelKind kind, int levelIndex, int realAttempt,
                                       engine::M3BoosterKind booster, bool isFree, bool isPrebooster) {
    OnCalled(__func__);
    // The booster goes out by its name rather than its number, as the level kind does in Send.
    Send("boosterUsed", kind, levelIndex, realAttempt,
         {{"boosterKind", engine::NameOf(booster)}, {"boosterIsFree", isFree}, {"boosterIsPrebooster", isPrebooster}});
}

}  // namespace boardlab
