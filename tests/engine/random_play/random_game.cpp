/*
 * Plays a whole random level without a screen and notes whatever breaks a rule of the game. Play
 * draws the options and the level from one random source, opens a session and listens to the log;
 * PlayMoves then repeats a cycle of noting the goals, making a move, running frames until the
 * board rests and checking goals, places and holes. Problems are gathered rather than thrown,
 * except for a turn without end, which Play catches. Since every choice comes from the same
 * source, the order of the draws is part of what a seed means.
 */
#include "random_game.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <array>
#include <set>

#include "engine/board/board.h"
#include "engine/board/flow_graph.h"
#include "engine/board/match_strategy.h"
#include "engine/model/contains.h"
#include "engine/ports/highlight_data.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/scores.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/turn_machine.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "random_level.h"

namespace random_play {
namespace {

using namespace engine;

constexpr double LongestTurn = 180;  // game time
// The state must hold this long, in game time, before a board counts as settled.
constexpr double Rest = 3;
constexpr int MostMoves = 40;
constexpr int LevelThatTeachesTheShuffle = 17;  // its board may offer no move at first

constexpr std::array Boosters{M3BoosterKind::Shovel, M3BoosterKind::UFO, M3BoosterKind::Tornado, M3BoosterKind::Cross};

// These count piece by piece, and nothing but its end takes such a piece from the board.
constexpr std::array CountedGoals{
    M3TaskKind::Box,   M3TaskKind::Granite, M3TaskKind::Fireworks, M3TaskKind::MatchRound, M3TaskKind::Pinata,
    M3TaskKind::Shell, M3TaskKind::Rocket,  M3TaskKind::Jar,       M3TaskKind::Cake,       M3TaskKind::JewelryBox};

constexpr const char* NeverSettled = "Max Drop Cycle Error";  // a portal and slides may carry pieces round for ever

// Log lines that a random level may well cause.
bool IsExpected(const std::string& line) {
    for (const char* start : {"NO WAY TO GENERATE TURN", "All goals of the tier are finished", NeverSettled})
        if (line.starts_with(start)) return true;
    return false;
}

boardlab::LabOptions MakeOptions(platform::Random& random, std::uint64_t seed) {
    boardlab::LabOptions options;
    const int rule = random.Below(10);
    // Of the ten values, 0 to 5 give Tap2, 6 and 7 give Swap, and 8 and 9 give Line.
    options.rule = rule < 6 ? MatchStrategyType::Tap2 : rule < 8 ? MatchStrategyType::Swap : MatchStrategyType::Line;
    constexpr std::array kinds{M3LevelKind::Puzzle, M3LevelKind::LevelOfTheDay, M3LevelKind::GoldenRush};
    if (random.Below(8) == 0) options.levelKind = kinds[static_cast<std::size_t>(random.Below(3))];
    options.levelIndex = random.Below(40);
    // A drawn 17 becomes 18, so the teaching level is never played and 18 comes up twice as often
    // as the others.
    if (options.levelIndex == LevelThatTeachesTheShuffle) ++options.levelIndex;
    options.seed = seed;
    options.slide = random.Coin();
    for (const M3BoosterKind booster : Boosters) options.boosters[booster] = 2;
    // About one game in five brings boosters along, and there each kind is given 0 or 1 times.
    if (random.Below(5) == 0)
        for (const PreBoosterType type : {PreBoosterType::KitePlusBomb, PreBoosterType::Lightning,
                                          PreBoosterType::DoubleKite, PreBoosterType::Bomb, PreBoosterType::Spring})
            options.preBoosters[type] = random.Below(2);
    return options;
}

}  // namespace

RandomGame::RandomGame(std::uint64_t gameSeed, bool playsRestlessly, Pace playedAt)
    : seed(gameSeed), isRestless(playsRestlessly), pace(playedAt), random(gameSeed) {}

// Keeps the first of equal texts, so a fault that is found again after each move fills one entry.
// Texts with differing numbers or places count as different problems.
void RandomGame::Report(std::string problem) {
    if (std::ranges::find(problems, problem) == problems.end()) problems.push_back(std::move(problem));
}

void RandomGame::Play() {
    platform::FrameLoop::Reset();
    // The options are drawn before the level from the same source; swapping the two lines would
    // give every seed another game.
    const boardlab::LabOptions options = MakeOptions(random, seed);
    const M3LevelModel level = MakeLevel(random);
    session = std::make_unique<boardlab::LabSession>(options);
    // Subscribed after the session is made, because the handler asks it about the life cycle, and
    // before Open, so that lines logged while the level opens are judged too.
    onLogLine = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        // Stays set once the line has been seen; PlayMoves stops at the end of that move, and
        // CheckBoard no longer looks for holes.
        neverSettles |= line.text == NeverSettled;
        // Pieces are placed first, and may be shuffled, before their tier has its views.
        const bool isBeforeTheViews =
            line.text.starts_with("No view") && (!hasMoved || !session->Engine().lifeCycle.CanRestartLevel());
        if (line.level != platform::LogLevel::Info && !IsExpected(line.text) && !isBeforeTheViews) Report(line.text);
    });
    try {
        // A level that the session refuses is an outcome of its own and not a problem.
        session->Open(level);
        if (!session->IsOpen())
            end = "refused";
        else
            PlayMoves();
    } catch (const std::exception& error) {
        const auto& states = session->Host().record.states;
        // The report ends with the latest twelve states at most. The minimum keeps the iterator
        // inside the list: with five states, all five are told.
        constexpr std::size_t Told = 12;
        Report(fmt::format(
            "{}, under the rule {}: {}", error.what(), NameOf(session->Engine().RuleType()),
            fmt::join(states.end() - static_cast<std::ptrdiff_t>(std::min(Told, states.size())), states.end(), " ")));
        boards.push_back(Describe());
        end = "stuck";
    }
    session.reset();
    onLogLine.End();
}

