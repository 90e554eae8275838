/*
 * Lays conveyor belts square by square and holds back the history entry until the line is written
 * down. DrawConveyor either takes up the line of a belt that is there or lays a new belt and joins
 * it to neighbours of the current line. curDrawingConveyors holds the squares of that line,
 * recorded its models as the history has them, and wallsAcross the walls it displaced. RecordLine
 * turns the difference into one step and has to run before another change is recorded, or undo
 * would run in the wrong order. ValidateConveyors later checks the finished lines against the
 * portals at their ends.
 */
#include "tools/board/belt_drawing.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/model/directions.h"
#include "tools/board/belonging.h"

namespace tools {
namespace {

using engine::M3Conveyor;
using engine::M3Direction;

constexpr std::array Sides{M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};

std::vector<engine::M3ConveyorModel> ModelsOf(const std::vector<M3Conveyor*>& line) {
    std::vector<engine::M3ConveyorModel> models;
    for (const M3Conveyor* belt : line) models.push_back(belt->ToModel());
    return models;
}

}  // namespace

bool BeltDrawing::IsOfLine(Position at) const {
    return std::ranges::find(curDrawingConveyors, at) != curDrawingConveyors.end();
}

// While a line is drawn, a new belt that is not beside it must not touch another line.
bool BeltDrawing::CanDraw(Position at) const {
    const engine::M3Cell* cell = tier->GetCellAt(at);
    if (!cell || cell->blocker) return false;
    if (curDrawingConveyors.empty()) return true;
    // A belt of the current line may be passed over again, but one of another line stops the
    // drawing.
    if (HasBelt(at)) return IsOfLine(at);
    const auto nextTo = [&](bool (BeltDrawing::*isThere)(Position) const) {
        return std::ranges::any_of(Sides, [&](M3Direction side) { return (this->*isThere)(at + side); });
    };
    return nextTo(&BeltDrawing::IsOfLine) || !nextTo(&BeltDrawing::HasBelt);
}

bool BeltDrawing::DrawConveyor(Position at, M3Direction direction) {
    if (!CanDraw(at)) return false;
    // TakeUpLine returns at once while a line is in progress, so crossing the line's own belts
    // changes nothing and still counts as drawn.
    if (HasBelt(at)) return TakeUpLine(at, direction), true;
    // With no belt on the four sides the new one cannot join anything, so the old line is written
    // down and a new one starts here.
    if (std::ranges::none_of(Sides, [&](M3Direction side) { return HasBelt(at + side); })) EndConveyorDrawing();
    Lay(at, direction);
    return true;
}

// Who begins a line on a belt turns the belt, and goes on with its line.
void BeltDrawing::TakeUpLine(Position at, M3Direction direction) {
    if (!curDrawingConveyors.empty()) return;
    M3Conveyor& belt = *tier->conveyors.At(at);
    const std::vector<M3Conveyor*> line = GetFullConveyorFrom(*tier, belt);
    for (const M3Conveyor* part : line) curDrawingConveyors.push_back(part->GetPosition());
    // The models are taken before the belt turns, so the removal recorded below carries the old
    // direction.
    recorded = ModelsOf(line);
    if (belt.direction == direction) return;
    tier.AsOneStep([&] {
        tier.Record(ThingRemoved{recorded});
        belt.direction = direction;
        tier.Record(ThingCreated{recorded = ModelsOf(line)});
        return true;
    });
    tier.Listener().OnSquareChanged(at);
}

void BeltDrawing::Lay(Position at, M3Direction direction) {
    RemoveWallsAcross(at, direction);
    engine::M3ConveyorModel belt;
    belt.Row = at.Row;
    belt.Column = at.Column;
    belt.Direction = direction;
    for (const M3Direction side : Sides) {
        // Belts of other lines are left unjoined even when they lie next to this square.
        M3Conveyor* next = IsOfLine(at + side) ? tier->conveyors.At(at + side) : nullptr;
        if (!next || !tier->cells.At(at + side)) continue;
        belt.Connections.Directions.push_back(side);
        // A joint is kept on both belts. If (2,3) is laid beside (2,2), the new belt gets Left and
        // the old one gets Right.
        next->connectDirections.AddDirection(engine::Invert(side));
        tier.Listener().OnSquareChanged(at + side);
    }
    tier.PutBelt(belt);
    curDrawingConveyors.push_back(at);
    // PutBelt records nothing, so this flag is what makes RecordLine write the belt down later.
    isRecorded = false;
    tier.Listener().OnLevelChanged();
}

void BeltDrawing::RemoveWallsAcross(Position at, M3Direction direction) {
    // A belt crosses the two edges that lie along its direction. At (2,3) with Right these are the
    // vertical walls at (2,3) and (2,4).
    const bool isLying = direction == M3Direction::Left || direction == M3Direction::Right;
    auto& walls = isLying ? tier->vertWalls : tier->horWalls;
    for (const Position edge : {at, at + (isLying ? Position::Right : Position::Down)}) {
        if (!walls.At(edge)) continue;
        wallsAcross.emplace_back(ThingRemoved{walls.At(edge)->ToModel()});
        // The wall leaves the grid without TakeWall, which would record it at once. Its model
        // waits in wallsAcross and joins the step of the line.
        walls.Set(edge, nullptr);
        tier.Listener().OnSquareChanged(edge);
    }
}

void BeltDrawing::RecordLine() {
    if (isRecorded) return;
    isRecorded = true;
    std::vector<M3Conveyor*> line;
    for (const Position at : curDrawingConveyors)
        if (M3Conveyor* belt = tier->conveyors.At(at)) line.push_back(belt);
    tier.AsOneStep([&] {
        // Walls go in first, so undo, which runs backwards, returns them after the belts are gone.
        for (EditorAction& wall : std::exchange(wallsAcross, {})) tier.Record(std::move(wall));
        // A line that grew from 3 to 5 belts is recorded as 3 removed and 5 created, so undo
        // leaves the 3. For a new line recorded is empty and only the creation is written.
        if (!recorded.empty()) tier.Record(ThingRemoved{recorded});
        tier.Record(ThingCreated{recorded = ModelsOf(line)});
        return !line.empty();
    });
}

void BeltDrawing::Forget() {
    curDrawingConveyors.clear();
    recorded.clear();
    wallsAcross.clear();
    // With the line dropped nothing is owed to the history, so a later RecordLine does nothing.
    isRecorded = true;
}

void BeltDrawing::EndConveyorDrawing() {
    RecordLine();
    Forget();
}

bool BeltDrawing::RemoveConveyorAt(Position at) {
    M3Conveyor* belt = tier->conveyors.At(at);
    if (!belt) return false;
    const std::vector<M3Conveyor*> line = GetFullConveyorFrom(*tier, *belt);
    // The models must be taken before the first TakeBelt, which strips joints from neighbours that
    // are still to be recorded.
    tier.Record(ThingRemoved{ModelsOf(line)});
    if (IsOfLine(at)) Forget();
    for (M3Conveyor* part : line) tier.TakeBelt(*part);
    return true;
}

// ---- Whether belts lead somewhere

bool BeltDrawing::ValidateConveyors() {
    std::vector<const M3Conveyor*> done;
    for (M3Conveyor* belt : std::vector(tier->conveyors.begin(), tier->conveyors.end())) {
        if (!belt || std::ranges::find(done, belt) != done.end()) continue;
        const std::vector<M3Conveyor*> line = GetFullConveyorFrom(*tier, *belt);
        // The whole line is marked as done, so its other belts do not lead to the same check
        // again.
        done.insert(done.end(), line.begin(), line.end());
        if (!ValidateLine(line)) return false;
    }
    return true;
}

bool BeltDrawing::ValidateLine(const std::vector<M3Conveyor*>& line) {
    // An end is a belt with exactly one joint. A ring and a single belt have no ends and pass
    // without portals.
    std::vector<const M3Conveyor*> ends;
    std::ranges::copy_if(line, std::back_inserter(ends),
                         [](const M3Conveyor* belt) { return belt->connectDirections.Count() == 1; });
    if (ends.empty()) return true;
    if (ends.size() < 2) return false;
    const auto portalsLead = [this](const M3Conveyor& from, const M3Conveyor& to) {
        const engine::M3Cell* enter = tier->cells.At(from.GetPosition());
        const engine::M3Cell* exit = tier->cells.At(to.GetPosition());
        return enter && exit && enter->portalEnter && exit->portalExit;
    };
    if (!portalsLead(*ends[0], *ends[1]) && !portalsLead(*ends[1], *ends[0])) return false;

    // If a belt lies where the first end points, the line runs away from that end, which makes it
    // the tail. For (0,0), (0,1), (0,2) all pointing Right, (0,0) is the tail, and JoinEnds gets
    // (0,2) first.
    const bool firstIsTail = tier->conveyors.At(ends[0]->GetPosition() + ends[0]->direction) != nullptr;
    portals.JoinEnds(*ends[firstIsTail ? 1 : 0], *ends[firstIsTail ? 0 : 1]);
    return true;
}

}  // namespace tools
