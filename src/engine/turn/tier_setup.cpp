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
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/bushes.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/conveyors.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/hearts.h"
#include "engine/rules/ice_bombs.h"
#include "engine/rules/mist.h"
#include "engine/rules/molds.h"
#include "engine/rules/refill.h"
#include "engine/rules/rockets.h"
#include "engine/rules/room_objects.h"
#include "engine/rules/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/tetris_figures.h"
#include "engine/rules/topazes.h"
#include "engine/rules/vines.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"
#include "platform/log.h"

namespace engine {
namespace {

// Copies one tier into the engine and counts what stands on it, for the goals that the board implies.
class TierParser {
public:
    TierParser(M3EngineLine& owner, const M3Tier& source) : engine(owner), board(owner.board), tier(source) {}

    void PrepareGrids();
    void CopyPlace(Position at);
    void CoverImmortalBushesWithHoney();
    void JoinPieces();
    void LinkPortalExits();
    void AddGoals();
    void SetLimit();
    void SetStarScores();

private:
    void CopyCell(const M3Cell& source, Position at);
    void CopyEntrance(const M3Portal& source, M3Cell& cell);
    void CopyElement(const M3Element& source, Position at);
    M3Element& CopyPlainElement(const M3Element& source);
    void FillWithMarble(Position at);
    void Place(M3Element& element, Position at);
    void CountPlaced(M3Element& element);

    void AddDesignedGoal(const M3TaskHolder& holder);
    void AddImpliedGoals();
    void AddGoal(M3TaskKind kind, int target, M3Color color = M3Color::None, int progress = 0);
    int CountSouvenirs() const;
    int SumLives(M3ElementKind kind) const;
    int ScoreOfGoal(M3TaskKind kind, const M3Task& task) const;
    int CountOf(M3ElementKind kind) const { return Count(parsedElementsCount, kind); }

    template <typename Kind>
    static int Count(const std::map<Kind, int>& counts, Kind kind) {
        const auto found = counts.find(kind);
        return found == counts.end() ? 0 : found->second;
    }

