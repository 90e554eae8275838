/*
 * Ends a level: it shows the window for a victory or a near loss and carries out the answer given
 * there. A near loss is the engine's Lose state, and answers that come later check it again,
 * because paid moves may have let the level go on meanwhile. From there the path leads back to the
 * board through AddPaidMoves, to a fresh start through RestartPreboosterPopup, or out through
 * GiveUp. The streak, offer, lives and booster windows can come in between and answer through
 * callbacks. Use must have set the window before a screen is shown.
 */
#include "meta/level/results/result_flow.h"

#include <fmt/core.h>

#include <utility>

#include "engine/board/turn_facts.h"
#include "engine/ports/match_manager_base.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/level_result.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "meta/level/hud/match_window.h"
#include "meta/ports/match_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/windows/rewards/flying_objects_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/screen.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using game::PreBoosterType;

// SharedEngine is dereferenced as it is, so an engine must exist whenever a callback of this flow
// runs.
engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

// A level in this state can still be saved, also while a window asks how it shall end.
bool IsLost() { return Engine().turn.GameState() == engine::M3GameState::Lose; }

}  // namespace

// ---- Won

void ResultFlow::ShowVictoryScreen() {
    const int level = UserData::GetLevelIndex();
    // Either rule is enough: 10, 15, 20, 30 and 45 are logged, 25 and 35 are not. Without a room
    // nothing is logged.
    if (RoomPort* room = RoomPort::Current(); room && (level % 10 == 0 || level % 15 == 0))
        room->FBLog(fmt::format("on_level_win_{}", level), level);
    window->Info().IncreaseCoinsTask(0);
    window->Overlays().ShowPopup("win", ui::PopupArgs().Add("continue_callback", [] { Engine().manager.ExitLevel(); }));
}

// ---- About to be lost

void ResultFlow::ShowPreLoseScreen() {
    // The streak window comes back here too when the player returns from it. A level that goes on
    // by then must not be asked about again.
    if (!IsLost()) return;
    UIManager::Instance().HideLevelWindows();
    UIManager::Instance().SetUIVisibility(false);
    const std::function<void(const PreloosePreboosters&)> addMoves = [this](const auto& bought) { AddMoves(bought); };
    // The popup hears of the moves only if they were accepted, so a video that ends too late
    // changes nothing there.
    const PreLosePopup::AddsAdMoves addAdMoves = [this](const auto& onAdded) {
        if (AddPaidMoves(PreLosePopup::kRewardAmount)) onAdded();
    };
    window->Overlays().ShowPopup("pre_lose", ui::PopupArgs()
                                                 .Add("exit_callback", [this] { AskToLeave(); })
                                                 .Add("add_moves_callback", addMoves)
                                                 .Add("add_ad_moves_callback", addAdMoves)
                                                 .Add("restart_callback", [this] { AskToRestart(); })
                                                 .Add("tasks", Tasks())
                                                 .Add("pet", petIndex));
}

// The boosters are granted when the last move has landed, so the list is copied: the reference may
// be gone by then. The profile gets them before the engine checks and configures its boosters. A
// level with doubled kites adds one DoubleKite on top of what was bought.
void ResultFlow::AddMoves(const PreloosePreboosters& bought) {
    AddPaidMoves(bought.movesCount, [items = bought.items] {
        for (const PreBoosterType type : items) UserData::AddPreBonusByType(type, 1);
        if (Engine().preBoosters.AreKitesDoubled()) UserData::AddPreBonusByType(PreBoosterType::DoubleKite, 1);
        Engine().preBoosters.CheckAvailablePreboosters();
        Engine().preBoosters.ConfigPreBoosters();
    });
}

void ResultFlow::AddBoughtMoves() {
    constexpr int Moves = 5;
    AddPaidMoves(Moves);
}

// A level that is lost, or will be before they have arrived, goes on.
bool ResultFlow::AddPaidMoves(int count, std::function<void()> onAllArrived) {
    if (!Engine().lifeCycle.CanRestartLevel()) return false;  // the reward of a video came after the level's end
    UserData::LooseCountWithoutBuyTurns = 0;
    if (IsLost()) BackToBoard();
    // The state is asked again on landing. A level that was not lost when the moves set off may be
    // lost while they fly, and then the windows opened since are closed here. If it is not lost,
    // the raised limit is enough and play needs no new start.
    FlyMoves(count, [this, onAllArrived = std::move(onAllArrived)] {
        if (onAllArrived) onAllArrived();
        if (!IsLost()) return;
        BackToBoard();
        Engine().lifeCycle.LetPlayerPlay(true, true);
    });
    // This follows the start of the flight and does not wait for the landing.
    RefreshTasks();
    return true;
}

