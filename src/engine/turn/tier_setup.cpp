/*
 * Builds the working board of a level from its stored tier and derives the goals, the limit and
 * the star scores from what was placed. ParseTier drives a TierParser through fixed stages: copy
 * the places row by row, let the rooms take the tier, settle honey and portals, then add goals,
 * limit and scores. The copying stage fills counters and lists in the parser which the later
 * stages read, so the order of the stages matters. The routine can pause between places, and the
 * parser keeps its counts across these pauses.
 */
#include "engine/turn/tier_setup.h"

#include <algorithm>
#include <array>
#include <map>
#include <stdexcept>

#include "engine/board/board.h"
#include "engine/board/flow_graph.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/model/m3_tier.h"
#include "engine/model/tetris_goals.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/pieces/conveyors.h"
#include "engine/rules/pieces/hearts.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/pieces/mist.h"
#include "engine/rules/pieces/molds.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/pieces/topazes.h"
#include "engine/rules/pieces/vines.h"
#include "engine/rules/refill.h"
#include "engine/rules/roulette/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/tetris_figures.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "platform/log.h"

namespace engine {
namespace {

// Copies one tier into the engine and counts what stands on it, for the goals that the board implies.
class TierParser {
public:
    // The tier is held by reference and still read by SetLimit, so it has to outlive the parser,
    // pauses of ParseTier included.
    TierParser(M3EngineLine& owner, const M3Tier& source) : engine(owner), board(owner.board), tier(source) {}

    void CopyPlace(Position at);
    void CoverImmortalBushesWithHoney();
    void LinkPortalExits();
    void AddGoals();
    void SetLimit();
    void SetStarScores();

private:
    void CopyCell(const M3Cell& source);
    void CopyEntrance(const M3Portal& source, M3Cell& cell);
    void CopyElement(const M3Element& source, Position at);
    M3Element& CopyMatchRound(const M3Element& source);
    void FinishPlainElement(M3Element& element);
    void FillWithMarble(Position at);
    void CountPlaced(M3Element& element);

    void AddDesignedGoal(const M3TaskHolder& holder);
    void AddImpliedGoals();
    int CountSouvenirs() const;
    int SumLives(M3ElementKind kind) const;
    int ScoreOfGoal(M3TaskKind kind, const M3Task& task) const;
    int CountOf(M3ElementKind kind) const { return Count(parsedElementsCount, kind); }

    template <typename Kind>
    static int Count(const std::map<Kind, int>& counts, Kind kind) {
        // A kind that was not met counts as 0. find is used because operator[] would insert an
        // entry and can't be called on a const map.
        const auto found = counts.find(kind);
        return found == counts.end() ? 0 : found->second;
    }