    M3EngineLine& engine;
    Board& board;
    const M3Tier& tier;
    int snowCount = 0;
    int honeyCount = 0;
    int honeyTargetCount = 0;
    int slimeCount = 0;
    int keysCount = 0;
    bool haveHoneyPots = false;
    bool isHaveColoredBox = false;
    bool mustHaveHoneyTask = false;
    std::map<M3ElementKind, int> parsedElementsCount;
    std::map<M3ElementBlockerKind, int> parsedElementsBlockersCount;
    std::vector<M3Portal*> enterPortals;
    std::vector<M3CupcakeElem*> allCupcakes;
    std::vector<MatchAroundElement*> matchAroundElements;
};

void TierParser::PrepareGrids() {
    board.MaxRowCount = tier.MaxRowCount;
    board.MaxColCount = tier.MaxColCount;
    board.startRow = tier.StartRow();
    board.endRow = tier.EndRow();
    board.startCol = tier.StartCol();
    board.endCol = tier.EndCol();
    board.cells.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.elements.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.elementsBeforeDamage.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.horWalls.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.vertWalls.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.conveyors.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.elemWays.Resize(tier.MaxRowCount, tier.MaxColCount);
    board.keyBunchSpawnIgnores.Resize(tier.MaxRowCount, tier.MaxColCount);
}

void TierParser::CopyPlace(Position at) {
    if (const M3Wall* wall = tier.horWalls.At(at)) board.horWalls.Set(at, &board.Make<M3Wall>(*wall));
    if (const M3Wall* wall = tier.vertWalls.At(at)) board.vertWalls.Set(at, &board.Make<M3Wall>(*wall));
    if (const M3Conveyor* belt = tier.conveyors.At(at)) board.conveyors.Set(at, &board.Make<M3Conveyor>(*belt));
    if (tier.keysBunchSpawnIgnores.At(at))
        board.keyBunchSpawnIgnores.Set(at, &board.Make<M3KeysBunchSpawnIgnore>(at.Row, at.Column));

    const M3Cell* cell = tier.cells.At(at);
    if (!cell) return;
    CopyCell(*cell, at);
    if (const M3Element* element = tier.elements.At(at))
        CopyElement(*element, at);
    else
        FillWithMarble(at);
}

void TierParser::CopyCell(const M3Cell& source, Position at) {
    ++honeyTargetCount;
    M3Cell& cell = board.Make<M3Cell>(source);
    board.cells.Set(at, &cell);
    if (cell.hasSpawner) engine.refill.spawnerCells.push_back(&cell);
    if (cell.gravityOrder != 0 || cell.gravity != M3Direction::Down)
        engine.flow.currentTierHasCustomGravityCells = true;
    if (cell.topaz) engine.topazes.topazes.push_back(cell.topaz);
    if (cell.blocker) {
        slimeCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Slime;
        honeyCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Honey;
        snowCount += cell.blocker->cellBlockerKind == M3CellBlockerKind::Snow;
    }
    if (cell.dynamicBlocker && cell.dynamicBlocker->kind == M3CellDynamicBlockerKind::Mist)
        engine.mist.AddToCloud(cell.dynamicBlocker->lives, at);
    if (source.portalEnter) CopyEntrance(*source.portalEnter, cell);
}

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
    if (source.kind == M3ElementKind::BoxWithBolts && !board.IsCellHasHoney(at)) --honeyTargetCount;
    switch (source.kind) {
        case M3ElementKind::NoPlace:
        case M3ElementKind::HeartPair:  // comes with its heart
            return;
        case M3ElementKind::Heart: {
            auto& heart = board.Make<M3HeartsElem>();
            heart.ConfigHearts(dynamic_cast<const M3HeartsElem&>(source));
            heart.CalcHeartWayAlignment();
            engine.hearts.hearts.push_back(&heart);
            board.SetElementAt(heart.PairedHeart()->GetPosition(), heart.PairedHeart());
            return Place(heart, at);
        }
        case M3ElementKind::Cupcake: {
            auto& cupcake = board.Make<M3CupcakeElem>();
            cupcake.ConfigCupcake(dynamic_cast<const M3CupcakeElem&>(source));
            allCupcakes.push_back(&cupcake);
            return Place(cupcake, at);
        }
        case M3ElementKind::Mold: {
            auto& mold = board.Make<M3MoldElem>();
            mold.ConfigMold(dynamic_cast<const M3MoldElem&>(source));
            if (mold.isCounter) engine.molds.counterMolds.push_back(&mold);
            return Place(mold, at);
        }
        case M3ElementKind::Spring:
            return Place(board.Make<M3SpringElement>(dynamic_cast<const M3SpringElement&>(source)), at);
        case M3ElementKind::MatchRound: {
            const auto* joined = dynamic_cast<const MatchAroundElement*>(&source);  // in a file it is a plain piece
            auto& around = joined ? board.Make<MatchAroundElement>(*joined) : board.Make<MatchAroundElement>();
            if (!joined) around.Config(source);
            around.isPredefined = true;
            matchAroundElements.push_back(&around);
            return Place(around, at);
        }
        case M3ElementKind::MatchAroundWhole:
            return Place(board.Make<MatchAroundWholeElement>(dynamic_cast<const MatchAroundWholeElement&>(source)), at);
        case M3ElementKind::BonusMatchAround:
            return Place(board.Make<BonusMatchAroundElement>(dynamic_cast<const BonusMatchAroundElement&>(source)), at);
        default:
            return Place(CopyPlainElement(source), at);
    }
}

M3Element& TierParser::CopyPlainElement(const M3Element& source) {
    M3Element& element = board.Make<M3Element>(source);
    if (element.kind == M3ElementKind::Marble) element.isHaveRoomObject = engine.roomObjects.GenerateRoomObject(true);
    if (element.color == M3Color::Random) {
        engine.colorChoice.randomSpawnedElements.push_back(&element);
    } else if (element.kind == M3ElementKind::EvoBombRandom) {
        constexpr std::array sizes{M3ElementKind::EvoBomb2, M3ElementKind::EvoBomb3, M3ElementKind::EvoBomb4};
        element.kind = sizes[static_cast<std::size_t>(platform::Random::Shared().Below(3))];
    }
    if (element.kind == M3ElementKind::IceBomb) {
        engine.iceBombs.iceBombs.push_back(&element);
    } else if (element.kind == M3ElementKind::Bush) {
        engine.bushes.bushes.push_back(&element);
    } else if (element.kind == M3ElementKind::ImmortalBush) {
        engine.bushes.immortalBushes.push_back(&element);
    } else if (element.kind == M3ElementKind::HoneyPot) {
        haveHoneyPots = true;
    }
    if (IsBlockedByVine(&element)) engine.vines.vines.push_back(&element);
    if (element.kind == M3ElementKind::RollWallpaper) snowCount += CellDamage::SnowOfAWallpaperRoll;
    return element;
}

void TierParser::FillWithMarble(Position at) {
    M3Element& marble = board.Make<M3Element>(at.Row, at.Column);
    marble.kind = engine.level.levelKind == M3LevelKind::Roulette ? M3ElementKind::None : M3ElementKind::Marble;
    marble.isHaveRoomObject = engine.roomObjects.GenerateRoomObject(true);
    engine.colorChoice.randomSpawnedElements.push_back(&marble);
    board.SetElementAt(at, &marble);
}

void TierParser::Place(M3Element& element, Position at) {
    board.SetElementAt(at, &element);
    CountPlaced(element);
}

void TierParser::CountPlaced(M3Element& element) {
    ++parsedElementsCount[element.kind];
    if (element.kind == M3ElementKind::KeysBunch) keysCount += element.lives;
    if (element.kind == M3ElementKind::Ground && element.destroyColor != M3Color::None) isHaveColoredBox = true;
    if (element.kind == M3ElementKind::Jar) element.destroyColor = M3Color::None;
    if (element.blocker) ++parsedElementsBlockersCount[element.blocker->elemBlockerKind];
}

void TierParser::CoverImmortalBushesWithHoney() {
    mustHaveHoneyTask = haveHoneyPots || honeyCount > 0;
    if (!mustHaveHoneyTask) return;
    for (const M3Element* bush : engine.bushes.immortalBushes) {
        M3Cell& cell = *board.cells.At(bush->GetPosition());
        if (cell.blocker) continue;
        cell.blocker = MakeCellBlocker(M3CellBlockerKind::Honey, 1);
        ++honeyCount;
    }
}

void TierParser::JoinPieces() {
    for (const auto& topaz : engine.topazes.topazes) engine.topazes.CoverCells(topaz);
    while (!allCupcakes.empty()) {
        M3CupcakeGroup group(engine.groups.GetFullCupcakeFrom(*allCupcakes.front()));
        std::erase_if(allCupcakes, [&](M3CupcakeElem* piece) { return group.ContainsCupcake(piece); });
        engine.groups.cupcakes.push_back(std::move(group));
    }
    std::vector<M3Conveyor*> belts;
    std::ranges::copy_if(board.conveyors, std::back_inserter(belts), [](M3Conveyor* belt) { return belt != nullptr; });
    honeyTargetCount -= static_cast<int>(belts.size());
    engine.conveyors.GroupConveyors(std::move(belts));
    while (!matchAroundElements.empty()) {
        auto group = engine.groups.GetMatchAroundGroup(*matchAroundElements.front());
        std::erase_if(matchAroundElements, [&](auto* piece) { return std::ranges::find(group, piece) != group.end(); });
        engine.groups.matchAroundGroups.push_back(std::move(group));
    }
    engine.molds.GroupMolds();
    for (M3HeartsElem* heart : engine.hearts.hearts)
        for (M3HeartsLine* line : heart->wayPoints) board.elemWays.Set(line->GetPosition(), line);
}

void TierParser::LinkPortalExits() {
    for (M3Portal* entrance : enterPortals) {
        M3Cell* exitCell = board.cells.At({entrance->tRow, entrance->tCol});
        if (!exitCell) {
            platform::LogError("NO CELL FOR TARGET PORTAL");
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

void TierParser::AddGoal(M3TaskKind kind, int target, M3Color color, int progress) {
    if (engine.goals.Find(kind)) {
        platform::LogWarning("The tier has two goals of kind {}; the first one counts.", NameOf(kind));
        return;
    }
    M3Task task;
    task.curProgress = progress;
    task.targetProgress = target;
    task.color = color;
    engine.goals.IsElementForTask(M3Element(), false, kind,
                                  &task);  // what nothing serves refuses the level, not a move
    engine.goals.Tasks.emplace_back(kind, task);
}

void TierParser::AddGoals() {
    for (const M3SpawnHolder* holder : engine.refill.OccurringProgrammes(tier))
        for (const M3SpawnKind pot : {M3SpawnKind::HoneyPot1, M3SpawnKind::HoneyPot2, M3SpawnKind::HoneyPot3})
            if (holder->SpawnerIsOfKind(pot)) mustHaveHoneyTask = true;
    AddDesignedGoal(tier.task1);
    AddDesignedGoal(tier.task2);
    AddDesignedGoal(tier.task3);
    AddImpliedGoals();
    if (engine.tetris.haveTetrisTask) engine.tetris.PrepareTetris();
    if (M3Task* ground = engine.goals.Find(M3TaskKind::Ground); ground && isHaveColoredBox) ground->isColored = true;
    if (engine.manager.IsGame() && engine.goals.Quests.empty()) {
        engine.goals.Quests = engine.manager.GetActiveQuests();
        for (Quest& quest : engine.goals.Quests) quest.currentCount = 0;
    }
}

void TierParser::AddDesignedGoal(const M3TaskHolder& holder) {
    if (!holder.IsValid()) return;
    if (holder.IsMarbleTask()) return AddGoal(holder.kind, holder.target, holder.color);
    int target = holder.target;
    if (holder.kind == M3TaskKind::Bush) {
        if (!engine.bushes.immortalBushes.empty()) return;
        target = static_cast<int>(engine.bushes.bushes.size());
        if (target == 0) return;
    } else if (holder.kind == M3TaskKind::Cupcake) {
        target = std::min(target, static_cast<int>(engine.groups.cupcakes.size()));
    } else if (IsAutomaticGoal(holder.kind)) {
        const M3ElementBlockerKind blocker = ToElementBlockerKind(holder.kind);
        target = blocker != M3ElementBlockerKind::kNone ? Count(parsedElementsBlockersCount, blocker)
                                                        : CountOf(ToElementKind(holder.kind, true));
        if (target == 0) return;
    }
    AddGoal(holder.kind, target);
}

void TierParser::AddImpliedGoals() {
    const auto addCounted = [this](M3TaskKind kind, int target) {
        if (target > 0) AddGoal(kind, target);
    };
    addCounted(M3TaskKind::Gold, CountOf(M3ElementKind::GoldGround));
    addCounted(M3TaskKind::Hearts, static_cast<int>(engine.hearts.hearts.size()));
    if (snowCount > 0) {
        AddGoal(M3TaskKind::Snow, snowCount);
        board.levelTileKind = M3CellBlockerKind::Snow;
    } else if (mustHaveHoneyTask) {
        AddGoal(M3TaskKind::Honey, honeyTargetCount, M3Color::None, honeyCount);
        board.levelTileKind = M3CellBlockerKind::Honey;
    }
    const int topazCount = static_cast<int>(engine.topazes.topazes.size());
    addCounted(M3TaskKind::Topaz, topazCount);
    if (slimeCount > 0 && (topazCount == 0 || board.levelTileKind == M3CellBlockerKind::None))
        board.levelTileKind = M3CellBlockerKind::Slime;
    addCounted(M3TaskKind::Souvenir, CountSouvenirs());
    addCounted(M3TaskKind::MatchAroundWhole, SumLives(M3ElementKind::MatchAroundWhole));
    addCounted(M3TaskKind::BonusMatchAround, SumLives(M3ElementKind::BonusMatchAround));
    addCounted(M3TaskKind::MatchRound, CountOf(M3ElementKind::MatchRound));

    struct TetrisGoal {
        M3TaskKind kind;
        int count;
        M3Color color;
    };
    for (const auto& [kind, count, color] : {
             TetrisGoal{M3TaskKind::TetrisS, tier.tetrisSCount, tier.tetrisSColor},
             TetrisGoal{M3TaskKind::TetrisT, tier.tetrisTCount, tier.tetrisTColor},
             TetrisGoal{M3TaskKind::TetrisSquare, tier.tetrisSquareCount, tier.tetrisSquareColor},
             TetrisGoal{M3TaskKind::TetrisG, tier.tetrisGCount, tier.tetrisGColor},
             TetrisGoal{M3TaskKind::TetrisLine, tier.tetrisLineCount, tier.tetrisLineColor},
         }) {
        if (count <= 0) continue;
        AddGoal(kind, count, color);
        engine.tetris.haveTetrisTask = true;
    }
}

int TierParser::CountSouvenirs() const {
    int souvenirs = CountOf(M3ElementKind::Souvenir) + keysCount;
    for (const M3SpawnHolder* holder : engine.refill.OccurringProgrammes(tier))
        if (holder->SpawnerIsSouvenir()) souvenirs += std::max(holder->count, 0);
    return souvenirs;
}

int TierParser::SumLives(M3ElementKind kind) const {
    int lives = 0;
    for (const M3Element* element : board.elements)
        if (element && element->kind == kind) lives += element->lives;
    return lives;
}

void TierParser::SetLimit() {
    if (tier.turnLimit >= 1)
        engine.turnMachine.SetLimit(M3LimitKind::Turn, tier.turnLimit);
    else if (tier.timeLimit >= 1)
        engine.turnMachine.SetLimit(M3LimitKind::Time, tier.timeLimit);
    else
        engine.turnMachine.SetLimit(M3LimitKind::None, 0);
    engine.ui.SetLimitsType(engine.turn.levelLimit);
}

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
            for (const M3Element* element : board.GetAllElementsOfKind(M3ElementKind::GoldGround))
                score += Scores::GetScoreForElementKind(M3ElementKind::GoldGround) +
                         Scores::GetScoreForElementKind(M3ElementKind::Ground) * std::max(element->lives - 1, 0);
            return score;
        }
        default:
            return 0;
    }
}

void TierParser::SetStarScores() {
    int minTaskScore = 0;
    for (const auto& [kind, task] : engine.goals.Tasks) minTaskScore += ScoreOfGoal(kind, task);
    for (const M3Element* element : board.elements) {
        if (!element) continue;
        if (element->kind == M3ElementKind::EvoBombRandom)
            minTaskScore += Scores::GetScoreForElementKind(M3ElementKind::EvoBomb2);
        else if (M3DataHelper::KindIsEvoBomb(element->kind))
            minTaskScore += Scores::GetScoreForElementKind(element->kind);
    }
    Scores& scores = engine.scores;
    if (engine.turn.levelLimit == M3LimitKind::Turn) minTaskScore += engine.turn.turnLimit * scores.turnLimitScoreMult;
    if (engine.turn.levelLimit == M3LimitKind::None) minTaskScore += scores.infinityLimitAdditionalScore;
    scores.starScores.clear();
    for (const float multiplier : scores.scoreValues) {
        const float score = multiplier * static_cast<float>(minTaskScore);  // in this precision: levels rely on it
        scores.starScores.push_back(static_cast<int>(score));
    }
}

}  // namespace

