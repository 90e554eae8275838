/*
 * Serves the cheat keys and buttons: placing bonuses, removing pieces, ending the level, and
 * driving the roulette and shuffle tests. The key handlers do nothing unless the manager allows
 * cheats. Bonus cheats meet in CheatBonus, which swaps the piece on the board, renews its view and
 * starts the main flow. Removing works as a mode: pieces taken out leave gaps, which are filled
 * when the mode ends. The armed bomb level and the mode flag are the state that taps are checked
 * against.
 */
#include "engine/turn/cheats.h"

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonus_creation.h"
#include "engine/rules/coins.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/refill.h"
#include "engine/rules/roulette.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "engine/turn/turn_machine.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace engine {

void Cheats::HandleCheats() {
    if (!engine.manager.IsUseCheats()) return;
    const MatchServicesBase& keys = engine.services;
    // The mode lasts as long as the key is held: pressing starts it, letting go refills the board.
    if (keys.WentDown(Key::LeftControl)) StartRemovingMode();
    if (keys.WentUp(Key::LeftControl)) FinishRemovingMode();
    // None stands for no forced kind, so the current rule picks the next bonus for the piece under
    // the pointer.
    if (keys.WentDown(Key::B)) HandleCheatBonus(M3ElementKind::None);
    engine.Rule().HandleCheats();
    if (keys.WentDown(Key::W)) CheatWin();
    if (keys.WentDown(Key::L)) CheatLose();
}

void Cheats::HandleTestKeys() {
    if (!engine.manager.IsUseCheats()) return;
    const MatchServicesBase& keys = engine.services;
    if (engine.level.levelKind == M3LevelKind::Roulette) {
        if (keys.WentDown(Key::J)) engine.turn.SetGameState(M3GameState::RouletteStart);
        if (keys.WentDown(Key::K)) engine.turn.SetGameState(M3GameState::RouletteGenerate);
        if (keys.WentDown(Key::S)) engine.roulette.StartTest();
    }
    if (engine.level.levelKind != M3LevelKind::ShuffleTest) return;
    // Read once before the test keys, so S and R judge by the state that held when the handler
    // came here.
    const bool isPlayerTurn = engine.turn.GameState() == M3GameState::PlayerTurn;
    if (keys.WentDown(Key::S)) {
        canDoShuffleTest = true;
        if (useMegaTimeScale) platform::Clock::SetScale(100);
        // On the player's turn the first step starts at once; otherwise the key just sets the
        // flag.
        if (isPlayerTurn) engine.turnCheck.Shuffle(true, nullptr);
    }
    if (keys.WentDown(Key::R)) {
        canDoRemovingTest = true;
        if (useMegaTimeScale) platform::Clock::SetScale(megaTimeScale);
        if (isPlayerTurn) RemovingTest();
    }
    if (keys.WentDown(Key::D)) {
        // The state goes back to the player's turn only if the removing test was on, so this must
        // be asked before both flags are cleared.
        if (canDoRemovingTest) engine.turn.SetGameState(M3GameState::PlayerTurn);
        canDoShuffleTest = canDoRemovingTest = false;
    }
}

void Cheats::HandleCheatBonus(M3ElementKind forcedKind) {
    M3Element* element = engine.input.GetTouchedElementSimple(engine.services.PointerPosition());
    if (!element) return;
    CheatBonus(*element, forcedKind);
    engine.bonusCreation.CheckBonusesForWickSound();
}

void Cheats::CheatBonus(M3Element& element, M3ElementKind forcedKind) {
    // A forced kind can toggle back to a marble, while None leaves the choice to the rule.
    const M3ElementKind kind = forcedKind == M3ElementKind::None ? engine.Rule().GetNextCheatBonus(element)
                                                                 : ToggleBonusKind(element, forcedKind);
    M3Element& bonus = engine.bonusCreation.GenerateBonusFrom(element, kind, SpringOrientation::Vertical);
    // The new piece takes the old one's place before the rule hears of the change and before a
    // turn is searched, so that both see the new board.
    engine.board.SetElementAt(element.GetPosition(), &bonus);
    engine.Rule().OnElementsChanged();
    engine.visualizer.TryRemoveM3ElementViewForElem(element);
    engine.visualizer.CreateAndShowElementView(bonus);
    // The highlight is replaced only when the changed board still offers a turn.
    if (engine.Rule().FindTurnToHighlight({})) {
        engine.visualizer.ResetTurnHighlighting();
        engine.turnCheck.HighlightTurn(false);
    }
    // Disarms the bomb cheat, so that one choice of a level serves one tap.
    _cheatEvoBombLevel = -1;
    engine.ui.ResetToggleCheats();
    engine.mainFlow.StartMainFlow();
}