void RandomGame::PlayMoves() {
    for (int move = 0; move < MostMoves; ++move) {
        // The order of the conditions matters, as GoOnAfterLoss draws a number and may buy moves.
        // It is asked only after a loss, and if it returns true, this same round goes on with a
        // move.
        if (session->HasEnded() && (session->Host().IsWon() || !GoOnAfterLoss())) {
            end = session->Host().IsWon() ? "won" : "lost";
            boards.push_back(Describe());
            return;
        }
        // A calm player stops at the first condition and draws nothing, so the two ways of playing
        // take different numbers from the same seed.
        if (isRestless && random.Below(30) == 0) {
            Disturb();
            if (!session->IsOpen()) {
                end = "left";
                return;
            }
        }
        // These are read after Disturb, since a restart in there would make earlier values useless
        // for comparison.
        const int made = session->Engine().turn.turnsMaked;
        const int tier = session->Engine().level.tierIndex;
        const std::map<M3TaskKind, Wanted> before = WhatIsWanted();
        Move();
        PlayUntilSettled();
        // In another tier the goals and pieces are different ones, so the snapshot can't be
        // compared, and CheckGoals would fail on a goal that it lacks.
        if (!session->HasEnded() && session->Engine().level.tierIndex == tier) CheckGoals(before);
        // A restless player may tap again while the move plays, so only a calm one is held to a
        // single turn per move.
        if (!isRestless && session->Engine().turn.turnsMaked > made + 1) Report("one move was counted as several");
        // A game that has ended is described at the top of the loop; adding it here as well would
        // list the same board twice.
        if (!session->HasEnded()) boards.push_back(Describe());
        CheckBoard();
        if (neverSettles) {
            end = "never settled";
            return;
        }
    }
    end = "given up";
}

void RandomGame::Move() {
    // Set before the move is made, as both the log handler and the search for holes judge by it.
    hasMoved = true;
    // Of 100 values, 0 to 5 use a booster, 6 to 34 tap at random and the other 65 follow a hint.
    const int choice = random.Below(100);
    if (choice < 6)
        UseBooster();
    else if (choice < 35)
        TapAnywhere();
    else
        FollowTheHint();
    if (!isRestless || random.Below(4) != 0) return;
    RunFor(random.Real(0, 1.5));  // the next move is asked for while this one plays
    TapAnywhere();
}

