/*
 * Describes an open game as one JSON object. ShowBoard gathers the single facts from the engine
 * line, the host and the clock, then walks the goals, the pieces and the cells to fill four lists.
 * It only reads the game; the landing times aren't worked out here but come from the caller.
 */
#include "boardlab/board_state.h"

#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/scores.h"
#include "platform/clock.h"

namespace boardlab {

nlohmann::ordered_json ShowBoard(const plain_game::PlainGame& game, const Landings& landings) {
    using Json = nlohmann::ordered_json;
    const engine::M3EngineLine& line = game.Engine();
    const engine::TurnFacts& turn = line.turn;
    const engine::Board& board = line.board;
    // The host's word on a win goes first; this is asked only when the game isn't won.
    const bool isLost = turn.GameState() == engine::M3GameState::Lose;
    Json state{{"state", engine::NameOf(turn.GameState())},
               {"result", game.Host().IsWon() ? "won"
                          : isLost            ? "lost"
                                              : "playing"},
               {"reason", static_cast<int>(turn.loseReasone)},
               {"tier", line.level.tierIndex},
               {"moves", turn.turnLimit},
               {"made", turn.turnsMaked},
               {"score", line.scores.PlayerScore()},
               {"coins", game.Host().manager.cachedCoins},
               {"time", platform::Clock::Now()},
               {"timeScale", platform::Clock::Scale()},
               {"starScores", line.scores.StarScores()}};
    // The lists are made before anything is put in, so a board without mist still shows an empty
    // list and a reader needn't check for the key.
    for (const char* list : {"goals", "pieces", "covers", "mist"}) state[list] = Json::array();
    for (const auto& [kind, task] : line.goals.GetTasks())
        state["goals"].push_back(
            {{"kind", static_cast<int>(kind)}, {"progress", task.curProgress}, {"target", task.targetProgress}});
    for (const engine::M3Element* piece : board.Elements()) {
        // The list of elements may hold null entries, which have nothing to show.
        if (!piece) continue;
        // The direction is a field of spring elements only; for other pieces the cast gives null
        // and "ih" becomes false.
        const auto* spring = dynamic_cast<const engine::M3SpringElement*>(piece);
        Json shown{{"r", piece->row},
                   {"c", piece->col},
                   {"k", static_cast<int>(piece->kind)},
                   {"clr", static_cast<int>(piece->color)},
                   {"l", piece->lives},
                   {"ih", spring && spring->isHor}};
        // The key "b" appears only on a blocked piece, and its lives are the blocker's, apart from
        // the piece's own "l".
        if (piece->blocker)
            shown["b"] = {{"bk", static_cast<int>(piece->blocker->elemBlockerKind)}, {"l", piece->blocker->lives}};
        // Looks the piece up by its address, so the map must be about the pieces now on the board.
        // A piece without an entry gets no "lands", as happens to all of them with the default
        // empty map.
        if (const auto landing = landings.find(piece); landing != landings.end()) shown["lands"] = landing->second;
        state["pieces"].push_back(std::move(shown));
    }
    for (const engine::M3Cell* cell : board.Cells()) {
        if (!cell) continue;
        // The two kinds of cover are checked apart, so one square can stand in both "covers" and
        // "mist".
        if (cell->blocker)
            state["covers"].push_back({{"r", cell->row},
                                       {"c", cell->col},
                                       {"bk", static_cast<int>(cell->blocker->cellBlockerKind)},
                                       {"l", cell->blocker->lives}});
        if (cell->dynamicBlocker) state["mist"].push_back({{"r", cell->row}, {"c", cell->col}});
    }
    return state;
}

}  // namespace boardlab
