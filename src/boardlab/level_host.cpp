/*
 * Answers the engine in place of the real game around it. Answers come from LabOptions, calls and
 * events are written into the shared Record, and sounds, scores and flights are passed on to the
 * Onlookers if someone listens. Some methods ask M3EngineLine::SharedEngine for what they aren't
 * told, so they may only be called while an engine is there.
 */
#include "boardlab/level_host.h"

#include <cmath>

#include "engine/board/turn_facts.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/pre_boosters.h"
#include "engine/turn/level_life_cycle.h"

namespace boardlab {

bool LabManager::IsBoosterAvailable(engine::M3BoosterKind kind) const {
    // Looks the booster up without adding an entry, so a kind that isn't in the map counts as none
    // owned.
    const auto owned = options.boosters.find(kind);
    return owned != options.boosters.end() && owned->second > 0;
}

void LabManager::OnBoosterUsed(engine::M3BoosterKind kind) {
    OnCalled(__func__);
    // Counts down in the options that the host was given, so the caller sees it too. The number
    // never falls below 0 here; using a booster that isn't owned is only written down.
    if (IsBoosterAvailable(kind)) --options.boosters[kind];
}

void LabManager::OnLevelWin() {
    OnCalled(__func__);
    record.isWon = true;
    // Comes on top of the engine's own calls, so the record lists CacheRewards right after
    // OnLevelWin.
    CacheRewards(false);
}

void LabManager::CacheRewards(bool) {
    constexpr int CoinsFromLevel = 750;
    constexpr int CoinsFromBonus = 5;
    OnCalled(__func__);
    const engine::M3EngineLine& engine = *engine::M3EngineLine::SharedEngine;
    // Worked out anew each time and not added up. With a turnLimit of 8 and 4 bonuses it is 750 +
    // 5 * 12 = 810.
    cachedCoins = CoinsFromLevel + CoinsFromBonus * (engine.turn.turnLimit + engine.finalBlow.BonusesCount());
}

void LabManager::ResetCachedCoins() {
    OnCalled(__func__);
    cachedCoins = 0;
}

void LabManager::DebugLog(std::string_view state) {
    // Goes to the states and not to the calls. It is written down before onState runs, so a
    // listener finds it in the record already.
    record.states.emplace_back(state);
    if (onState) onState(state);
}

int LabUI::HasPreBonusByType(engine::PreBoosterType type) {
    OnCalled(__func__);
    const auto owned = options.preBoosters.find(type);
    return owned == options.preBoosters.end() ? 0 : owned->second;
}

void LabUI::AddPreBonusByType(engine::PreBoosterType type, int count) {
    OnCalled(__func__);
    // A type that isn't in the map yet starts from 0. HasPreBonusByType gives the new number from
    // then on.
    options.preBoosters[type] += count;
}

void LabUI::ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) {
    OnCalled(__func__);
    if (onlookers.onFlight) onlookers.onFlight(object);
    // Runs before this method returns, whatever a window makes of the flight, so the engine never
    // waits for a picture to arrive.
    if (onComplete) onComplete();
}

void LabUI::ShowScore(platform::Vector2 place, platform::Vector2, int score, double delay) {
    OnCalled(__func__);
    if (onlookers.onScore) onlookers.onScore(place, score, delay);
}

void LabUI::ShowVictoryScreen() {
    OnCalled(__func__);
    record.hasWinShown = true;
}

void LabSounds::Play(std::string_view clip, const engine::BoardSound& how) {
    // Sounds are not written into the calls; they only go to a listener.
    if (onlookers.onSound) onlookers.onSound(clip, how);
}

engine::ScreenRect LabUI::GetBoardPanel() {
    constexpr double GoalPanelShare = 0.27;
    constexpr double Margin = 20;
    const platform::Vector2 size = camera.ScreenSize();
    // On a screen of 1920 by 1080 the panel reaches from (20, 20) to (1401.6, 1060).
    return {.bottomLeft = {Margin, Margin}, .topRight = {size.x * (1 - GoalPanelShare), size.y - Margin}};
}

void LabAnalytics::Send(std::string_view name, engine::M3LevelKind kind, int levelIndex, int realAttempt,
                        Parameters own) {
    // The shared parameters come first and the event's own follow, as an ordered_json keeps the
    // order in which they are added. The level number counts from 1: levelIndex 30 is written as
    // 31.
    nlohmann::ordered_json event{{"name", name},
                                 {"m3LevelKind", engine::NameOf(kind)},
                                 {"m3LevelNumber", levelIndex + 1},
                                 {"m3RealAttemptNumber", realAttempt},
                                 {"m3LevelsBundleVersion", nullptr}};
    for (const auto& [parameter, value] : own) event[parameter] = value;
    record.events.push_back(std::move(event));
}

void LabProgress::IncRealAttemptCountForM3LevelKind(engine::M3LevelKind) {
    OnCalled(__func__);
    ++attempts;
}

void LabAnalytics::SendLevelStart(engine::M3LevelKind kind, bool) {
    OnCalled(__func__);
    // The engine passes neither level nor attempt here, so both come from the progress, as they
    // stand at this moment.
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
    // The engine doesn't pass the board, so it is read from the running level, which must still be
    // there.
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
    // The percentage is rounded to one decimal place: 33.25 becomes 332.5, then 332, and is
    // written as 33.2, while 33.75 becomes 33.8.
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
    Send("boosterUsed", kind, levelIndex, realAttempt,
         {{"boosterKind", engine::NameOf(booster)}, {"boosterIsFree", isFree}, {"boosterIsPrebooster", isPrebooster}});
}

void LabTutorials::ProcessTutorial() {
    OnCalled(__func__);
    // Pre-boosters are set up from here, so this has to be done even though no lesson is shown.
    engine::M3EngineLine::SharedEngine->preBoosters.ConfigPreBoosters();
}

engine::MatchScene LevelHost::Scene(engine::MatchVisualizerBase& visualizer) {
    // The scene holds pointers to the members of this host, so the host must outlive it and stay
    // where it is. The visualizer stays the caller's.
    return {.manager = &manager,
            .ui = &ui,
            .matchInput = &input,
            .config = &config,
            .soundManager = &sounds,
            .cameraShaker = &shaker,
            .visualizer = &visualizer,
            .tutorials = &tutorials,
            .progress = &progress,
            .analytics = &analytics,
            .windows = &windows,
            .keys = &keys,
            .camera = &camera};
}

}  // namespace boardlab