void RandomGame::TapAnywhere() {
    const Board& board = session->Engine().board;
    // Without rows there is no range from which a place could be drawn.
    if (board.MaxRows() == 0) return;
    // The upper bounds are one past the last row and column, so that those can be drawn as well.
    // The place may still be a hole.
    const Position at{random.Whole(board.StartRow(), board.EndRow() + 1),
                      random.Whole(board.StartCol(), board.EndCol() + 1)};
    constexpr std::array sides{Position::Up, Position::Right, Position::Down, Position::Left};
    // Under Tap2 this is a tap without a further draw. Under the other rules one in five is a tap,
    // and the rest drag to a neighbour, which may lie outside the board.
    if (session->Engine().RuleType() == MatchStrategyType::Tap2 || random.Below(5) == 0)
        session->Tap(at);
    else
        session->Drag({at, at + sides[static_cast<std::size_t>(random.Below(4))]});
}

void RandomGame::FollowTheHint() {
    if (session->Engine().RuleType() == MatchStrategyType::Swap) return TrySwaps();
    const auto hint = session->Engine().Rule().FindTurnToHighlight({});
    // Without a hint the move must not be lost, so a random one takes its place.
    if (!hint || hint->HighlightElements.empty()) return TapAnywhere();
    std::vector<Position> way;
    for (const M3Element* element : hint->HighlightElements) way.push_back(element->GetPosition());
    // The line rule gets the hinted places as one drag, in the order of the hint. A hint of a
    // single piece falls through to the taps below, where this rule taps it twice.
    if (session->Engine().RuleType() == MatchStrategyType::Line && way.size() > 1) return session->Drag(way);
    // Not always the first piece of the hint, as held ones take no tap.
    const Position at = way[static_cast<std::size_t>(random.Below(static_cast<int>(way.size())))];
    session->Tap(at);
    if (session->Engine().RuleType() == MatchStrategyType::Line) session->Tap(at);
}

// The swap rule gives no hints, so everything is tried until something matches. A board on which nothing does is lost.
void RandomGame::TrySwaps() {
    constexpr double SwapTime = 0.6;
    const M3EngineLine& engine = session->Engine();
    std::vector<std::vector<Position>> ways;
    // Each place is tried alone, with its right neighbour and with the one below. Swaps to the
    // left and upwards are covered from the other piece, so nine places give 27 ways.
    for (const Position at : engine.board.EnumerateCoordinates())
        ways.insert(ways.end(), {{at}, {at, at + Position::Right}, {at, at + Position::Down}});
    // Without the shuffle, the first match in board order would be played each time.
    random.Shuffle(ways);
    const int made = engine.turn.turnsMaked;
    for (const std::vector<Position>& way : ways) {
        session->Drag(way);
        // Time has to pass before turnsMaked is read, since a swap is still moving when Drag
        // returns.
        RunFor(SwapTime);
        // The counter going up tells that this way matched; the ways left are dropped, as they
        // were meant for the board before it.
        if (engine.turn.turnsMaked != made || session->HasEnded()) return;
    }
    // Bonuses go off only while nothing is selected, and some may still be on their way to the board.
    const bool hasBonus = std::ranges::any_of(engine.board.EnumerateElements(), [](const M3Element* element) {
        return SwapEnumExtensions::IsBonus(element->kind);
    });
    if (!hasBonus && !engine.preBoosters.HaveSavingBonus()) Report("no swap does anything");
}

// A player who is out of moves buys some now and then.
bool RandomGame::GoOnAfterLoss() {
    M3EngineLine& engine = session->Engine();
    // Only a loss by the limit can be bought off, in about one case in four. For other losses no
    // number is drawn.
    if (engine.turn.loseReasone != M3LoseReasone::OutOfLimit || random.Below(4) != 0) return false;
    engine.turnMachine.ChangeTurnLimitBy(5);
    engine.lifeCycle.LetPlayerPlay(true, false);
    // The board must be at rest again, because the caller goes straight on to the next move.
    PlayUntilSettled();
    return true;
}

void RandomGame::UseBooster() {
    const Board& board = session->Engine().board;
    const Position at{random.Whole(board.StartRow(), board.EndRow() + 1),
                      random.Whole(board.StartCol(), board.EndCol() + 1)};
    // The 4 is the size of Boosters and has to change together with it, or an added booster would
    // never be drawn.
    session->UseBooster(Boosters[static_cast<std::size_t>(random.Below(4))], at);
}