// The key of a bonus on a bonus of that kind turns it back into a marble; a standing spring lies down first.
M3ElementKind Cheats::ToggleBonusKind(const M3Element& element, M3ElementKind toggle) {
    if (element.kind != toggle) return toggle;
    const auto* spring = dynamic_cast<const M3SpringElement*>(&element);
    return spring && !spring->isHor ? M3ElementKind::Spring : M3ElementKind::Marble;
}

// Steps through Kite, Spring, EvoBomb3, Lightning and Marble, and from other kinds back to Kite. A
// spring answers Spring again until it is horizontal, so that both directions can be reached.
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

// The level -1 means that nothing is armed and the tap is left to others. Levels 2 to 4 name a
// bomb, and another value falls back to the rule's next bonus. CheatBonus sets the level to -1
// again.
bool Cheats::TryProcessCheatEvoBomb(M3Element& element) {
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
            CheatBonus(element, M3ElementKind::None);
    }
    return true;
}

void Cheats::CheatWin() {
    engine.services.StopContinuousSounds();
    engine.services.SetLooseCountInOneLevel(0);
    engine.finalBlow._mustShowWin = true;
    engine.visualizer.ResetTurnHighlighting();
    // One point above the last star score: with 100, 200 and 300 the player gets 301. Without star
    // scores the score stays as it is.
    if (!engine.scores.starScores.empty()) engine.scores.playerScore = engine.scores.starScores.back() + 1;
    if (engine.coins.CanGiveCoins()) engine.coins._coinsCollected += engine.coins.CoinRewardWinCount;
    // The level has one index, so the flag is set at most once.
    for (const int rewarded : {8, 10, 12, 13, 17, 18})
        if (engine.level.levelIndex == rewarded) engine.services.SetNeedToGivePreboosterByTutorial(true);
    engine.manager.OnLevelWin();
    engine.finalBlow.GameComplete(true);
}

void Cheats::CheatLose() {
    // The reason and the empty limit are set before the state changes, so that whatever handles
    // the loss finds them in place.
    engine.turn.loseReasone = M3LoseReasone::CheatLoose;
    engine.turn.turnLimit = 0;
    engine.turn.SetGameState(M3GameState::Lose);
}

void Cheats::StartRemovingMode() {
    platform::LogInfo("Remove mode");
    engine.visualizer.ResetTurnHighlighting();
    isInRemovingMode = true;
}

void Cheats::FinishRemovingMode() {
    isInRemovingMode = false;
    // The gaps are filled before the flow starts, so it runs on the refilled board.
    engine.refill.FillField();
    engine.mainFlow.StartMainFlow();
    engine.ui.ResetToggleCheats();
}

void Cheats::ToggleRemovingMode() { isInRemovingMode ? FinishRemovingMode() : StartRemovingMode(); }

// Answers true when the tap was used up by the removal. There is no refill here, so several pieces
// can be taken out in one go.
bool Cheats::TryProcessRemove(M3Element& element) {
    if (!isInRemovingMode || engine.turn.GameState() != M3GameState::PlayerTurn) return false;
    engine.board.SetElementAt(element.GetPosition(), nullptr);
    engine.visualizer.TryRemoveM3ElementViewForElem(element);
    return true;
}

// One round of the test: takes the piece out of the first row and column of the board, refills and
// lets the flow run. If that cell is empty, it just refills.
void Cheats::RemovingTest() {
    const Position first{engine.board.startRow, engine.board.startCol};
    if (M3Element* element = engine.board.GetElementAt(first)) {
        engine.board.SetElementAt(first, nullptr);
        engine.visualizer.TryRemoveM3ElementViewForElem(*element);
    }
    engine.refill.FillField();
    engine.mainFlow.StartMainFlow();
}

}  // namespace engine