platform::Routine TierSetup::ParseTier() {
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
    if (!engine.level.cachedTier) co_return;
    const M3Tier& tier = *engine.level.cachedTier;
    if (tier.colors.empty()) throw std::logic_error("The level has a tier without colours.");

    TierParser parser(engine, tier);
    engine.colorChoice.SetTierColors(tier.colors);
    if (engine.level.levelKind == M3LevelKind::Roulette) engine.roulette.PrepareRouletteColors();
    parser.PrepareGrids();
    for (int row = 0; row < tier.MaxRowCount; ++row) {
        for (int column = 0; column < tier.MaxColCount; ++column) {
            parser.CopyPlace({row, column});
            if (engine.CheckCoroutineCounter()) co_await platform::NextStep();
        }
    }
    engine.flow.PrepareFlowOrder();
    parser.CoverImmortalBushesWithHoney();
    co_await engine.bushes.GenerateLevelBushDirections();
    parser.JoinPieces();
    parser.LinkPortalExits();
    engine.refill.SetupProgrammes(tier);
    if (engine.CheckCoroutineCounter()) co_await platform::NextStep();

    parser.AddGoals();
    parser.SetLimit();
    parser.SetStarScores();
    engine.rockets.FillRocketsDictionary();
    engine.Rule().Initialize(engine.board.MaxRowCount, engine.board.MaxColCount);
    engine.bushes.StartBreathing();
}

}  // namespace engine