// Restarts or leaves, perhaps in the middle of a turn.
void RandomGame::Disturb() {
    // In half of the cases a tap and up to four seconds come first, so that the restart or the
    // leaving may hit a turn that is still playing.
    if (random.Coin()) {
        TapAnywhere();
        RunFor(random.Real(0, 4));
    }
    // The tap may have finished the game, and a finished one is neither restarted nor left here.
    if (session->HasEnded()) return;
    if (random.Coin()) {
        // Cleared before Restart, because the handler excuses missing views only until the first
        // move, and the new pieces are placed during this call.
        hasMoved = false;
        session->Restart();
    } else {
        session->Leave();
        RunFor(Rest);
        // Slow motion or haste begun by the level must be over once it has been gone for three
        // seconds of game time.
        if (platform::Clock::Scale() != 1) Report("a level that was left still rules the time");
    }
}

// The end is measured in game time but advanced in whole frames, so it may be passed by up to a
// frame. At the default pace, 0.6 seconds take about 36 frames.
void RandomGame::RunFor(double seconds) {
    for (double until = platform::Clock::Now() + seconds; platform::Clock::Now() < until;)
        platform::FrameLoop::RunFrame(pace.frame);
}

// The board is at rest when the state has been PlayerTurn for a while: swapped pieces move in that state, too.
void RandomGame::PlayUntilSettled() {
    const TurnFacts& turn = session->Engine().turn;
    const double start = platform::Clock::Now();
    if (pace.timeScale != 1) platform::Clock::SetScale(pace.timeScale);
    // Each frame outside PlayerTurn moves restsSince forward, so the loop ends only after an
    // unbroken rest. A game that has ended counts as resting, whatever its state.
    for (double restsSince = start; platform::Clock::Now() < restsSince + Rest;) {
        if (turn.GameState() != M3GameState::PlayerTurn && !session->HasEnded()) restsSince = platform::Clock::Now();
        // Keeps a turn that never comes to rest from hanging the run; Play turns the exception
        // into a report and the end "stuck".
        if (platform::Clock::Now() > start + LongestTurn) throw std::runtime_error("the turn has no end");
        platform::FrameLoop::RunFrame(pace.frame);
    }
    // Back to 1 before the checks, as CheckBoard reports any other scale.
    if (pace.timeScale != 1) platform::Clock::SetScale(1);
}

void RandomGame::CheckBoard() {
    const M3EngineLine& engine = session->Engine();
    // Places are checked even when the game has ended, while the checks further down only make
    // sense for a board that waits for the player.
    CheckPlaces();
    if (session->HasEnded() || engine.turn.GameState() != M3GameState::PlayerTurn) return;
    // Holes are looked for only once a turn has been counted, since a level may start with pieces
    // over empty cells.
    if (hasMoved && engine.turn.turnsMaked > 0 && !neverSettles) CheckHoles();
    if (platform::Clock::Scale() != 1) Report(fmt::format("the time scale is {}", platform::Clock::Scale()));
    if (engine.turn.levelLimit == M3LimitKind::Turn && engine.turn.turnLimit < 0) Report("less than no moves are left");
    for (const auto& [kind, task] : engine.goals.GetTasks())
        if (kind != M3TaskKind::Honey && task.curProgress > task.targetProgress)  // a board may begin with more honey
            Report("more than everything is done of " + NameOf(kind));
}

// Takes a snapshot that can outlive the pieces: it keeps their numbers and no pointers, since a
// move may destroy them.
std::map<M3TaskKind, RandomGame::Wanted> RandomGame::WhatIsWanted() const {
    const M3EngineLine& engine = session->Engine();
    std::map<M3TaskKind, Wanted> wanted;
    for (const auto& [kind, task] : engine.goals.GetTasks()) {
        if (!Contains(CountedGoals, kind)) continue;
        // This makes the entry even if no piece on the board counts for the goal, so CheckGoals
        // finds each goal of the tier in both snapshots.
        wanted[kind].missing = task.targetProgress - task.curProgress;
        for (const M3Element* piece : engine.board.EnumerateElements())
            if (engine.goals.IsElementForTask(*piece, false, kind, &task)) wanted[kind].pieces.insert(piece->number);
    }
    return wanted;
}

