/*
 * Builds a live board from a level record and writes such a board back to a record. Config repairs
 * a copy of the record, empties the board and fills it in a fixed order: goals and spawners, then
 * cells and walls, then topazes and portals, which need the cells to stand already. Counting comes
 * last, since it reads the finished grids and may overwrite goal targets. ToModel walks the same
 * grids place by place. The steps share mustBeResaved, which the repair sets first and later steps
 * only raise.
 */
#include "engine/model/m3_tier.h"

#include <map>
#include <type_traits>

#include "engine/model/kind_conversions.h"
#include "engine/model/tetris_goals.h"
#include "engine/model/tier_repair.h"

namespace engine {

// Goals and spawners are reset here but mustBeResaved is not: Config has already set it by this
// time, and clearing it would lose the result of the repair.
void M3Tier::Create(int rows, int columns) {
    Empty();
    Resize(rows, columns);
    colors.clear();
    autoTasks.clear();
    task1 = task2 = task3 = {};
    spawner1 = spawner2 = spawner3 = {};
}

void M3Tier::Resize(int rows, int columns) { ResizeGrids(rows, columns); }

void M3Tier::Config(const M3TierModel& source) {
    // The source is const and the repair changes the record, so the steps below must read this
    // copy to see the repaired values.
    M3TierModel model = source;
    mustBeResaved = RepairTier(model);
    Create(model.MaxRowCount, model.MaxColumnCount);
    turnLimit = model.TurnLimit;
    timeLimit = model.TimeLimit;
    colors = model.Colors;
    SmartDropSettings = model.SmartDropSettings;
    ConfigGoals(model);
    ConfigSpawners(model);
    ConfigTetris(model);
    ConfigBoard(model);
    SpreadTopazes();
    ConfigPieces(model);
    ConfigPortals(model);
    CountGoals();
}

void M3Tier::ConfigGoals(const M3TierModel& model) {
    task1 = CreateTask(model.Marble1Color, model.Marble1Goal, model.Task1Kind, M3TaskKind::MarbleOne);
    task2 = CreateTask(model.Marble2Color, model.Marble2Goal, model.Task2Kind, M3TaskKind::MarbleTwo);
    task3 = CreateTask(model.Marble3Color, model.Marble3Goal, model.Task3Kind, M3TaskKind::MarbleThree);
}

// With a marble colour and a goal of 20, kind None becomes colorKind, colorKind itself stays, and
// another kind gives an empty task. With another colour or a goal of 0 the kind is taken as it
// stands and judged by the check at the end.
M3TaskHolder M3Tier::CreateTask(M3Color color, int goal, M3TaskKind kind, M3TaskKind colorKind) {
    M3TaskHolder task{.kind = kind, .color = color, .target = goal};
    if (goal > 0 && M3TaskHolder::IsColorForMarbleTask(color)) {
        if (kind == M3TaskKind::None) {  // as old files have it
            task.kind = colorKind;
            mustBeResaved = true;
        } else if (kind != colorKind) {
            return {};
        }
    }
    if (task.IsDummy() || task.IsValid()) return task;
    mustBeResaved = true;
    return {};
}

void M3Tier::ConfigSpawners(const M3TierModel& model) {
    // When both values are positive the record's Spawner1 fields are not read at all; ToModel
    // later writes the result into those fields.
    if (model.SouvenirSpawnCount > 0 && model.SouvenirSpawnRate > 0) {  // as old files have it
        spawner1 = {M3SpawnKind::Souvenir, M3SpawnKind::None, model.SouvenirSpawnCount, model.SouvenirSpawnRate};
        mustBeResaved = true;
    } else {
        spawner1 = CreateSpawner({model.Spawner1Kind, model.Spawner1IceKind, model.Spawner1Count, model.Spawner1Rate});
    }
    spawner2 = CreateSpawner({model.Spawner2Kind, model.Spawner2IceKind, model.Spawner2Count, model.Spawner2Rate});
    spawner3 = CreateSpawner({model.Spawner3Kind, model.Spawner3IceKind, model.Spawner3Count, model.Spawner3Rate});
}

// An empty slot is no defect, so it passes without raising the flag.
M3SpawnHolder M3Tier::CreateSpawner(const M3SpawnHolder& spawner) {
    if (spawner.IsDummy() || spawner.IsValid()) return spawner;
    mustBeResaved = true;
    return {};
}

void M3Tier::ConfigTetris(const M3TierModel& model) {
    for (const TetrisGoal& goal : TetrisGoals) {
        // The rows of TetrisGoals hold member pointers, which ToModel uses the other way round. A
        // missing record must still write 0 and Random, because Create does not reset these
        // fields.
        const auto& record = model.*goal.record;
        this->*goal.count = record ? record->Count : 0;
        this->*goal.color = record ? record->Color : M3Color::Random;
    }
}

void M3Tier::ConfigBoard(const M3TierModel& model) {
    const auto place = [this]<typename Entity>(Grid<Entity*>& grid, const auto& records) {
        for (const auto& record : records) {
            Entity& entity = Make<Entity>();
            // Config has to come before GetPosition, which reads the place that the record gave.
            entity.Config(record);
            grid.Set(entity.GetPosition(), &entity);
        }
    };
    place(cells, model.Cells);
    place(keysBunchSpawnIgnores, model.KeysBunchSpawnIgnores);
    place(horWalls, model.HorizontalWalls);
    place(vertWalls, model.VerticalWalls);
    place(conveyors, model.Conveyors);
}

void M3Tier::SpreadTopazes() {
    std::vector<std::shared_ptr<M3Topaz>> topazes;
    // A topaz counts where its own position is that of its cell. They are gathered first, so that
    // the spreading cannot change what this search finds, and the list keeps each one alive while
    // cells are overwritten.
    for (const M3Cell* cell : cells)
        if (cell && cell->topaz && cell->topaz->GetPosition() == cell->GetPosition()) topazes.push_back(cell->topaz);
    // A topaz at row 4, column 1 with height 2 and width 3 reaches rows 4 to 5 and columns 1 to 3.
    // Places without a cell are skipped.
    for (const auto& topaz : topazes)
        for (int row = 0; row < topaz->height; ++row)
            for (int column = 0; column < topaz->width; ++column)
                if (M3Cell* cell = cells.At(topaz->GetPosition() + Position{row, column})) cell->topaz = topaz;
}

void M3Tier::ConfigPieces(const M3TierModel& model) {
    for (const M3AnyElementModel& record : model.Elements) PlacePiece(record);
}

M3Element& M3Tier::PlacePiece(const M3AnyElementModel& record) {
    const auto place = [this]<typename Record>(const Record& known) -> M3Element& {
        auto& piece = Make<typename Record::Piece>();
        piece.Config(known);
        // The type of piece is a reference, so the comparison needs the & as well. For other
        // pieces the branch is not compiled, and they need no PairedHeart.
        if constexpr (std::is_same_v<decltype(piece), M3HeartsElem&>)
            elements.Set(piece.PairedHeart()->GetPosition(), piece.PairedHeart());
        // The second half of a heart comes with the first.
        if (piece.kind != M3ElementKind::HeartPair) elements.Set(piece.GetPosition(), &piece);
        return piece;
    };
    return std::visit(place, record);
}

void M3Tier::ConfigPortals(const M3TierModel& model) {
    for (const M3PortalModel& record : model.Portals) {
        M3Cell* enter = cells.At({record.Row, record.Column});
        M3Cell* exit = cells.At({record.TargetRow, record.TargetColumn});
        // A portal with an end where no cell stands is left out.
        if (enter && exit) LinkPortals(*enter, *exit, record);
    }
}

void M3Tier::LinkPortals(M3Cell& enter, M3Cell& exit, const M3PortalModel& model) {
    // The list owns both ends. The references are to the objects and not to the pointers in the
    // list, so adding the second end does not disturb the first.
    M3Portal& entrance = *portals.emplace_back(std::make_unique<M3Portal>());
    M3Portal& exitEnd = *portals.emplace_back(std::make_unique<M3Portal>());
    entrance.Config(model);
    entrance.isEnter = true;
    entrance.cell = &enter;
    entrance.pair = &exitEnd;
    entrance.direction = model.EnterDirection;
    exitEnd.cell = &exit;
    exitEnd.pair = &entrance;
    exitEnd.direction = model.ExitDirection;
    enter.portalEnter = &entrance;
    exit.portalExit = &exitEnd;
}

void M3Tier::CountGoals() {
    std::map<M3ElementKind, int> pieces;
    int snow = 0;
    for (const M3Cell* cell : cells) {
        if (!cell) continue;
        if (const M3Element* element = elements.At(cell->GetPosition())) ++pieces[element->kind];
        if (cell->blocker && cell->blocker->cellBlockerKind == M3CellBlockerKind::Snow) ++snow;
    }
    const auto addImplied = [this](M3TaskKind kind, int count) {
        if (count > 0) autoTasks.push_back({.kind = kind, .target = count});
    };
    addImplied(M3TaskKind::Souvenir, pieces[M3ElementKind::Souvenir]);
    addImplied(M3TaskKind::Snow, snow);
    addImplied(M3TaskKind::Hearts, pieces[M3ElementKind::Heart]);
    for (M3TaskHolder* task : {&task1, &task2, &task3}) {
        if (!IsAutomaticGoal(task->kind)) continue;
        const int count = pieces[ToElementKind(task->kind)];
        // A target of 12 with 9 such pieces on the board becomes 9; with none on the board the 12
        // stays.
        if (count > 0 && ToElementKind(task->kind) != M3ElementKind::None) task->target = count;
    }
}

M3TierModel M3Tier::ToModel() const {
    M3TierModel model;
    model.MaxRowCount = MaxRowCount;
    model.MaxColumnCount = MaxColCount;
    model.TurnLimit = turnLimit;
    model.TimeLimit = timeLimit;
    model.Colors = colors;
    model.SmartDropSettings = SmartDropSettings;
    for (int row = 0; row < MaxRowCount; ++row)
        for (int column = 0; column < MaxColCount; ++column) AddPlaceTo(model, {row, column});

    const auto fillGoal = [](const M3TaskHolder& task, M3Color& color, int& goal, M3TaskKind& kind) {
        if (!task.IsValid()) return;
        color = task.color;
        goal = task.target;
        kind = task.kind;
    };
    fillGoal(task1, model.Marble1Color, model.Marble1Goal, model.Task1Kind);
    fillGoal(task2, model.Marble2Color, model.Marble2Goal, model.Task2Kind);
    fillGoal(task3, model.Marble3Color, model.Marble3Goal, model.Task3Kind);

    const auto fillSpawner = [](M3SpawnHolder spawner, M3SpawnKind& kind, M3SpawnKind& iceKind, int& count, int& rate) {
        if (!spawner.IsValid()) spawner = {};
        kind = spawner.kind;
        iceKind = spawner.iceKind;
        count = spawner.count;
        rate = spawner.rate;
    };
    fillSpawner(spawner1, model.Spawner1Kind, model.Spawner1IceKind, model.Spawner1Count, model.Spawner1Rate);
    fillSpawner(spawner2, model.Spawner2Kind, model.Spawner2IceKind, model.Spawner2Count, model.Spawner2Rate);
    fillSpawner(spawner3, model.Spawner3Kind, model.Spawner3IceKind, model.Spawner3Count, model.Spawner3Rate);

    // A count of 0 leaves no record, so its colour is not kept and reads back as Random.
    for (const TetrisGoal& goal : TetrisGoals)
        if (this->*goal.count > 0) model.*goal.record = {this->*goal.count, this->*goal.color};
    return model;
}

void M3Tier::AddPlaceTo(M3TierModel& model, Position at) const {
    if (const M3Cell* cell = cells.At(at)) {
        // Only the entrance is written, so a linked pair makes one record and not two.
        if (cell->portalEnter && cell->portalEnter->pair) model.Portals.push_back(cell->portalEnter->ToModel());
        model.Cells.push_back(cell->ToModel());
        const M3Element* element = elements.At(at);
        if (element && element->kind != M3ElementKind::HeartPair) model.Elements.push_back(element->ToModel());
    }
    if (const M3Wall* wall = horWalls.At(at)) model.HorizontalWalls.push_back(wall->ToModel());
    if (const M3Wall* wall = vertWalls.At(at)) model.VerticalWalls.push_back(wall->ToModel());
    if (const M3Conveyor* conveyor = conveyors.At(at)) model.Conveyors.push_back(conveyor->ToModel());
    if (const auto* mark = keysBunchSpawnIgnores.At(at)) model.KeysBunchSpawnIgnores.push_back(mark->ToModel());
}

}  // namespace engine
