/*
 * Lets a developer change, empty, win or lose a running board through the same rooms that the game
 * uses. The two key handlers check that cheats are allowed; the methods they call don't, so other
 * callers must do so themselves. A bonus replaces a piece by removing it and putting a new one in
 * its cell, while removing mode leaves holes until it is finished and the board refilled. Changes
 * to the board end by starting the main flow again. The shuffle test level runs as a loop that
 * ContinueTest keeps going while a test flag is set.
 */
#include "engine/rules/cheats.h"

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/coins.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/pieces/vines.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/rules/roulette/roulette.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace engine {
namespace {

// A level that is won or lost can't be ended once more, which would reward it again.
bool HasEnded(const RuleRooms& rooms) {
    return rooms.finalBlow.IsTierWon() || rooms.turn.GameState() == M3GameState::Lose;
}

}  // namespace

void Cheats::HandleCheats() {
    if (!rooms.manager.IsUseCheats()) return;
    const MatchKeys& keys = rooms.keys;
    // Removing mode lasts while the key is held, and letting go fills the holes.
    if (keys.WentDown(Key::LeftControl)) StartRemovingMode();
    if (keys.WentUp(Key::LeftControl)) FinishRemovingMode();
    // None leaves the choice of the next bonus to the rule of the level.
    if (keys.WentDown(Key::B)) HandleCheatBonus(M3ElementKind::None);
    rooms.Rule().HandleCheats();
    if (keys.WentDown(Key::W)) CheatWin();
    if (keys.WentDown(Key::L)) CheatLose();
}

void Cheats::HandleTestKeys() {
    if (!rooms.manager.IsUseCheats()) return;
    const MatchKeys& keys = rooms.keys;
    if (rooms.level.levelKind == M3LevelKind::Roulette) {
        if (keys.WentDown(Key::J)) rooms.conductor.SetGameState(M3GameState::RouletteStart);
        if (keys.WentDown(Key::K)) rooms.conductor.SetGameState(M3GameState::RouletteGenerate);
        if (keys.WentDown(Key::S)) rooms.roulette.StartTest();
    }
    if (rooms.level.levelKind != M3LevelKind::ShuffleTest) return;
    // Read once before the keys, so each key in this call is judged by the same state. Outside the
    // player's turn a key only sets its flag, and the test begins with the next ContinueTest.
    const bool isPlayerTurn = rooms.turn.GameState() == M3GameState::PlayerTurn;
    if (keys.WentDown(Key::S)) {
        canDoShuffleTest = true;
        if (useMegaTimeScale) platform::Clock::SetScale(100);
        if (isPlayerTurn) rooms.conductor.Shuffle(true, nullptr);
    }
    if (keys.WentDown(Key::R)) {
        canDoRemovingTest = true;
        if (useMegaTimeScale) platform::Clock::SetScale(megaTimeScale);
        if (isPlayerTurn) RemovingTest();
    }
    if (keys.WentDown(Key::D)) {
        // The flag is read before the next line clears it: only a removing test hands the turn
        // back to the player.
        if (canDoRemovingTest) rooms.conductor.SetGameState(M3GameState::PlayerTurn);
        canDoShuffleTest = canDoRemovingTest = false;
    }
}

void Cheats::HandleCheatBonus(M3ElementKind forcedKind) {
    M3Element* element = rooms.input.GetTouchedElementSimple(rooms.keys.PointerPosition());
    if (!element) return;
    CheatBonus(*element, forcedKind);
    rooms.bonusCreation.CheckBonusesForWickSound();
}

void Cheats::CheatBonus(M3Element& element, M3ElementKind forcedKind) {
    const M3ElementKind kind = forcedKind == M3ElementKind::None ? rooms.Rule().GetNextCheatBonus(element)
                                                                 : ToggleBonusKind(element, forcedKind);
    // The bonus is made while the old piece is still in place, since it is built from that piece.
    M3Element& bonus = rooms.bonusCreation.GenerateBonusFrom(element, kind, false);
    // Must come before the bonus is set, because Remove empties the cell and would wipe out the
    // new piece. The old element has to outlive this call, as its position is read right after.
    Remove(element);
    rooms.board.SetElementAt(element.GetPosition(), &bonus);
    // Remove took the old piece off the list of vines, so a bonus that is still held by one has to
    // be entered anew.
    if (IsBlockedByVine(&bonus)) rooms.vines.Add(bonus);
    rooms.Rule().OnElementsChanged();
    rooms.visualizer.CreateAndShowElementView(bonus);
    // The old highlight may point at the replaced piece. It is renewed only if the changed board
    // offers a move.
    if (rooms.Rule().FindTurnToHighlight({})) {
        rooms.visualizer.ResetTurnHighlighting();
        rooms.moveHint.HighlightTurn(false);
    }
    // Any cheat bonus uses up the armed bomb level, so one activation serves one piece.
    _cheatEvoBombLevel = -1;
    rooms.ui.ResetToggleCheats();
    rooms.mainFlow.StartMainFlow();
}

// The key of a bonus on a bonus of that kind turns it back into a marble; a standing spring lies down first.
M3ElementKind Cheats::ToggleBonusKind(const M3Element& element, M3ElementKind toggle) {
    // On another kind the key gives its own bonus. For the spring key this makes three steps: a
    // standing spring, a lying one, then a marble.
    if (element.kind != toggle) return toggle;
    const auto* spring = dynamic_cast<const M3SpringElement*>(&element);
    return spring && !spring->isHor ? M3ElementKind::Spring : M3ElementKind::Marble;
}

// The ring runs from marble to kite, spring, lying spring, EvoBomb3, lightning and back to marble.
// A spring takes two steps because it turns before it moves on. Kinds outside the ring, such as
// EvoBomb2, enter it at the kite.
M3ElementKind Cheats::NextBonusKind(const M3Element& element) {
    switch (element.kind) {
        case M3ElementKind::Kite:
            return M3ElementKind::Spring;
        case M3ElementKind::Spring: {
            const auto* spring = dynamic_cast<const M3SpringElement*>(&element);
            return spring && spring->isHor ? M3ElementKind::EvoBomb3 : M3ElementKind::Spring;
        }
        case M3ElementKind::EvoBomb3:
            return M3ElementKind::Lightning;
        case M3ElementKind::Lightning:
            return M3ElementKind::Marble;
        default:
            return M3ElementKind::Kite;
    }
}

bool Cheats::TryProcessCheatEvoBomb(M3Element& element) {
    // -1 means that no bomb is armed, and false leaves the piece to the caller's usual handling.
    if (_cheatEvoBombLevel == -1) return false;
    switch (_cheatEvoBombLevel) {
        case 2:
            CheatBonus(element, M3ElementKind::EvoBomb2);
            break;
        case 3:
            CheatBonus(element, M3ElementKind::EvoBomb3);
            break;
        case 4:
            CheatBonus(element, M3ElementKind::EvoBomb4);
            break;
        default:
            // An armed level other than 2, 3 or 4 falls back to the next bonus of the rule.
            CheatBonus(element, M3ElementKind::None);
    }
    return true;
}

void Cheats::CheatWin() {
    if (HasEnded(rooms)) return;
    rooms.soundManager.StopContinuousSounds();
    rooms.progress.SetLooseCountInOneLevel(0);
    rooms.finalBlow.DeclareWin();
    rooms.visualizer.ResetTurnHighlighting();
    // Stars and coins are settled before the manager hears of the win and before GameComplete, so
    // both find the final numbers.
    rooms.scores.ReachEveryStar();
    rooms.coins.CollectWinReward();
    if (rooms.hints.Teaches(Lesson::Gift)) rooms.progress.SetNeedToGivePreboosterByTutorial(true);
    rooms.manager.OnLevelWin();
    rooms.finalBlow.GameComplete(true);
}

void Cheats::CheatLose() {
    if (HasEnded(rooms)) return;
    // The limit drops to 0 first, so that Lose runs with no turns left.
    rooms.conductor.SetTurnLimit(0);
    rooms.conductor.Lose(M3LoseReasone::CheatLoose);
}

void Cheats::StartRemovingMode() {
    platform::LogInfo("Remove mode");
    rooms.visualizer.ResetTurnHighlighting();
    isInRemovingMode = true;
}

// The way to end the mode after pieces were removed: LeaveRemovingMode and Reset only drop the
// flag and fill no holes.
void Cheats::FinishRemovingMode() {
    isInRemovingMode = false;
    RefillBoard();
    rooms.ui.ResetToggleCheats();
}

void Cheats::ToggleRemovingMode() { isInRemovingMode ? FinishRemovingMode() : StartRemovingMode(); }

bool Cheats::TryProcessRemove(M3Element& element) {
    // Outside the mode or the player's turn the piece stays and false is returned. A removed piece
    // leaves a hole, since nothing is refilled here.
    if (!isInRemovingMode || rooms.turn.GameState() != M3GameState::PlayerTurn) return false;
    Remove(element);
    return true;
}

// The rooms for ice bombs, rockets and vines are told whatever the kind, so none of them keeps a
// piece that has left the board.
void Cheats::Remove(M3Element& element) {
    rooms.board.SetElementAt(element.GetPosition(), nullptr);
    rooms.iceBombs.Remove(element);
    rooms.rockets.Remove(element);
    rooms.vines.Remove(element);
    rooms.visualizer.TryRemoveM3ElementViewForElem(element);
}

void Cheats::RefillBoard() {
    // The rule is told after the field is full and before the flow starts, so it works with the
    // new pieces.
    rooms.refill.FillField();
    rooms.Rule().OnElementsChanged();
    rooms.mainFlow.StartMainFlow();
}

void Cheats::ContinueTest() {
    if (rooms.level.levelKind != M3LevelKind::ShuffleTest) return;
    // If both tests are switched on, shuffling goes first and the removing test waits.
    if (canDoShuffleTest)
        rooms.conductor.Shuffle(true, nullptr);
    else if (canDoRemovingTest)
        RemovingTest();
}

void Cheats::OnShuffled(bool found) {
    // Counts each shuffle on the test level, even before the test key is pressed, whereas turns
    // are counted only during the removing test.
    if (rooms.level.levelKind == M3LevelKind::ShuffleTest) ++(found ? goodShuffleCount : badShuffleCount);
}

void Cheats::OnTurnChecked(bool found) {
    if (rooms.level.levelKind == M3LevelKind::ShuffleTest && canDoRemovingTest)
        ++(found ? goodRemovingCount : badRemovingCount);
}

void Cheats::RemovingTest() {
    // An empty first cell is no obstacle: the refill still starts the flow, which keeps the loop
    // going.
    if (M3Element* first = rooms.board.GetElementAt({rooms.board.StartRow(), rooms.board.StartCol()})) Remove(*first);
    RefillBoard();
}

}  // namespace engine