// Whatever has left the board was counted, and once.
void RandomGame::CheckGoals(const std::map<M3TaskKind, Wanted>& before) {
    for (const auto& [kind, now] : WhatIsWanted()) {
        // Throws for a goal that the earlier snapshot lacks, so both must come from the same tier.
        const auto& [missing, pieces] = before.at(kind);
        const auto gone = static_cast<int>(
            std::ranges::count_if(pieces, [&left = now.pieces](int number) { return !left.contains(number); }));
        // Progress stops at the target, hence the minimum: with 2 missing and 3 pieces gone,
        // exactly 2 must have been counted. New pieces that arrived in the meantime are not in the
        // earlier set and play no part.
        if (missing - now.missing != std::min(gone, missing))
            Report(fmt::format("{} of {} are gone, and {} were counted", gone, NameOf(kind), missing - now.missing));
    }
}

void RandomGame::CheckPlaces() {
    const Board& board = session->Engine().board;
    std::set<const M3Element*> seen;
    // Walks the whole rectangle and not just the cells, or a piece standing where no cell is would
    // go unnoticed.
    for (int row = 0; row < board.MaxRows(); ++row) {
        for (int column = 0; column < board.MaxColumns(); ++column) {
            const Position at{row, column};
            const M3Element* element = board.Elements().At(at);
            if (!element) continue;
            if (element->GetPosition() != at)
                Report(fmt::format("a {} of {} stands at {}", NameOf(element->kind), element->GetPosition().ToString(),
                                   at.ToString()));
            // insert refuses a pointer it already holds, which means that two places share one
            // piece.
            if (!seen.insert(element).second) Report("a piece stands in two places");
            if (!board.GetCellAt(at)) Report(fmt::format("a {} stands where no cell is", NameOf(element->kind)));
            if (element->color == M3Color::Random) Report("a piece has no colour yet");
            const auto view = session->Engine().visualizer.TryGetVisualPosition(*element);
            // A piece without lives may already have lost its view, so only living ones must have
            // one.
            if (element->lives > 0 && !view)
                Report(fmt::format("a {} at {} can't be seen", NameOf(element->kind), at.ToString()));
            constexpr double Near = 0.01;
            // The small distance allows for rounding. After the end of a game views may be
            // elsewhere, so they are not compared then.
            if (view && !session->HasEnded() && (*view - board.WorldPosition(at)).Length() > Near)
                Report(fmt::format("a {} at {} is seen elsewhere", NameOf(element->kind), at.ToString()));
        }
    }
}

void RandomGame::CheckHoles() {
    const M3EngineLine& engine = session->Engine();
    const Board& board = engine.board;
    for (const Position at : board.EnumerateCoordinates()) {
        const M3Cell* cell = board.GetCellAt(at);
        // Only cells that are there and empty are of interest; a missing cell is no hole.
        if (!cell || board.GetElementAt(at)) continue;
        if (cell->hasSpawner) Report("a spawner's cell stays empty");
        const FlowConfig* flow = engine.flow.FlowInto(at);
        if (!flow) continue;
        for (const M3Cell* feeder : flow->FallFrom) {
            const M3Element* above = board.GetElementAt(feeder->GetPosition());
            // An empty cell is in order if what stands above can't move into it: nothing at all, a
            // piece of several cells, or one that is held in place.
            if (!above || IsMulticellKind(above->kind) || !board.IsElementCanFallDown(*above)) continue;
            const bool isFrozen = above->blocker != nullptr;  // an ice bomb may have freed and frozen it since
            if (!isFrozen) Report(fmt::format("a {} hangs over an empty cell", NameOf(above->kind)));
        }
    }
}

// Gives the board as text that can be compared between games, one line for each row. A piece of
// kind 4 and colour 2 with one life and no blocker reads "4:2:1:0", and an empty place is a dot.
std::string RandomGame::Describe() const {
    const M3EngineLine& engine = session->Engine();
    std::string text = fmt::format("{} moves, {} points, {} coins\n", engine.turn.turnLimit,
                                   engine.scores.PlayerScore(), session->Host().manager.cachedCoins);
    for (const Position at : engine.board.EnumerateCoordinates()) {
        const M3Element* element = engine.board.GetElementAt(at);
        if (element)
            text += fmt::format("{}:{}:{}:{} ", static_cast<int>(element->kind), static_cast<int>(element->color),
                                element->lives, element->blocker ? element->blocker->lives : 0);
        else
            text += ". ";
        // Breaks the line after the last column, which relies on the places coming row by row.
        if (at.Column == engine.board.EndCol()) text += '\n';
    }
    return text;
}

}  // namespace random_play
