/*
 * Answers the engine's requests from plain data: stocks of boosters come from the options, results
 * are kept in fields, and what would be shown is passed to the onlookers. Most methods first
 * report their own name through OnCalled and then do their small piece of work. LevelHost::Scene
 * ties the parts together for the engine, and Forget clears the result between levels.
 */
#include "plain_game/level_host.h"

#include "engine/board/turn_facts.h"
#include "engine/rules/bonuses/final_blow.h"

namespace plain_game {

bool PlainManager::IsBoosterAvailable(engine::M3BoosterKind kind) const {
    // Looks with find, so that asking about a kind nobody owns adds no entry.
    const auto owned = options.boosters.find(kind);
    return owned != options.boosters.end() && owned->second > 0;
}

void PlainManager::OnBoosterUsed(engine::M3BoosterKind kind) {
    OnCalled(__func__);
    // The check keeps the count from going below zero.
    if (IsBoosterAvailable(kind)) --options.boosters[kind];
}

void PlainManager::OnLevelWin() {
    OnCalled(__func__);
    isWon = true;
    CacheRewards(false);
}

void PlainManager::CacheRewards(bool) {
    constexpr int CoinsFromLevel = 750;
    constexpr int CoinsFromBonus = 5;
    OnCalled(__func__);
    const engine::M3EngineLine& engine = *engine::M3EngineLine::SharedEngine;
    // Assigned, not added, so a repeated call doesn't pay twice. With a turnLimit of 10 and 3
    // bonuses this is 750 + 5 * 13 = 815.
    cachedCoins = CoinsFromLevel + CoinsFromBonus * (engine.turn.turnLimit + engine.finalBlow.BonusesCount());
}

void PlainManager::ResetCachedCoins() {
    OnCalled(__func__);
    cachedCoins = 0;
}

void PlainManager::DebugLog(std::string_view state) {
    if (onlookers.onState) onlookers.onState(state);
}

engine::ScreenRect PlainUI::GetBoardPanel() {
    constexpr double GoalPanelShare = 0.27;
    constexpr double Margin = 20;
    const platform::Vector2 size = camera.ScreenSize();
    // On a screen of 1920 by 1080 the panel runs from (20, 20) to (1401.6, 1060).
    return {.bottomLeft = {Margin, Margin}, .topRight = {size.x * (1 - GoalPanelShare), size.y - Margin}};
}

int PlainUI::HasPreBonusByType(engine::PreBoosterType type) {
    OnCalled(__func__);
    const auto owned = options.preBoosters.find(type);
    return owned == options.preBoosters.end() ? 0 : owned->second;
}

void PlainUI::AddPreBonusByType(engine::PreBoosterType type, int count) {
    OnCalled(__func__);
    int& armed = options.preBoosters[type];
    // A type not seen before starts from 0: adding 2 and then 3 gives 5, and a count of 0 empties
    // it again.
    armed = count == 0 ? 0 : armed + count;  // 0: the engine has taken them over
}

void PlainUI::ShowFlyingObject(const engine::M3FlyingUIObject& object, std::function<void()> onComplete) {
    OnCalled(__func__);
    if (onlookers.onFlight) onlookers.onFlight(object);
    // Nothing really flies, so the flight is over within this call, after the onlooker has heard
    // of it.
    if (onComplete) onComplete();
}

void PlainUI::ShowScore(platform::Vector2 place, platform::Vector2, int score, double delay) {
    OnCalled(__func__);
    if (onlookers.onScore) onlookers.onScore(place, score, delay);
}

void PlainUI::ShowVictoryScreen() {
    OnCalled(__func__);
    hasWinShown = true;
}

void PlainProgress::IncRealAttemptCountForM3LevelKind(engine::M3LevelKind) {
    OnCalled(__func__);
    ++attempts;
}

// The scene points into this host and at the caller's visualizer, so both must outlive the engine
// that receives it.
engine::MatchScene LevelHost::Scene(engine::MatchVisualizerBase& visualizer) {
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

// Attempts and spent boosters stay as they are; only the result is cleared.
void LevelHost::Forget() {
    manager.isWon = false;
    manager.cachedCoins = 0;
    ui.hasWinShown = false;
}

}  // namespace plain_game