    M3EngineLine& engine;
    Board& board;
    const M3Tier& tier;
    // Snow cells plus the snow that wallpaper rolls bring. Above 0 it makes a snow goal and rules
    // out the honey goal.
    int snowCount = 0;
    // Honey cells of the tier, plus the covers that CoverImmortalBushesWithHoney adds.
    int honeyCount = 0;
    int honeyOnBelts = 0;  // counts for no goal
    // The target of the honey goal. It starts with one per cell, then loses the boxes with bolts
    // that have no honey and, in AddImpliedGoals, the conveyors: 64 cells, 2 such boxes and 6
    // conveyors give 64 - 2 - 6 = 56.
    int honeyTargetCount = 0;
    int slimeCount = 0;
    int keysCount = 0;
    bool haveHoneyPots = false;
    bool isHaveColoredBox = false;
    // Follows from honey pots or honey on the board, or from a spawner of pots.
    // CoverImmortalBushesWithHoney assigns it and AddGoals may raise it afterwards; in the reverse
    // order the spawners would be forgotten.
    bool mustHaveHoneyTask = false;
    // Keyed by the kind a piece has after FinishPlainElement, so a random bomb that got its size
    // counts under that size. Marbles from FillWithMarble are not included.
    std::map<M3ElementKind, int> parsedElementsCount;
    std::map<M3ElementBlockerKind, int> parsedElementsBlockersCount;
    // Entrances wait here until the cells are copied, since an exit may lie in a place that comes
    // later.
    std::vector<M3Portal*> enterPortals;
};

void TierParser::CopyPlace(Position at) {
    // Runs before the test for a cell, so fixtures are copied for places without one too.
    board.CopyFixtures(tier, at);

    // Without a cell the place gets neither a piece nor a marble, even if the tier lists a piece
    // there.
    const M3Cell* cell = tier.cells.At(at);
    if (!cell) return;
    // The cell goes first: CopyElement asks the board whether this cell has honey, which needs the
    // copied blocker.
    CopyCell(*cell);
    if (const M3Element* element = tier.elements.At(at))
        CopyElement(*element, at);
    else
        FillWithMarble(at);
}

void TierParser::CopyCell(const M3Cell& source) {
    ++honeyTargetCount;
    M3Cell& cell = board.CopyCell(source);
    if (cell.blocker) {
        // Each comparison adds 0 or 1. A honey cell on a conveyor raises both honeyCount and
        // honeyOnBelts, so their difference leaves it out.
        slimeCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Slime;
        honeyCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Honey;
        honeyOnBelts += cell.blocker->cellBlockerKind == M3CellBlockerKind::Honey &&
                        board.GetConveyorAt(cell.GetPosition()) != nullptr;
        snowCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Snow;
    }
    if (source.portalEnter) CopyEntrance(*source.portalEnter, cell);
}

// Copies both ends of the portal, so the source needs a pair. The exit gets its cell and its
// coordinates later, in LinkPortalExits.
void TierParser::CopyEntrance(const M3Portal& source, M3Cell& cell) {
    M3Portal& entrance = board.MakePortal(source);
    M3Portal& exit = board.MakePortal(*source.pair);
    entrance.isEnter = true;
    entrance.cell = &cell;
    entrance.pair = &exit;
    cell.portalEnter = &entrance;
    enterPortals.push_back(&entrance);
}

void TierParser::CopyElement(const M3Element& source, Position at) {
    // A box with bolts takes its place out of the honey target, unless honey already lies there.
    if (source.kind == M3ElementKind::BoxWithBolts && !board.IsCellHasHoney(at)) --honeyTargetCount;
    if (source.kind == M3ElementKind::NoPlace || source.kind == M3ElementKind::HeartPair)
        return;  // the cell stays empty, or gets its half when the heart is copied
    M3Element& element = source.kind == M3ElementKind::MatchRound ? CopyMatchRound(source) : board.CopyPiece(source);
    // A heart covers two places but is copied once, from its main half. The other place holds a
    // HeartPair, which returns above, so it doesn't matter which of the two comes first in the row
    // by row walk.
    if (const auto* heart = dynamic_cast<const M3HeartsElem*>(&element))
        board.SetElementAt(heart->PairedHeart()->GetPosition(), heart->PairedHeart());
    // Must come before CountPlaced, because it can change the kind under which the piece is
    // counted.
    if (!dynamic_cast<const M3AdvancedElement*>(&element)) FinishPlainElement(element);
    board.SetElementAt(at, &element);
    CountPlaced(element);
}

// Makes a MatchAroundElement whichever type the source has: one of the same type is copied whole,
// a plain piece hands its values over through Config.
M3Element& TierParser::CopyMatchRound(const M3Element& source) {
    const auto* joined = dynamic_cast<const MatchAroundElement*>(&source);  // in a file it is a plain piece
    auto& around = joined ? board.Make<MatchAroundElement>(*joined) : board.Make<MatchAroundElement>();
    if (!joined) around.Config(source);
    around.isPredefined = true;
    return around;
}

// Chooses what the level leaves open about a plain piece: the size of a bomb, whether it hides an object. A colour that
// is open is chosen later.
void TierParser::FinishPlainElement(M3Element& element) {
    if (element.kind == M3ElementKind::Marble) element.isHaveRoomObject = engine.roomObjects.GenerateRoomObject(true);
    // An open colour is tested first, so a random bomb without a colour keeps the kind
    // EvoBombRandom here. SetStarScores has a case of its own for it.
    if (element.color == M3Color::Random) {
        engine.colorChoice.LetWait(element);
    } else if (element.kind == M3ElementKind::EvoBombRandom) {
        // The random number is an index from 0 to 2; 1, for example, makes an EvoBomb3.
        constexpr std::array sizes{M3ElementKind::EvoBomb2, M3ElementKind::EvoBomb3, M3ElementKind::EvoBomb4};
        element.kind = sizes[static_cast<std::size_t>(engine.random.Below(3))];
    }
    haveHoneyPots |= element.kind == M3ElementKind::HoneyPot;
    // A roll adds to the snow target though its cell need not have snow, so one roll is enough for
    // a snow goal.
    if (element.kind == M3ElementKind::RollWallpaper) snowCount += CellDamage::SnowOfAWallpaperRoll;
}

// Gives a cell without a piece in the tier a marble whose colour is chosen later. In a roulette
// level the piece is made as well, but with the kind None.
void TierParser::FillWithMarble(Position at) {
    M3Element& marble = board.Make<M3Element>(at.Row, at.Column);
    marble.kind = engine.level.levelKind == M3LevelKind::Roulette ? M3ElementKind::None : M3ElementKind::Marble;
    marble.isHaveRoomObject = engine.roomObjects.GenerateRoomObject(true);
    engine.colorChoice.LetWait(marble);
    board.SetElementAt(at, &marble);
}

void TierParser::CountPlaced(M3Element& element) {
    ++parsedElementsCount[element.kind];
    // A bunch counts by its lives: one with 3 lives adds 3 to the souvenir goal through keysCount.
    if (element.kind == M3ElementKind::KeysBunch) keysCount += element.lives;
    if (element.kind == M3ElementKind::Ground && element.destroyColor != M3Color::None) isHaveColoredBox = true;
    if (element.kind == M3ElementKind::Jar) element.destroyColor = M3Color::None;
    if (element.blocker) ++parsedElementsBlockersCount[element.blocker->elemBlockerKind];
}

// Puts honey under the immortal bushes if the level has honey or honey pots, and leaves them bare
// otherwise. It needs the counts of the whole board, so it runs after the last place is copied.
void TierParser::CoverImmortalBushesWithHoney() {
    mustHaveHoneyTask = haveHoneyPots || honeyCount > 0;
    if (!mustHaveHoneyTask) return;
    for (const M3Element* bush : engine.bushes.ImmortalBushes()) {
        M3Cell& cell = *board.Cells().At(bush->GetPosition());
        // A cell with a blocker keeps it, so honey that is already there isn't counted twice.
        if (cell.blocker) continue;
        cell.blocker = MakeCellBlocker(M3CellBlockerKind::Honey, 1);
        ++honeyCount;
    }
}

// Gives the exits their cells and swaps the coordinates: an entrance at row 2, column 3 with the
// target row 6, column 3 gets an exit at 6, 3 whose target is 2, 3. Both ends then point to each
// other.
void TierParser::LinkPortalExits() {
    for (M3Portal* entrance : enterPortals) {
        M3Cell* exitCell = board.Cells().At({entrance->tRow, entrance->tCol});
        if (!exitCell) {
            platform::LogError("NO CELL FOR TARGET PORTAL");
            // The entrance is taken off its cell, so that nothing on the board leads to a portal
            // without an exit. The level still loads.
            entrance->cell->portalEnter = nullptr;
            continue;
        }
        M3Portal& exit = *entrance->pair;
        exit.row = entrance->tRow;
        exit.col = entrance->tCol;
        exit.tRow = entrance->row;
        exit.tCol = entrance->col;
        exit.cell = exitCell;
        exit.pair = entrance;
        exit.isEnter = false;
        exitCell->portalExit = &exit;
    }
}

// Spawners of honey pots are looked up first, as AddImpliedGoals reads mustHaveHoneyTask. Pots
// that come with the refill thus bring a honey goal even to a board that starts without honey.
void TierParser::AddGoals() {
    for (const M3SpawnHolder* holder : engine.refill.OccurringProgrammes(tier))
        for (const M3SpawnKind pot : {M3SpawnKind::HoneyPot1, M3SpawnKind::HoneyPot2, M3SpawnKind::HoneyPot3})
            if (holder->SpawnerIsOfKind(pot)) mustHaveHoneyTask = true;
    AddDesignedGoal(tier.task1);
    AddDesignedGoal(tier.task2);
    AddDesignedGoal(tier.task3);
    AddImpliedGoals();
    engine.tetris.PrepareTetris();
    if (isHaveColoredBox) engine.goals.SetColored(M3TaskKind::Ground);
    engine.goals.TakeActiveQuests();
}

// Adds a goal the level asks for, with a target that fits the board. Marble goals keep their
// target and colour; bushes and automatic goals take the number found on the board instead, and
// are dropped if it is 0.
void TierParser::AddDesignedGoal(const M3TaskHolder& holder) {
    if (!holder.IsValid()) return;
    if (holder.IsMarbleTask()) return engine.goals.AddTask(holder.kind, holder.target, holder.color);
    int target = holder.target;
    if (holder.kind == M3TaskKind::Bush) {
        // One immortal bush is enough to drop the bush goal.
        if (!engine.bushes.ImmortalBushes().empty()) return;
        target = engine.bushes.Count();
        if (target == 0) return;
    } else if (holder.kind == M3TaskKind::Cupcake) {
        // The goal can't ask for more than there is: a target of 12 with 9 cupcakes becomes 9.
        target = std::min(target, engine.groups.CupcakeCount());
    } else if (IsAutomaticGoal(holder.kind)) {
        // Some goals count blockers on pieces, others the pieces themselves. kNone means that the
        // goal has no such blocker, so the count of pieces is used.
        const M3ElementBlockerKind blocker = ToElementBlockerKind(holder.kind);
        target = blocker != M3ElementBlockerKind::kNone ? Count(parsedElementsBlockersCount, blocker)
                                                        : CountOf(ToElementKind(holder.kind, true));
        if (target == 0) return;
    }
    engine.goals.AddTask(holder.kind, target);
}

// Adds goals that follow from the board without being asked for. A count of 0 adds none.
void TierParser::AddImpliedGoals() {
    const auto addCounted = [this](M3TaskKind kind, int target) {
        if (target > 0) engine.goals.AddTask(kind, target);
    };
    addCounted(M3TaskKind::Gold, CountOf(M3ElementKind::GoldGround));
    addCounted(M3TaskKind::Hearts, engine.hearts.Count());
    // Snow goes before honey: a level with both gets the snow goal alone, and snow as its tile
    // kind.
    if (snowCount > 0) {
        engine.goals.AddTask(M3TaskKind::Snow, snowCount);
        board.SetLevelTileKind(M3CellBlockerKind::Snow);
    } else if (mustHaveHoneyTask) {
        // Conveyors() may hold empty entries, so the ones that are set are counted.
        honeyTargetCount -= static_cast<int>(std::ranges::count_if(board.Conveyors(), std::identity()));
        // The last argument is the honey that lies off the conveyors from the start.
        engine.goals.AddTask(M3TaskKind::Honey, honeyTargetCount, M3Color::None, honeyCount - honeyOnBelts);
        board.SetLevelTileKind(M3CellBlockerKind::Honey);
    }
    const int topazCount = engine.topazes.Count();
    addCounted(M3TaskKind::Topaz, topazCount);
    // Slime brings no goal here, just the tile kind. Without topazes it replaces snow or honey;
    // with topazes it is used if no kind was set before.
    if (slimeCount > 0 && (topazCount == 0 || board.LevelTileKind() == M3CellBlockerKind::None))
        board.SetLevelTileKind(M3CellBlockerKind::Slime);
    addCounted(M3TaskKind::Souvenir, CountSouvenirs());
    // These two kinds are measured in lives, MatchRound below in pieces.
    addCounted(M3TaskKind::MatchAroundWhole, SumLives(M3ElementKind::MatchAroundWhole));
    addCounted(M3TaskKind::BonusMatchAround, SumLives(M3ElementKind::BonusMatchAround));
    addCounted(M3TaskKind::MatchRound, CountOf(M3ElementKind::MatchRound));

    // A TetrisGoal names fields of the tier by member pointer, so the loop reads a count and a
    // colour for each table entry.
    for (const TetrisGoal& goal : TetrisGoals)
        if (const int count = tier.*goal.count; count > 0) engine.goals.AddTask(goal.task, count, tier.*goal.color);
}

// Adds souvenirs on the board, lives of key bunches and what the spawners will bring: 2 souvenirs,
// a bunch with 3 lives and a spawner of 4 give 9. A negative spawner count adds 0.
int TierParser::CountSouvenirs() const {
    int souvenirs = CountOf(M3ElementKind::Souvenir) + keysCount;
    for (const M3SpawnHolder* holder : engine.refill.OccurringProgrammes(tier))
        if (holder->SpawnerIsSouvenir()) souvenirs += std::max(holder->count, 0);
    return souvenirs;
}

int TierParser::SumLives(M3ElementKind kind) const {
    int lives = 0;
    // The board can have empty places, so null is skipped.
    for (const M3Element* element : board.Elements())
        if (element && element->kind == kind) lives += element->lives;
    return lives;
}

// Turns go before time: with a turn limit of 20 and a time limit of 60 the level is played for 20
// turns. Values below 1 mean that there is no such limit.
void TierParser::SetLimit() {
    if (tier.turnLimit >= 1)
        engine.turnMachine.SetLimit(M3LimitKind::Turn, tier.turnLimit);
    else if (tier.timeLimit >= 1)
        engine.turnMachine.SetLimit(M3LimitKind::Time, tier.timeLimit);
    else
        engine.turnMachine.SetLimit(M3LimitKind::None, 0);
    // Reads the kind that SetLimit has just stored.
    engine.ui.SetLimitsType(engine.turn.levelLimit);
}

// Estimates the points for finishing a goal as what is still missing times the score of one piece.
// A honey goal with target 56 and progress 10 counts 46 times. Kinds not listed add 0.
int TierParser::ScoreOfGoal(M3TaskKind kind, const M3Task& task) const {
    const int missing = task.targetProgress - task.curProgress;
    switch (kind) {
        case M3TaskKind::MarbleOne:
        case M3TaskKind::MarbleTwo:
        case M3TaskKind::MarbleThree:
            return missing * Scores::GetScoreForElementKind(M3ElementKind::Marble);
        case M3TaskKind::Snow:
            return missing * Scores::GetScoreForCellBlocker(M3CellBlockerKind::Snow);
        case M3TaskKind::Honey:
            return missing * Scores::GetScoreForCellBlocker(M3CellBlockerKind::Honey);
        case M3TaskKind::Souvenir:
            return missing * Scores::GetScoreForElementKind(M3ElementKind::Souvenir);
        case M3TaskKind::Gold: {
            int score = 0;
            // Gold is priced from the pieces on the board. One with 3 lives gives the gold score
            // once and the ground score twice; max keeps 0 lives from subtracting.
            for (const M3Element* element : board.GetAllElementsOfKind(M3ElementKind::GoldGround))
                score += Scores::GetScoreForElementKind(M3ElementKind::GoldGround) +
                         Scores::GetScoreForElementKind(M3ElementKind::Ground) * std::max(element->lives - 1, 0);
            return score;
        }
        default:
            return 0;
    }
}

// Sums the goals and the bombs that lie on the board as the base of the star scores, so the goals
// must have been added before.
void TierParser::SetStarScores() {
    int minTaskScore = 0;
    for (const auto& [kind, task] : engine.goals.GetTasks()) minTaskScore += ScoreOfGoal(kind, task);
    for (const M3Element* element : board.Elements()) {
        if (!element) continue;
        // A bomb that still waits for its colour has no size yet and is priced as an EvoBomb2.
        if (element->kind == M3ElementKind::EvoBombRandom)
            minTaskScore += Scores::GetScoreForElementKind(M3ElementKind::EvoBomb2);
        else if (M3DataHelper::KindIsEvoBomb(element->kind))
            minTaskScore += Scores::GetScoreForElementKind(element->kind);
    }
    engine.scores.SetStarScores(minTaskScore);
}

}  // namespace

platform::Routine TierSetup::ParseTier() {
    // Gives control back when the engine's counter says so, which spreads the work over several
    // steps.
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
    // Without a cached tier nothing is touched, and the board stays as it was.
    if (!engine.level.cachedTier) co_return;
    const M3Tier& tier = *engine.level.cachedTier;
    if (tier.colors.empty()) throw std::logic_error("The level has a tier without colours.");

    TierParser parser(engine, tier);
    // The colours are set before any piece is copied, and for a roulette level its own are
    // prepared after them.
    engine.colorChoice.SetTierColors(tier.colors);
    if (engine.level.levelKind == M3LevelKind::Roulette) engine.roulette.PrepareRouletteColors();
    engine.board.Prepare(tier);
    for (int row = 0; row < tier.MaxRows(); ++row) {
        for (int column = 0; column < tier.MaxColumns(); ++column) {
            parser.CopyPlace({row, column});
            if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
        }
    }
    for (Room* room : engine.AllRooms()) room->TakeTier();
    parser.CoverImmortalBushesWithHoney();
    co_await engine.bushes.GenerateLevelBushDirections();
    parser.LinkPortalExits();
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();

    // Goals come before the star scores, which are computed from them.
    parser.AddGoals();
    parser.SetLimit();
    parser.SetStarScores();
    engine.Rule().Initialize(engine.board.MaxRows(), engine.board.MaxColumns());
}

}  // namespace engine