// Whatever asks how the level shall end has got its answer.
void ResultFlow::BackToBoard() {
    // The moves may arrive while any of these windows asks its question, so all are put away
    // without asking which one it is. Interaction is switched on again because LoseStreak switches
    // it off.
    window->Overlays().CloseAll();
    UIManager::CreateWinStreakPrelosePopup.Hide();
    UIManager::CreateWinStreakFlashPopup.Hide();
    UIManager::CreatePreBoosterPopup.Hide();
    UIManager::CreateLivesPopup.Hide();
    UIManager::CreateOfferPopup.Hide();
    UIManager::Instance().SetUIVisibility(true);
    UIManager::Instance().SetInteractionState(true);
    ui::SoundManager::Instance().PlayMatch3Music();
}

void ResultFlow::FlyMoves(int count, std::function<void()> onAllArrived) {
    // The limit grows here and nowhere else in this flow. Five paid moves raise it in five steps
    // of one, so a move still in the air cannot be spent.
    const auto addOne = [] {
        Engine().turnMachine.ChangeTurnLimitBy(1);
        ui::SoundManager::Instance().PlaySound("Lvl goal updated"_sound);
    };
    FlyingObjectsManager::SpawnFlyingObjects({.type = game::RewardType::Turns,
                                              .from = stage::Screen::Size() / 2,
                                              .to = window->Info().TurnsArrow().WorldPosition(),
                                              .count = count,
                                              .onItemFinished = addOne,
                                              .onAllFinished = std::move(onAllArrived),
                                              .timeForOneItem = 1,
                                              .startScale = 1.5,
                                              .middleScale = 1,
                                              .endScale = 1},
                                             window->Flights());
}

// ---- Once more, or not

void ResultFlow::AskToRestart() {
    // It holds only this, so a window may keep a copy after the method has returned.
    const auto restart = [this] { RestartPreboosterPopup(false); };
    if (WinStreakPort::Current().NeedWinStreakShow())
        UIManager::CreateWinStreakPrelosePopup([this] { ShowPreLoseScreen(); }, restart);
    else
        restart();
}

void ResultFlow::AskToLeave() {
    if (!IsLost()) return;
    // A level started from the constructor is left at once, with neither the streak nor another
    // try brought up.
    if (Engine().level.RunnedFromConstructor()) return GiveUp();
    if (WinStreakPort::Current().NeedWinStreakShow()) {
        // The first callback leads back to the pre-lose popup. The second differs from the one in
        // AskToRestart: leaving loses the streak and the level instead of starting again.
        UIManager::CreateWinStreakPrelosePopup([this] { ShowPreLoseScreen(); }, LoseStreak);
        return;
    }
    const auto restart = [this] {
        platform::LogInfo("Restart");
        RestartPreboosterPopup(false);
    };
    if (!UIManager::CreatePreBoosterPopup({}, restart, true)) GiveUp();  // as the window does when it is closed
}

void ResultFlow::LoseStreak() {
    UIManager::Instance().SetInteractionState(false);
    // If the window cannot be made, nothing else would end the level, so it is ended here.
    if (!UIManager::CreateWinStreakFlashPopup(true))  // which gives the level up when it has gone
        MatchPort::Current()->GoToLoseLevel();
}

void ResultFlow::GiveUp() {
    // Several windows hold this as a callback, and it does nothing once the level has been saved.
    if (IsLost()) Engine().result.GoToLoseLevel();
}

void ResultFlow::RestartPreboosterPopup(bool fromShop) {
    if (!IsLost()) return;
    const auto restart = [this] { RestartPreboosterPopup(true); };
    // With one life left and no pack due, the first call opens the lives window and stops. Its
    // restart callback comes back with fromShop set, skips both windows and goes on to the
    // restart. The pack is asked about before the lives, so only one of the two opens.
    if (!UserData::IsHaveInfinityLives() && !fromShop) {
        if (UIManager::CreateOfferPopup.IsBuilt() && UserData::IsHappyPackDue()) {
            UIManager::CreateOfferPopup(game::OfferType::HappyPack, GiveUp, restart);
            return;
        }
        if (UIManager::CreateLivesPopup.IsBuilt() && UserData::GetLivesCount() <= 1) {
            UIManager::CreateLivesPopup({}, restart, GiveUp);
            return;
        }
    }
    // The loss is booked before the curtain falls. From the board a life is charged (true), from
    // the shop it is not (false). onRestart must be set, since it is called without a check.
    Engine().result.OnLevelLose(false, !fromShop);
    UIManager::Instance().CreateLoadingScreen().Show([this] { onRestart(); });
}

}  // namespace meta
