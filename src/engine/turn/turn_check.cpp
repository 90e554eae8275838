/*
 * Decides whether play can go on after a turn or at the start of a level, and points out a move if
 * there is one. CheckTurn looks for a move first, then falls back on a shuffle and on the help a
 * player still has. A successful Shuffle starts a match loop at once, so the game state may have
 * changed when CheckTurn returns. The count of shuffles in a row ends the attempts and is cleared
 * when the player gets the turn.
 */
#include "engine/turn/turn_check.h"

#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/move_hint.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/selection.h"
#include "engine/rules/shuffling.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr int MostShufflesInARow = 5;  // a board that they can't mend stays without a move

}  // namespace

// The result depends on atStart. Later in the level, true means that play goes on. At the start,
// true means that the board has no move but a lesson or some help makes up for it, while false
// covers a move found, a move generated and a failure.
bool TurnCheck::CheckTurn(bool atStart, bool highlightPause) {
    IMatchStrategy& rule = engine.Rule();
    if (rule.HasTurn()) {
        engine.moveHint.SetTurn(rule.FindTurnToHighlight({}));
        engine.moveHint.HighlightTurn(highlightPause);
        return !atStart;
    }
    // The lesson applies before the first move is made.
    const bool teachesShuffle = engine.hints.Teaches(Lesson::Shuffle) && engine.turn.turnsMaked == 0;
    if (atStart) {
        if (teachesShuffle || engine.boosters.HasAnyFreeBooster()) return true;
        if (rule.TryGenerateTurn(true, false)) {
            engine.moveHint.HighlightTurn(false);
            engine.colorChoice.RandomizeElementsColors();
            rule.OnElementsChanged();  // the pieces have moved, also where none waited for a colour
            return false;
        }
        if (engine.preBoosters.HaveSavingBonus()) return true;
        platform::LogError("NO WAY TO GENERATE TURN!!! REPAIR LEVEL!!!");
        return false;
    }
    if (teachesShuffle && engine.level.IsMain()) return true;
    // The order of the tests counts: the counter rises before Shuffle runs, whether or not that
    // succeeds. At 4 the fifth shuffle is still tried; at 5 none is, and HasHelp decides.
    const bool shuffled = MayShuffle() && shufflesInARow++ < MostShufflesInARow && Shuffle(true, nullptr);
    return shuffled || HasHelp();
}

// Ignores the count of shuffles in a row, unlike CheckTurn.
bool TurnCheck::CanGoOn() const {
    return (MayShuffle() && engine.Rule().CanShuffle()) || engine.Rule().HasTurn() || HasHelp();
}

bool TurnCheck::MayShuffle() const {
    const M3LevelKind kind = engine.level.levelKind;
    return kind == M3LevelKind::Main || kind == M3LevelKind::LevelOfTheDay || kind == M3LevelKind::GoldenRush;
}

bool TurnCheck::HasHelp() const { return engine.boosters.HasAnyFreeBooster() || engine.preBoosters.HaveSavingBonus(); }

// A tapped piece marks the shuffle as a tornado and isn't used otherwise.
bool TurnCheck::Shuffle(bool showMessage, M3Element* tapped) {
    const bool isTornado = tapped != nullptr;
    const bool shuffled = engine.Rule().TryGenerateTurn(false, isTornado);
    if (shuffled) {
        engine.hints.OnShuffle();
        // The callback keeps this, so the object must live until the flow has played it.
        if (showMessage)
            engine.mainFlow.InsertCallback(
                0, [this] { engine.ui.ShowNoMoves(engine.match3ContainerOffset.WorldPosition(), 0); });
        if (isTornado) engine.shuffling.StartBrush();
        engine.turnMachine.DoMatchLoopWithoutTurn();  // a shuffle costs no move, not even before the first one
        // Cleared after the loop, because the loop reads the selection.
        engine.selection.SetSelectedElements({}, nullptr);
    } else {
        engine.Rule().OnElementsChanged();
    }
    engine.cheats.OnShuffled(shuffled);
    return shuffled;
}

}  // namespace engine
