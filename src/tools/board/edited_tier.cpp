/*
 * Changes the open tier through matching Put and Take operations, which tell the listener what
 * changed and, except for belts, record an action. Actions gather in curUndoRecord until
 * CommitUndoRecord moves them to the history as one step. Undo saves a snapshot of the tier and
 * then runs the step backwards, calling the opposite operation for each action while isReplaying
 * keeps them from being recorded again. Redo does not repeat actions but restores that snapshot.
 * Belts are recorded as whole lines by the caller, because a single belt's model depends on its
 * neighbours.
 */
#include "tools/board/edited_tier.h"

#include <algorithm>
#include <set>

#include "engine/model/directions.h"
#include "platform/random.h"
#include "tools/board/belonging.h"

namespace tools {
namespace {

// Merges several lambdas into one visitor for std::visit, which picks the overload by type. A new
// alternative in the variant without a matching lambda does not compile.
template <typename... Deeds>
struct Either : Deeds... {
    using Deeds::operator()...;
};

Position PositionOf(const engine::M3EntityModel& record) { return {record.Row, record.Column}; }

// Either of two paired hearts leads to the main one, which owns the way. Any other piece gives
// null.
engine::M3HeartsElem* HeartOf(engine::M3Element& piece) {
    if (auto* pair = dynamic_cast<engine::M3HeartPair*>(&piece)) return pair->main;
    return dynamic_cast<engine::M3HeartsElem*>(&piece);
}

}  // namespace

void EditedTier::Open(engine::M3Tier& opened, UndoStack& itsHistory) {
    tier = &opened;
    history = &itsHistory;
    // Actions that were not committed are dropped here. BoardEditor::Resize relies on this.
    curUndoRecord.clear();
    PrepareOpened();
}

// What a tier lacks when it has been read: hearts' ways on their squares, and the number of the next rocket.
void EditedTier::PrepareOpened() {
    // The next number is one above the highest in use: rockets 0 and 4 give 5, and a tier without
    // rockets gives 0.
    lastRocketId = 0;
    for (engine::M3Element* piece : tier->elements) {
        if (!piece) continue;
        if (piece->kind == engine::M3ElementKind::Rocket) lastRocketId = std::max(lastRocketId, piece->rocketId + 1);
        if (auto* heart = dynamic_cast<engine::M3HeartsElem*>(piece)) {
            for (engine::M3HeartsLine* line : heart->wayPoints) tier->elemWays.Set(line->GetPosition(), line);
            heart->CalcHeartWayAlignment();
        }
    }
}

// ---- Steps

void EditedTier::CommitUndoRecord() {
    // An operation that recorded nothing makes no step and leaves the undone steps ready for redo.
    if (curUndoRecord.empty()) return;
    history->steps.push_back(std::exchange(curUndoRecord, {}));
    // Undone snapshots belong to the state before this step, so they can no longer be restored on
    // top of it.
    history->takenBack.clear();
    listener.OnLevelChanged();
}

void EditedTier::Record(EditorAction action) {
    if (!isReplaying) curUndoRecord.push_back(std::move(action));
}

void EditedTier::UndoOneAction() {
    if (!tier || history->steps.empty()) return;
    // The snapshot is taken while the step is still in effect, as this is the state that redo
    // returns to.
    history->takenBack.push_back(State());
    const UndoRecord step = std::move(history->steps.back());
    history->steps.pop_back();
    isReplaying = true;
    // Later actions may depend on earlier ones, so the last goes first. For a wall that replaced
    // another, the new one is taken and then the old one is put back.
    for (auto action = step.rbegin(); action != step.rend(); ++action) TakeBack(*action);
    isReplaying = false;
    // ShiftFieldTo sets the mold counters outside its step, so the history does not hold them and
    // they must be put right again here.
    if (std::ranges::any_of(step, [](const auto& action) { return std::holds_alternative<FieldShifted>(action); }))
        UpdateMolds();
    listener.OnLevelChanged();
}

void EditedTier::RedoOneAction() {
    if (!tier || history->takenBack.empty()) return;
    // The list is moved out first, because committing the step below clears it in the history. The
    // rest is returned afterwards: of three undone steps, two can still be redone.
    std::vector<TierState> takenBack = std::move(history->takenBack);
    // Replace records the present state, so the redo is itself a step that undo can take back.
    AsOneStep([&] { return Replace(takenBack.back()), true; });
    takenBack.pop_back();
    history->takenBack = std::move(takenBack);
}

void EditedTier::TakeBack(const EditorAction& action) {
    std::visit(Either{[this](const ThingCreated& created) { Take(created.thing); },
                      [this](const ThingRemoved& removed) { Put(removed.thing); },
                      [this](const CellChanged& changed) {
                          engine::M3Cell* cell = tier->cells.At(PositionOf(changed.before));
                          if (!cell) return;
                          // A plate is shared by several cells and has its own actions, so undoing
                          // a change of one cell must leave it in place.
                          const auto topaz = cell->topaz;
                          cell->Config(changed.before);
                          cell->topaz = topaz;
                          listener.OnSquareChanged(cell->GetPosition());
                      },
                      [this](const FieldShifted& shifted) { Shift(engine::Invert(shifted.direction)); },
                      [this](const TierReplaced& step) { Replace(step.before); },
                      [this](const MarbleColorAdded& added) {
                          std::erase(tier->colors, added.color);
                          listener.OnSettingsChanged();
                      },
                      [this](const MarbleColorRemoved& removed) {
                          tier->colors.push_back(removed.color);
                          listener.OnSettingsChanged();
                      },
                      [this](const KeysMarkChanged& mark) { ToggleKeysMark(mark.at); },
                      [this](const SettingChanged& setting) {
                          setting.takeBack();
                          listener.OnSettingsChanged();
                      }},
               action);
}

void EditedTier::Put(const Thing& thing) {
    std::visit(Either{[this](const engine::M3CellModel& cell) { PutCell(cell); },
                      [this](const engine::M3AnyElementModel& piece) { PutPiece(piece); },
                      [this](const engine::M3WallModel& wall) { PutWall(wall); },
                      [this](const engine::M3TopazModel& topaz) { PutTopaz(topaz); },
                      [this](const engine::M3PortalModel& pair) { PutPortals(pair); },
                      [this](const std::vector<engine::M3ConveyorModel>& line) {
                          for (const engine::M3ConveyorModel& belt : line) PutBelt(belt);
                      }},
               thing);
}

// Finds things by their place and not by pointer, since an earlier undo may have made the object
// anew. An empty place is passed over.
void EditedTier::Take(const Thing& thing) {
    const auto takeAt = [](const auto& grid, const engine::M3EntityModel& record, auto take) {
        if (auto* found = grid.At(PositionOf(record))) take(*found);
    };
    std::visit(
        Either{
            [&](const engine::M3CellModel& cell) { takeAt(tier->cells, cell, [this](auto& it) { TakeCell(it); }); },
            [&](const engine::M3AnyElementModel& piece) {
                // An element record is itself a variant, so a second visit is needed to reach its
                // row and column.
                std::visit(
                    [&](const auto& known) { takeAt(tier->elements, known, [this](auto& it) { TakePiece(it); }); },
                    piece);
            },
            [&](const engine::M3WallModel& wall) {
                takeAt(wall.IsHorizontal ? tier->horWalls : tier->vertWalls, wall, [this](auto& it) { TakeWall(it); });
            },
            [&](const engine::M3TopazModel& topaz) { takeAt(tier->cells, topaz, [this](auto& it) { TakeTopaz(it); }); },
            [&](const engine::M3PortalModel& pair) {
                // The record of a pair has the place of its enter, so the pair is looked up from
                // that cell.
                takeAt(tier->cells, pair, [this](auto& it) { TakePortals(*it.portalEnter); });
            },
            [&](const std::vector<engine::M3ConveyorModel>& line) {
                for (const engine::M3ConveyorModel& belt : line)
                    takeAt(tier->conveyors, belt, [this](auto& it) { TakeBelt(it); });
            }},
        thing);
}

// ---- Things

void EditedTier::PutCell(const engine::M3CellModel& record) {
    auto& cell = tier->Make<engine::M3Cell>();
    cell.Config(record);
    cell.topaz = nullptr;  // PutTopaz lays the plate
    tier->cells.Set(cell.GetPosition(), &cell);
    Record(ThingCreated{record});
    listener.OnSquareChanged(cell.GetPosition());
}

void EditedTier::TakeCell(engine::M3Cell& cell) {
    Record(ThingRemoved{cell.ToModel()});
    tier->cells.Set(cell.GetPosition(), nullptr);
    listener.OnSquareChanged(cell.GetPosition());
}

engine::M3Element& EditedTier::PutPiece(const engine::M3AnyElementModel& record) {
    engine::M3Element& piece = tier->PlacePiece(record);
    Record(ThingCreated{record});
    // Placing a heart must also lay its way into elemWays, where other code finds it by square.
    if (auto* heart = dynamic_cast<engine::M3HeartsElem*>(&piece)) {
        heart->CalcHeartWayAlignment();
        for (engine::M3HeartsLine* line : heart->wayPoints) {
            tier->elemWays.Set(line->GetPosition(), line);
            listener.OnSquareChanged(line->GetPosition());
        }
    }
    listener.OnSquareChanged(piece.GetPosition());
    return piece;
}

void EditedTier::TakePiece(engine::M3Element& part) {
    engine::M3HeartsElem* heart = HeartOf(part);
    // Recording the main heart covers the whole pair with its way, so undo can restore it from one
    // record, whichever half was given.
    engine::M3Element& piece = heart ? *heart : part;
    Record(ThingRemoved{piece.ToModel()});
    tier->elements.Set(piece.GetPosition(), nullptr);
    listener.OnSquareChanged(piece.GetPosition());
    if (!heart) return;
    tier->elements.Set(heart->PairedHeart()->GetPosition(), nullptr);
    for (const engine::M3HeartsLine* line : heart->wayPoints) {
        tier->elemWays.Set(line->GetPosition(), nullptr);
        listener.OnSquareChanged(line->GetPosition());
    }
}

void EditedTier::PutWall(const engine::M3WallModel& record) {
    auto& wall = tier->Make<engine::M3Wall>();
    wall.Config(record);
    (wall.horizontal ? tier->horWalls : tier->vertWalls).Set(wall.GetPosition(), &wall);
    Record(ThingCreated{record});
    listener.OnSquareChanged(wall.GetPosition());
}

void EditedTier::TakeWall(engine::M3Wall& wall) {
    Record(ThingRemoved{wall.ToModel()});
    (wall.horizontal ? tier->horWalls : tier->vertWalls).Set(wall.GetPosition(), nullptr);
    listener.OnSquareChanged(wall.GetPosition());
}

void EditedTier::PutTopaz(const engine::M3TopazModel& record) {
    // One object is shared by all covered cells. TakeTopaz compares these pointers to find the
    // cells of a plate.
    const auto topaz = std::make_shared<engine::M3Topaz>();
    topaz->Config(record);
    for (int row = 0; row < topaz->height; ++row)
        for (int column = 0; column < topaz->width; ++column)
            if (engine::M3Cell* cell = tier->cells.At(topaz->GetPosition() + Position{row, column}))
                cell->topaz = topaz;
    Record(ThingCreated{record});
    listener.OnSquareChanged(topaz->GetPosition());
}

void EditedTier::TakeTopaz(engine::M3Cell& anyOfItsCells) {
    // This copy keeps the plate alive after the cells let go of it, since its model and place are
    // still needed below.
    const auto topaz = anyOfItsCells.topaz;
    if (!topaz) return;
    for (engine::M3Cell* cell : tier->cells)
        if (cell && cell->topaz == topaz) cell->topaz = nullptr;
    Record(ThingRemoved{topaz->ToModel()});
    listener.OnSquareChanged(topaz->GetPosition());
}

void EditedTier::PutPortals(const engine::M3PortalModel& pair) {
    engine::M3Cell* enter = tier->cells.At(PositionOf(pair));
    engine::M3Cell* exit = tier->cells.At({pair.TargetRow, pair.TargetColumn});
    // A pair needs both cells. If one is absent, nothing is linked or recorded.
    if (!enter || !exit) return;
    tier->LinkPortals(*enter, *exit, pair);
    Record(ThingCreated{pair});
    listener.OnSquareChanged(enter->GetPosition());
    listener.OnSquareChanged(exit->GetPosition());
}

// In a file two pairs of portals may share an end, which then belongs to the later pair.
void EditedTier::TakePortals(engine::M3Portal& oneOfThem) {
    engine::M3Portal& enter = oneOfThem.isEnter ? oneOfThem : *oneOfThem.pair;
    // Recorded only while its cell still holds this enter; otherwise undo would bring back a pair
    // that had lost its place.
    if (enter.cell->portalEnter == &enter) Record(ThingRemoved{enter.ToModel()});
    for (engine::M3Portal* end : {&enter, enter.pair}) {
        auto& place = end->isEnter ? end->cell->portalEnter : end->cell->portalExit;
        // Clears the place only if this end still holds it. If two pairs share an exit that now
        // belongs to the second, taking the first leaves the exit standing.
        if (place == end) place = nullptr;
        listener.OnSquareChanged(end->cell->GetPosition());
    }
}

// Does not record, unlike the other Put operations. BeltDrawing writes down the whole line.
void EditedTier::PutBelt(const engine::M3ConveyorModel& record) {
    auto& belt = tier->Make<engine::M3Conveyor>();
    belt.Config(record);
    tier->conveyors.Set(belt.GetPosition(), &belt);
    listener.OnSquareChanged(belt.GetPosition());
}

void EditedTier::TakeBelt(engine::M3Conveyor& belt) {
    // Neighbours lose their joint back to this belt: if (1,1) joined Right, the belt at (1,2)
    // loses Left. The belt's own list is not changed.
    for (const engine::M3Direction side : belt.connectDirections.directions)
        if (engine::M3Conveyor* next = tier->conveyors.At(belt.GetPosition() + side))
            next->connectDirections.RemoveDirection(engine::Invert(side));
    tier->conveyors.Set(belt.GetPosition(), nullptr);
    listener.OnSquareChanged(belt.GetPosition());
}

// A toggle is its own opposite, so undo calls the same method and needs only the place.
void EditedTier::ToggleKeysMark(Position at) {
    auto& marks = tier->keysBunchSpawnIgnores;
    marks.Set(at, marks.At(at) ? nullptr : &tier->Make<engine::M3KeysBunchSpawnIgnore>(at.Row, at.Column));
    Record(KeysMarkChanged{at});
    listener.OnSquareChanged(at);
}

// ---- All at once

void EditedTier::Shift(engine::M3Direction direction) {
    const Position step = engine::ToPosition(direction);
    const int rows = tier->MaxRows();
    const int columns = tier->MaxColumns();
    // The set moves each plate once. Going by cells, a plate of 2 by 2 would move four steps.
    std::set<engine::M3Topaz*> plates;
    for (const engine::M3Cell* cell : tier->cells)
        if (cell && cell->topaz) plates.insert(cell->topaz.get());
    for (engine::M3Topaz* plate : plates) {
        // Plates do not wrap round, so those that would cross the edge must have been taken
        // before.
        plate->row += step.Row;
        plate->col += step.Column;
    }
    const auto shift = [&](auto& grid) {
        // Writes into a copy, because in one grid a thing would overwrite its neighbour before
        // that had been read.
        auto shifted = grid;
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                // What leaves on one side enters on the other: with 7 columns, Left takes column 0
                // to (0 - 1 + 7) % 7 = 6. Nothing is lost in these grids, so undo only needs the
                // opposite shift.
                const Position to{(row + step.Row + rows) % rows, (column + step.Column + columns) % columns};
                auto* thing = grid.At({row, column});
                shifted.Set(to, thing);
                if (!thing) continue;
                // Things keep their own row and column, which must agree with their place in the
                // grid.
                thing->row = to.Row;
                thing->col = to.Column;
            }
        }
        grid = std::move(shifted);
    };
    shift(tier->cells);
    shift(tier->elements);
    shift(tier->elemWays);
    shift(tier->horWalls);
    shift(tier->vertWalls);
    Record(FieldShifted{direction});
    listener.OnBoardChanged();
}

