/*
 * Fills the sections that move the player through the main levels, end the running level and
 * change booster counts. Steps forward are applied directly, while steps back go through
 * TakeProgress, which also saves and sends the profile. What touches a running level first checks
 * that there is one, so the buttons can be pressed at any time.
 */
#include <fmt/format.h>

#include "engine/rules/cheats.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "game/profile/boosters.h"
#include "game/profile/level_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/records/reward_traits.h"
#include "game/registry/data_manager.h"
#include "meta/level/match_game_start.h"
#include "meta/ports/room_hud_port.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {
namespace {

namespace UserData = game::UserData;
using game::M3BoosterKind;
using game::PreBoosterType;

// Moves one level at a time and stops at either end. With 50 levels the last index is 49, so ">10"
// from index 45 makes 4 steps, and "10<" from index 3 makes 3.
void MoveLastPassedLevelIndex(int count, bool forward) {
    const auto goOn = [count] {
        const int levels = game::DataManager::Instance().GetLevelsCountByKind(engine::M3LevelKind::Main);
        for (int i = 0; i < count && UserData::GetLevelIndex() + 1 < levels; ++i) UserData::IncreaseLevelIndex();
    };
    const auto goBack = [count] {
        for (int i = 0; i < count && UserData::GetLevelIndex() > 0; ++i) UserData::DecreaseLevelIndex();
    };
    forward ? goOn() : TakeProgress(goBack);
    meta::RoomHudPort::Current().UpdateCounters();
}

// Wins or loses the level that runs, if one does.
void EndLevel(void (engine::Cheats::*end)()) {
    engine::M3EngineLine* engine = engine::M3EngineLine::SharedEngine;
    // The pointer to a member lets "Win" and "Lose" share this check. Without an engine, or when
    // the level can't be restarted, nothing happens.
    if (engine && engine->lifeCycle.CanRestartLevel()) (engine->cheats.*end)();
}

void AddPreBooster(PreBoosterType type, int amount) {
    // Taking from a count of zero is skipped. The check looks only for zero, which is enough for
    // the steps of one that AddCounter makes.
    if (amount >= 0 || UserData::GetPreBoosterCountByType(type) != 0) UserData::AddPreBoosterCount(type, amount);
}

void AddBooster(M3BoosterKind kind, int amount) {
    if (amount < 0 && UserData::GetBoosterCountByKind(kind) == 0) return;
    UserData::AddBoosterCount(kind, amount, game::TAnalyticsResourceFlowPlace::None);
    // The profile changes with or without a level. The buttons on the level's screen are refreshed
    // only while both the level and its engine exist.
    if (auto* level = meta::MatchGameStart::Instance(); level && engine::M3EngineLine::SharedEngine)
        level->UI().UpdateBoosterButtons();
}

template <typename Change>
void AddCounter(CheatsSection& section, const std::string& name, Change change) {
    // The line breaker comes first, so each counter starts a row of its own below whatever was
    // added before. Both buttons keep their own copy of change, which must therefore be copyable.
    section.AddLineBreaker().AddLabel(name).AddButton("-1", [change] { change(-1); }).AddButton("+1", [change] {
        change(1);
    });
}

}  // namespace

void AddLevelCheats() {
    // The index counts from 0 and the label from 1, so a new player at index 0 reads 1.
    Cheats::GetSection("Progress", "Match3")
        .AddDynamicLabel([] { return fmt::format("Main\n{}", UserData::GetLevelIndex() + 1); })
        .AddLineBreaker()
        .AddButton("10<", [] { MoveLastPassedLevelIndex(10, false); })
        .AddButton("<", [] { MoveLastPassedLevelIndex(1, false); })
        .AddButton(">", [] { MoveLastPassedLevelIndex(1, true); })
        .AddButton(">10", [] { MoveLastPassedLevelIndex(10, true); });

    // The button "1" sets the turn limit of an active level to 1, so that its end can be reached
    // quickly.
    CheatsSection& match = Cheats::GetSection("Match3", "Match3");
    match
        .AddButton("1",
                   [] {
                       const auto* level = meta::MatchGameStart::Instance();
                       if (level && level->IsActive() && engine::M3EngineLine::SharedEngine)
                           level->Engine().turnMachine.SetTurnLimit(1);
                   })
        .AddLineBreaker()
        .AddButton("Win", [] { EndLevel(&engine::Cheats::CheatWin); })
        .AddButton("Lose", [] { EndLevel(&engine::Cheats::CheatLose); });
    for (const auto& [name, type] : {std::pair("Lightning", PreBoosterType::Lightning),
                                     {"DoubleKite", PreBoosterType::DoubleKite},
                                     {"KitePlusBomb", PreBoosterType::KitePlusBomb}})
        AddCounter(match, name, [type = type](int amount) { AddPreBooster(type, amount); });
    // Counters follow the order of BoostersByPlace. The name becomes the label, and with it the
    // way to tell one "+1" from another.
    for (const M3BoosterKind kind : game::BoostersByPlace())
        AddCounter(match, kind == M3BoosterKind::Cross ? "CROSS" : platform::NameOf(kind),
                   [kind](int amount) { AddBooster(kind, amount); });
}

}  // namespace tools
