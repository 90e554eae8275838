/*
 * Runs the slot-machine level from the first press to the payout. RouletteLoop throws the pieces
 * off the board and starts a spawn loop that feeds random pieces in at the top, round after round.
 * Meanwhile SearchResult, a routine, looks for lines, builds the final board and collects the
 * colours in which the rule finds a move. Then it sets RouletteStop, which the spawn loop reads at
 * its next round as the sign to feed in the result and end. The test mode repeats the same search
 * for growing numbers of lines and tallies what was found.
 */
#include "engine/rules/roulette/roulette.h"

#include <fmt/core.h>

#include <utility>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/coins.h"
#include "engine/rules/rule_rooms.h"
#include "platform/log.h"

namespace engine {
namespace {

// Coin has a fixed place among them, so four of the nine marble colours are drawn for a spin.
constexpr std::size_t ColorsOfASpin = 5;
constexpr std::size_t CellsOfAColor = 3;
constexpr double RowStartDelay = 0.02;
constexpr double ColumnStartDelay = 0.1;
constexpr double VanishDuration = 0.03;
constexpr int TestIterations = 10;  // for each number of lines
// Also limits a real spin, because RouletteBtnClick derives the upper bound of its random draw
// from it.
constexpr int MostTestedLines = 4;

}  // namespace

void Roulette::PrepareRouletteColors() {
    std::vector<M3Color> pool{M3Color::Marble2, M3Color::Marble3, M3Color::Marble4, M3Color::Marble5, M3Color::Marble6,
                              M3Color::Marble7, M3Color::Marble8, M3Color::Marble9, M3Color::Marble10};
    rooms.random.Shuffle(pool);
    rouletteColors = {M3Color::Coin};
    // The pool holds each marble colour once, so taking its first four after the shuffle gives
    // four different ones; with Coin in front that makes five.
    rouletteColors.insert(rouletteColors.end(), pool.begin(), pool.begin() + ColorsOfASpin - 1);
}

void Roulette::RandomizeRouletteColor(M3Element& element) {
    element.kind = M3ElementKind::Marble;
    element.color = rooms.random.Pick(rouletteColors);
}

// One button whose meaning depends on the game state. In a state without a case, such as
// RouletteGenerate while the search is still running, a press does nothing.
void Roulette::RouletteBtnClick() {
    LevelCounters& counters = rooms.manager.counters;
    switch (rooms.turn.GameState()) {
        case M3GameState::PlayerTurn:
            // Drawn before the state changes, because SearchResult later takes this counter as the
            // number of lines to look for.
            counters.rouletteLinesCount = rooms.random.Whole(2, MostTestedLines + 1);
            rooms.conductor.SetGameState(M3GameState::RouletteStart);
            counters.isRoulettePlayed = true;
            return;
        case M3GameState::RouletteStart:
            return rooms.conductor.SetGameState(M3GameState::RouletteGenerate);
        case M3GameState::RouletteStop:
            // The prize has to be in place before the rewards are cached, and both must be done
            // before the level is left.
            rooms.coins.SetCoinsCollected(GetRouletteCoinsPrize());
            rooms.manager.CacheCollectedLevelRewards(false);
            return rooms.manager.ExitLevel();
        default:
            return;
    }
}

void Roulette::LetRoulettePlay() {
    rooms.match3Container.SetActive(true);
    rooms.manager.SetUIInputEnabled(false);
}

void Roulette::RouletteLoop() {
    const Board& board = rooms.board;
    for (int row = board.EndRow(); row >= board.StartRow(); --row)
        for (int column = board.StartCol(); column <= board.EndCol(); ++column) SpinOut({row, column});
    RouletteSpawnLoop(true);
}

// Feeds every reel with as many pieces as it is high, again and again until the result has been fed.
void Roulette::RouletteSpawnLoop(bool isStart) {
    const Board& board = rooms.board;
    // Read anew at each round, so a result that is ready in the middle of a round waits for the
    // next one.
    const bool isResult = rooms.turn.GameState() == M3GameState::RouletteStop;
    const double step = rooms.Timings().DropTime;
    const int rows = board.EndRow() - board.StartRow() + 1;
    const int columns = board.EndCol() - board.StartCol() + 1;
    for (int column = 0; column < columns; ++column) {
        for (int i = 0; i < rows; ++i) {
            // In the first round the new pieces also wait for the old ones to get away: with 5
            // rows that is 0.02 * 5 = 0.1 plus the jump before the fall.
            const double start = isStart ? RowStartDelay * rows + rooms.Timings().JumpBeforeFallDuration : 0;
            // The piece that enters first has to land lowest, while the result is stored from the
            // top row down. With 5 rows and 6 columns, i = 0 in column 2 gives 4 * 6 + 2 = 26, a
            // cell of the bottom row. This needs one entry for each cell of the rectangle, or at()
            // throws.
            const auto lowestFirst = static_cast<std::size_t>((rows - 1 - i) * columns + column);
            Enter(board.StartCol() + column, start + step * i + ColumnStartDelay * column,
                  isResult ? rouletteGeneratedElements.at(lowestFirst) : nullptr);
        }
    }
    // The result is the last round; returning here leaves no follow-up scheduled and so ends the
    // loop.
    if (isResult) return;
    platform::Sequence next = rooms.mainFlow.NewSequenceBeside();
    next.InRealTime();
    // A round lasts one step for each row it feeds. With 5 rows and a step of 0.1 the next one
    // starts after 0.5, or after 0.6 when this was the first.
    next.Insert((rows + (isStart ? 1 : 0)) * step, [this] { RouletteSpawnLoop(false); });
    next.Play();
}

void Roulette::SpinOut(Position at) {
    M3Element* piece = rooms.board.GetElementAt(at);
    if (!piece) return;
    // The cell is emptied before the animation plays, so lookups on the board no longer find a
    // piece that is still seen falling.
    rooms.board.SetElementAt(at, nullptr);
    platform::Sequence fall = rooms.mainFlow.NewSequenceBeside();
    // The bottom row goes first and each row above it 0.02 later; columns follow one another by
    // 0.1. One row above the bottom in column 2 thus waits 0.02 + 0.2 = 0.22.
    fall.AppendPause(RowStartDelay * (rooms.board.EndRow() - at.Row) + ColumnStartDelay * at.Column);
    fall.Append(rooms.drops.AnimateElementJumpBeforeDrop(*piece, 0, {}, false));
    LeaveBelow(fall, *piece, rooms.board.EndRow() + 1 - at.Row);
    fall.Play();
}

void Roulette::Enter(int column, double delay, M3Element* result) {
    platform::Sequence wait = rooms.mainFlow.NewSequenceBeside();
    // The piece is made or placed only when the delay is over, so a random one gets its colour at
    // the moment it enters.
    wait.Insert(delay, [this, column, result] { EnterNow(column, result); });
    wait.Play();
}

void Roulette::EnterNow(int column, M3Element* result) {
    const Position top{rooms.board.StartRow(), column};
    const double step = rooms.Timings().DropTime;
    M3Element& piece = result ? *result : rooms.board.Make<M3Element>();
    if (!result) RandomizeRouletteColor(piece);
    // A result piece carries its final row from PutResult, which must be read before the lines
    // below overwrite it with the top row. A random piece is bound for the row just under the
    // board.
    const int landingRow = result ? result->row : rooms.board.EndRow() + 1;
    piece.row = top.Row;
    piece.col = top.Column;

    platform::Sequence fall = rooms.mainFlow.NewSequenceBeside();
    rooms.visualizer.CreateAndShowElementView(piece);
    if (platform::Tween entry = rooms.visualizer.CreateElementSpawnAnimation(piece, top + Position::Up, step)) {
        if (const M3Cell* cell = rooms.board.GetCellAt(top)) Drops::SetElementDropFlow(piece, *cell, step, step);
        fall.Append(entry);
    } else {
        platform::LogWarning("No view for spawn tween");
    }
    // FallBy aims at the row stored in the piece, so it is set back to the landing row before that
    // tween is built. A result piece for the top row has 0 rows to go and gets no second tween.
    piece.row = landingRow;
    const int rows = landingRow - top.Row;
    if (!result)
        LeaveBelow(fall, piece, rows);
    else if (rows > 0)
        fall.Append(FallBy(piece, rows));
    fall.Play();
}

// The duration grows with the distance, so with linear easing each fall has the same speed: 3 rows
// take three times DropTime. The target comes from the piece itself, whose row the caller must
// have set.
platform::Tween Roulette::FallBy(M3Element& piece, int rows) {
    const Position landing = piece.GetPosition();
    return rooms.visualizer.CreateElementMoveTween(piece, rooms.Timings().DropTime * rows,
                                                   rooms.board.GenerateM3Position(landing), landing.Row,
                                                   platform::Ease::Linear, true);
}

void Roulette::LeaveBelow(platform::Sequence& fall, M3Element& piece, int rows) {
    // One row past the last, so the piece leaves the board entirely before it vanishes. The rows
    // argument affects only how long that takes.
    piece.row = rooms.board.EndRow() + 1;
    fall.Append(FallBy(piece, rows));
    if (const auto vanish = rooms.drops.CreateElementTeleportOutTween(piece, VanishDuration, 0, false))
        fall.Append(vanish);
    fall.AppendPause(VanishDuration);
    // Comes last because the tweens before it still need the view; the piece must therefore stay
    // alive until the sequence has run to its end.
    fall.Append([this, gone = &piece] { rooms.visualizer.TryRemoveM3ElementViewForElem(*gone); });
}

void Roulette::GenerateRouletteResult() {
    // An earlier search is stopped first, since two at once would both write to the colours, the
    // generated pieces and the found turns.
    search.Stop();
    search = rooms.routines.Start(SearchResult());
}

platform::Routine Roulette::SearchResult() {
    // Waiting a step before any work lets GenerateRouletteResult finish storing this routine in
    // search, which is cleared again near the end.
    co_await platform::NextStep();
    const bool isTest = rooms.turn.GameState() == M3GameState::RouletteTest;
    RouletteLines lines(rooms, rooms.board.EnumerateCoordinates());
    bool isFound = false;
    // If no layout is found, Lines() stays empty and PutResult still fills the whole board, with
    // fillers alone.
    co_await lines.Find(rooms.manager.counters.rouletteLinesCount, isFound);
    if (!isTest) platform::LogInfo("Get lines result = {}", isFound ? "True" : "False");

    // A copy, because PutResult removes colours from the member while the search for turns needs
    // the set it started with.
    const std::vector<M3Color> colors = rouletteColors;
    PutResult(lines.Lines());
    FindColoredTurns(colors);
    if (isTest)
        CountTestRun();
    else
        LogResult();
    search = {};  // the next one may start before this has returned
    // Set last, since RouletteStop lets the spawn loop read the generated pieces and the button
    // pay out the found turns.
    rooms.conductor.SetGameState(isTest ? M3GameState::RouletteTest : M3GameState::RouletteStop);
}

// Each line gets a colour of its own; what is left over is filled with the other colours.
void Roulette::PutResult(const std::vector<RouletteLines::Line>& lines) {
    platform::Random& random = rooms.random;
    if (rouletteColors.empty()) PrepareRouletteColors();  // earlier results may have used them up
    const std::vector<M3Color> allColors = rouletteColors;
    const std::vector<Position> cells = rooms.board.EnumerateCoordinates();
    rouletteGeneratedElements.clear();
    std::vector<M3Element*> fillers;
    // Each cell first gets a new marble that counts as a filler; the lines below then claim
    // theirs, and the rest get their colour at the end.
    for (const Position at : cells) {
        M3Element& piece = rooms.board.MakePiece(M3ElementKind::Marble);
        rooms.board.SetElementPosition(piece, at);
        rouletteGeneratedElements.push_back(&piece);
        fillers.push_back(&piece);
    }
    for (const RouletteLines::Line& line : lines) {
        // Five colours are enough for four lines, so the full set comes back only when there are
        // more lines than colours.
        if (rouletteColors.empty()) rouletteColors = allColors;
        const auto drawn = rouletteColors.begin() + random.Below(static_cast<int>(rouletteColors.size()));
        for (const Position at : line) {
            M3Element* piece = rooms.board.GetElementAt(at);
            piece->color = *drawn;
            std::erase(fillers, piece);
        }
        // A used colour is removed so that the next line cannot get it; drawn is invalid from here
        // on.
        rouletteColors.erase(drawn);
    }
    // Pieces are coloured in runs, so without this shuffle equal colours would lie side by side in
    // board order.
    random.Shuffle(fillers);
    for (std::size_t i = 0; i < fillers.size(); ++i) {
        // Fillers 0 to 2 get the first colour left, 3 to 5 the next. On 15 cells with two lines, 9
        // fillers use up exactly the three colours that remain.
        if (i % CellsOfAColor == 0 && i > 0) rouletteColors.erase(rouletteColors.begin());
        if (rouletteColors.empty()) rouletteColors = allColors;  // a larger board than the roulette's own
        fillers[i]->color = rouletteColors.front();
    }
}

void Roulette::FindColoredTurns(const std::vector<M3Color>& colors) {
    findedColoredTurns.clear();
    // The rule is told about the new pieces before it is asked for moves on them.
    rooms.Rule().OnElementsChanged();
    // Each colour is asked about once and adds at most one turn, so the payout goes by colours and
    // not by lines. A match that the fillers form by chance counts as well.
    for (const M3Color color : colors)
        if (const auto turn = rooms.Rule().FindTurnToHighlight({.limitColors = std::vector{color}}))
            findedColoredTurns.push_back(turn->HighlightElements);
}

void Roulette::LogResult() const {
    std::string names;
    for (const auto& turn : findedColoredTurns) {
        if (!names.empty()) names += ", ";
        names += NameOf(turn.front()->color);
    }
    platform::LogInfo("Result for {0}+ lines is {1}, colors:\n{2}", rooms.manager.counters.rouletteLinesCount,
                      findedColoredTurns.size(), names);
}

int Roulette::GetRouletteCoinsPrize() const {
    int prize = 0;
    // The search was limited to one colour, so the first piece stands for the whole turn; a turn
    // must hold at least one piece. Without turns the prize is 0.
    for (const auto& turn : findedColoredTurns) prize += rooms.manager.GetRouletteScore(turn.front()->color);
    return prize;
}

void Roulette::StartTest() {
    rouletteTestResults.clear();
    for (int lines = 0; lines <= MostTestedLines; ++lines) rouletteTestResults[lines] = {};
    curRouletteIteration = 0;
    // Together with an iteration count of 0, this makes the first call of RunRouletteTest step to
    // 0 lines and load a full set of runs.
    rooms.manager.counters.rouletteLinesCount = -1;
    rooms.conductor.SetGameState(M3GameState::RouletteTest);
}

// One call starts one run. With 10 runs for each of 0 to 4 lines, that is 50 searches; the call
// after them raises the counter to 5 and writes the log instead.
platform::Routine Roulette::RunRouletteTest() {
    if (curRouletteIteration == 0) {
        if (++rooms.manager.counters.rouletteLinesCount > MostTestedLines) {
            LogTestResults();
            co_return;
        }
        curRouletteIteration = TestIterations;
    }
    // Drawn anew for each run, since the previous result has taken colours out of the set.
    PrepareRouletteColors();
    --curRouletteIteration;
    GenerateRouletteResult();
}

void Roulette::CountTestRun() {
    ++rouletteTestResults[rooms.manager.counters.rouletteLinesCount][static_cast<int>(findedColoredTurns.size())];
}

void Roulette::LogTestResults() const {
    int counted = 0;
    for (const auto& [asked, results] : rouletteTestResults) {
        if (results.empty()) continue;
        std::string text;
        for (const auto& [found, runs] : results) {
            // Each pair reads found:runs, so three runs that ended with two colours appear as 2:3.
            text += fmt::format("{0}:{1} ", found, runs);
            counted += runs;
        }
        if (counted < TestIterations) text += fmt::format("0:{0}", TestIterations - counted);
        platform::LogInfo("{0}+ test {1} iterations\n{2}", asked, TestIterations, text);
    }
}

void Roulette::Reset(bool) {
    // Stopped before the lists are cleared, or the search could go on and fill them again. The
    // test tallies are left alone, as StartTest sets them up anew.
    search.Stop();
    rouletteColors.clear();
    rouletteGeneratedElements.clear();
    findedColoredTurns.clear();
}

}  // namespace engine