// Keeps exactly one counter in each connected mold. When a mold is split, the part with the
// counter stays as it is and the other gets one at random. A group with two loses both before one
// is picked.
void EditedTier::UpdateMolds() {
    std::set<const engine::M3Element*> done;
    for (engine::M3Element* piece : tier->elements) {
        auto* mold = dynamic_cast<engine::M3MoldElem*>(piece);
        if (!mold || done.contains(mold)) continue;
        std::vector<engine::M3MoldElem*> group = GetFullMoldFrom(*tier, *mold);
        done.insert(group.begin(), group.end());
        if (std::ranges::count(group, true, &engine::M3MoldElem::isCounter) == 1) continue;
        for (engine::M3MoldElem* part : group) part->isCounter = false;
        platform::Random::Shared().Pick(group)->isCounter = true;
        for (const engine::M3MoldElem* part : group) listener.OnSquareChanged(part->GetPosition());
    }
}

TierState EditedTier::State() const {
    return {tier->ToModel(), {tier->task1, tier->task2, tier->task3}, {tier->spawner1, tier->spawner2, tier->spawner3}};
}

void EditedTier::Replace(const TierState& with) {
    // Has to come before Config, or the state to return to would already be overwritten.
    Record(TierReplaced{State()});
    tier->Config(with.record);
    const std::array goals{&tier->task1, &tier->task2, &tier->task3};
    const std::array spawners{&tier->spawner1, &tier->spawner2, &tier->spawner3};
    for (std::size_t i = 0; i < goals.size(); ++i) {
        // What the record has filled in is kept. Only a goal or spawner that is still a dummy
        // after Config is taken from the state.
        if (goals[i]->IsDummy()) *goals[i] = with.goals[i];
        if (spawners[i]->IsDummy()) *spawners[i] = with.spawners[i];
    }
    // Config has made the tier anew, so the hearts' ways and the next rocket number must be worked
    // out again.
    PrepareOpened();
    listener.OnSettingsChanged();
    listener.OnBoardChanged();
}

}  // namespace tools
