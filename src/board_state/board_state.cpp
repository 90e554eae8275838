/*
 * Turns a running level into JSON: the state of the turn, the goals, the pieces, and the covers
 * and mist on the cells. The inner Show writes one piece, the outer one gathers the rest from the
 * rooms. Whether the level is won and how many coins there are comes from the caller. Kinds,
 * colours and the reason for losing are written as the numbers of their enums, so renumbering an
 * enum changes what readers get.
 */
#include "board_state/board_state.h"

#include "engine/board/board.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/scores.h"
#include "platform/clock.h"

namespace board_state {
namespace {

using Json = nlohmann::ordered_json;

Json Show(const engine::M3Element& piece) {
    const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&piece);
    Json shown{{"r", piece.row},
               {"c", piece.col},
               {"k", static_cast<int>(piece.kind)},
               {"clr", static_cast<int>(piece.color)},
               {"l", piece.lives},
               {"ih", spring && spring->isHor}};
    // The key is there only for a piece with a blocker, so a reader has to look for it first.
    if (piece.blocker)
        shown["b"] = {{"bk", static_cast<int>(piece.blocker->elemBlockerKind)}, {"l", piece.blocker->lives}};
    return shown;
}

}  // namespace

Json Show(const engine::RuleRooms& rooms, bool isWon, int coins) {
    const engine::TurnFacts& turn = rooms.turn;
    const bool isLost = turn.GameState() == engine::M3GameState::Lose;
    Json state{{"state", engine::NameOf(turn.GameState())},
               {"result", isWon    ? "won"
                          : isLost ? "lost"
                                   : "playing"},
               {"reason", static_cast<int>(turn.loseReasone)},
               {"tier", rooms.level.tierIndex},
               {"moves", turn.turnLimit},
               {"made", turn.turnsMaked},
               {"score", rooms.scores.PlayerScore()},
               {"coins", coins},
               {"time", platform::Clock::Now()},
               {"timeScale", platform::Clock::Scale()},
               {"starScores", rooms.scores.StarScores()}};
    // Made beforehand, so a list with nothing in it is written as [] and not left out.
    for (const char* list : {"goals", "pieces", "covers", "mist"}) state[list] = Json::array();
    for (const auto& [kind, task] : rooms.goals.GetTasks())
        state["goals"].push_back(
            {{"kind", static_cast<int>(kind)}, {"progress", task.curProgress}, {"target", task.targetProgress}});
    for (const engine::M3Element* piece : rooms.board.Elements())
        if (piece) state["pieces"].push_back(Show(*piece));
    // Places without a cell are null. One cell can be in both covers and mist.
    for (const engine::M3Cell* cell : rooms.board.Cells()) {
        if (!cell) continue;
        if (cell->blocker)
            state["covers"].push_back({{"r", cell->row},
                                       {"c", cell->col},
                                       {"bk", static_cast<int>(cell->blocker->cellBlockerKind)},
                                       {"l", cell->blocker->lives}});
        if (cell->dynamicBlocker) state["mist"].push_back({{"r", cell->row}, {"c", cell->col}});
    }
    return state;
}

}  // namespace board_state
