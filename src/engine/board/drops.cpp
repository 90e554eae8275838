/*
 * Moves pieces into the empty cells of the board and times the animations that show it.
 * DropElements runs a DropPass, which decides who goes where by taking turns between falls and
 * slides and hands each move to DropElementTo. That works out start and pace, changes the piece's
 * place at once, and leaves the picture to Fall or Teleport. lastDropDuration carries the pace
 * from step to step, with 0 for a piece at rest. justDropped bars a piece from a second move, so
 * ResetJustDropped has to run before a later pass can move it again.
 */
#include "engine/board/drops.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <iterator>

#include "engine/board/board.h"
#include "engine/board/board_rooms.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace engine {
namespace {

struct DropData {
    M3Element* Element = nullptr;
    M3Direction Gravity = M3Direction::Down;  // of the cell that the piece leaves
    M3DropType DropType = M3DropType::kDown;
};

// One pass over the board, in which every piece moves by at most one cell.
class DropPass {
public:
    explicit DropPass(BoardRooms& allRooms) : rooms(allRooms), board(allRooms.board) {}

    // Slides put the cells they leave into fallTargets, so falls get another turn until no slide
    // opens a new hole. This comes to an end because a piece that slid is marked as dropped and
    // can't slide again.
    bool Run() {
        for (const Position at : board.EnumerateCoordinates())
            if (board.GetCellAt(at) && !board.GetElementAt(at)) fallTargets.push_back(at);
        bool moved = false;
        while (!fallTargets.empty()) {
            moved |= FallPass();
            moved |= SlidePass();
        }
        return moved;
    }

private:
    // Works off all the straight falls before any slide is tried, so a slide gets only what they
    // leave open.
    bool FallPass() {
        bool moved = false;
        while (!fallTargets.empty()) {
            const Position target = fallTargets.front();
            fallTargets.pop_front();
            moved |= FillChainAbove(target);
        }
        return moved;
    }

    // A piece falls into the hole and leaves another hole for the piece above it. The one that is left on top may be
    // filled by a slide.
    bool FillChainAbove(Position hole) {
        // A place to pass or land in, with the piece and direction found for it.
        struct Step {
            Position to;
            DropData drop;
        };
        std::vector<Step> held;  // places that a piece passes through when the rule holds back the piece below it
        bool moved = false;
        // Say A is the hole, B above it holds a piece that the rule holds back, and C above that
        // holds a free one. The first round only notes A, the second adds B; then the piece from C
        // goes to B and on to A, while the one in B stays. Without such a rule, held has one entry
        // at a time and each piece moves by one cell.
        while (const auto drop = FindElementToDrop(hole)) {
            const Position from = drop->Element->GetPosition();
            held.push_back({hole, *drop});
            if (!rooms.Rule().IsDropShouldSkipBonus(from)) {
                const Step landing = held.front();
                // Runs from the last entry to the first, which is the way down. The grid isn't
                // updated on the way, as that would wipe out the held pieces that are passed; only
                // the start and the landing are written below.
                for (; !held.empty(); held.pop_back())
                    rooms.drops.DropElementTo(*drop->Element, held.back().to, held.back().drop.DropType, false);
                board.SetElementAt(from, nullptr);
                board.SetElementAt(landing.to, drop->Element);
                drop->Element->justDropped = true;
                drop->Element->animationGravity = landing.drop.Gravity;
                moved = true;
            }
            hole = from;
        }
        // No piece can fall into this last hole, so it waits for SlidePass, provided that the rule
        // allows slides and something flows into it.
        if (rooms.Rule().IsSlideAllowed() && rooms.flow.FlowInto(hole)) slideTargets.push_back(hole);
        return moved;
    }

    // Pieces that cover several cells are left out, because this pass moves single cells.
    bool CanDrop(const M3Element* piece) const {
        return piece && !piece->justDropped && !IsMulticellKind(piece->kind) && board.IsElementCanFallDown(*piece);
    }

    // A portal comes before the cells above: the piece at its entrance goes first if it may leave.
    // If it may not, the search goes on with the feeders, of which the first one with a piece
    // ready to drop wins. Portals of a conveyor don't count here.
    std::optional<DropData> FindElementToDrop(Position hole) const {
        const M3Cell* cell = board.GetCellAt(hole);
        if (cell && cell->portalExit && !rooms.flow.isPortalBelongToConveyor(*cell)) {
            const M3Cell& entrance = *cell->portalExit->pair->cell;
            M3Element* piece = board.GetElementAt(entrance.GetPosition());
            if (CanDrop(piece) && !rooms.flow.HasWallBetweenPortals(*cell) && rooms.flow.isPortalTeleportAllowed(*cell))
                return DropData{piece, entrance.gravity, M3DropType::kTeleport};
        }
        const FlowConfig* flow = rooms.flow.FlowInto(hole);
        if (!flow) return std::nullopt;
        for (const M3Cell* feeder : flow->FallFrom)
            if (M3Element* piece = board.GetElementAt(feeder->GetPosition()); CanDrop(piece))
                return DropData{piece, feeder->gravity, M3DropType::kDown};
        return std::nullopt;
    }

    bool SlidePass() {
        bool moved = false;
        // The exchange leaves the list empty for the holes that the next falls will find.
        for (const Position at : std::exchange(slideTargets, {})) {
            M3Cell* target = board.GetCellAt(at);
            const FlowConfig* flow = rooms.flow.FlowInto(at);
            // The cell may have got a piece since it was listed.
            if (!target || !flow || board.GetElementAt(at)) continue;
            // In a cell with lastSideFallIsLeft set, the sides take turns: a slide of the left
            // type clears lastInsideFallIsLeft, so right is tried first next time, and a slide of
            // the right type sets it again. Otherwise left always goes first.
            const bool rightFirst = target->lastSideFallIsLeft && !target->lastInsideFallIsLeft;
            const std::pair left{flow->LeftSlideFrom, M3DropType::kSlideLeft};
            const std::pair right{flow->RightSlideFrom, M3DropType::kSlideRight};
            for (const auto& [from, type] : {rightFirst ? right : left, rightFirst ? left : right}) {
                // A side without a piece that can slide leaves the turn to the other.
                if (!CanSlideFrom(from)) continue;
                if (!SomeElementsWillFallTo(*target)) {
                    SlideElement(*from, *target, type);
                    moved = true;
                }
                break;  // what will still fall into the cell keeps the other side out, too
            }
        }
        return moved;
    }

    bool CanSlideFrom(const M3Cell* from) const {
        const M3Element* piece = from ? board.GetElementAt(from->GetPosition()) : nullptr;
        return piece && !piece->justDropped && board.IsElementCanSlideDown(*piece);
    }

    // The piece is looked up before the move, since the grid has nothing at from afterwards. Which
    // side it took is noted in both cells for later choices, and the cell it left is queued so
    // that pieces above can fall into it.
    void SlideElement(M3Cell& from, M3Cell& to, M3DropType type) {
        M3Element& piece = *board.GetElementAt(from.GetPosition());
        rooms.drops.DropElementTo(piece, to.GetPosition(), type, true);
        from.lastSideFallIsLeft = type == M3DropType::kSlideLeft;
        to.lastInsideFallIsLeft = type != M3DropType::kSlideLeft;
        piece.justDropped = true;
        piece.animationGravity = from.gravity;
        fallTargets.push_back(from.GetPosition());
    }

    // Searches upstream through empty cells for the piece or spawner that would arrive first. The
    // first piece found settles the answer, even if it can't fall and other cells are still
    // waiting. An empty cell with a spawner means yes, and running out of cells means no.
    bool SomeElementsWillFallTo(const M3Cell& target) const {
        if (target.hasSpawner) return true;
        std::deque<const M3Cell*> work;
        // Portals and slides can lead back to a cell, so each is added once or the search might
        // not end.
        Grid<bool> visited(board.MaxRows(), board.MaxColumns());
        const auto add = [&](const M3Cell* cell, bool nearest) {
            if (!cell || visited.At(cell->GetPosition())) return;
            visited.Set(cell->GetPosition(), true);
            // Straight feeders and portals go to the front and sides to the back, so a side is
            // looked at only when the straight way has nothing more to offer.
            nearest ? work.push_front(cell) : work.push_back(cell);
        };
        // Starts with the straight feeders alone; the sides of the target are what the caller is
        // deciding about.
        if (const FlowConfig* flow = rooms.flow.FlowInto(target.GetPosition()))
            std::ranges::copy(flow->FallFrom, std::front_inserter(work));
        while (!work.empty()) {
            const M3Cell& cell = *work.front();
            work.pop_front();
            if (const M3Element* piece = board.GetElementAt(cell.GetPosition()))
                return board.IsElementCanFallDown(*piece);
            if (cell.hasSpawner) return true;
            if (const FlowConfig* flow = rooms.flow.FlowInto(cell.GetPosition())) {
                for (const M3Cell* feeder : flow->FallFrom) add(feeder, true);
                if (rooms.Rule().IsSlideAllowed()) {
                    add(flow->LeftSlideFrom, false);
                    add(flow->RightSlideFrom, false);
                }
            }
            if (cell.portalExit && !rooms.flow.isPortalBelongToConveyor(cell) &&
                !rooms.flow.HasWallBetweenPortals(cell))
                add(cell.portalExit->pair->cell, true);
        }
        return false;
    }

    BoardRooms& rooms;
    Board& board;
    // Empty cells to be filled from above or through a portal.
    std::deque<Position> fallTargets;
    // Holes at the upper end of a chain, which no fall could fill.
    std::vector<Position> slideTargets;
};

bool IsSlide(M3DropType type) { return type == M3DropType::kSlideLeft || type == M3DropType::kSlideRight; }

}  // namespace

// A piece that didn't move in this pass has come to rest, so its fall is ended here, with the
// landing shown if it had dropped before. The marks of the moved ones stay set until
// ResetJustDropped.
bool Drops::DropElements() {
    const bool moved = DropPass(rooms).Run();
    for (M3Element* piece : rooms.board.EnumerateElements())
        if (!piece->justDropped) ResetFallingForElement(*piece, true);
    return moved;
}

void Drops::ResetJustDropped() {
    for (M3Element* piece : rooms.board.Elements())
        if (piece) piece->justDropped = false;
}

// The pace goes back to rest in any case. The counts of cells are cleared only along with a
// landing animation, so without one a later reset can still show it.
void Drops::ResetFallingForElement(M3Element& piece, bool animate) {
    if (animate && piece.cellsDropped > 0) {
        rooms.visualizer.AnimateFallEnd(piece);
        piece.cellsDropped = 0;
        piece.cellsSlided = 0;
    }
    piece.lastDropDuration = 0;
    piece.lastDropIsSlide = false;
    piece.lastSlideIsLeft = false;
}

// For a piece whose move is timed by the caller. It can be selected from the moment its move ends,
// and the counted cell makes a later reset show the landing.
void Drops::SetElementDropFlow(M3Element& piece, const M3Cell& cell, double lastDropDuration, double totalDuration) {
    piece.lastDropDuration = lastDropDuration;
    piece.flowDelay = cell.flowDelay + totalDuration;
    piece.selectionAvailableDelay = piece.flowDelay;
    ++piece.cellsDropped;
}

// A diagonal step counts as one: from row 3, column 2 to row 4, column 3 is 1.
int Drops::CalcMaxDistance(Position from, Position to) {
    return std::max(std::abs(from.Row - to.Row), std::abs(from.Column - to.Column));
}

// lastDuration comes in as the time for the first cell and goes out as that for the last. With
// 0.1, a slowdown of 0.9, a lower minimum and a distance of 3, the sum is 0.1 + 0.09 + 0.081 =
// 0.271, and 0.081 is handed back. A distance of 1 or less gives lastDuration unchanged.
double Drops::CalcDropDuration(int distance, double& lastDuration) const {
    double sum = lastDuration;
    for (; distance > 1; --distance) {
        lastDuration = std::max(rooms.Timings().MinDropTime, lastDuration * rooms.Timings().DropSlowdown);
        sum += lastDuration;
    }
    return sum;
}

void Drops::DropElementTo(M3Element& piece, Position to, M3DropType dropType, bool updateArray) {
    const M3BoardTimingsConfig& timings = rooms.Timings();
    Board& board = rooms.board;
    const Position fromPosition = piece.GetPosition();
    // Both places must have an entry in the grid of cells, even for an exit, as both are
    // dereferenced.
    M3Cell& from = *board.Cells().At(fromPosition);
    M3Cell& target = *board.Cells().At(to);

    double start = piece.flowDelay;
    if (dropType != M3DropType::kExit) start = rooms.mainFlow.GetRealDelay(piece, target);
    // A start later than the end of the last move means that the piece had to wait, so it falls
    // from rest again. The landing is shown only if the wait is long enough for the whole bounce;
    // the tolerance takes up rounding. This must come before lastStep is read, because the reset
    // sets it to 0.
    if (start > piece.flowDelay + DropCalculationError)
        ResetFallingForElement(piece, start - piece.flowDelay >= rooms.visualizer.timings.SumBounceDuration);
    if (piece.kind == M3ElementKind::Souvenir)
        rooms.mainFlow.InsertCallback(start, [this] { rooms.conductor.HideTaskTooltip(); });

    const double lastStep = piece.lastDropDuration;
    // NextStepDuration still needs the old lastDropDuration, which is overwritten further down.
    // The minimum keeps a long fall from speeding up without end.
    double step = std::max(NextStepDuration(piece, dropType, start), timings.MinDropTime);
    const bool startsFromRest = lastStep == 0 && !IsSlide(dropType);
    // The jump is asked for last, since asking already puts it into the main flow. Without a view
    // there is no jump, and the start isn't put off.
    if (startsFromRest && board.IsElementJumpBeforeDrop(piece) && timings.JumpBeforeFallDuration > 0 &&
        AnimateElementJumpBeforeDrop(piece, start, {}, true))
        start += timings.JumpBeforeFallDuration;
    const double spawnerTaken = startsFromRest && from.hasSpawner ? timings.JumpBeforeFallDuration : 0;

    piece.row = to.Row;
    piece.col = to.Column;
    piece.lastDropDuration = step;
    ++piece.cellsDropped;
    // FillChainAbove passes false and writes the grid itself. A piece that exits is taken out of
    // the grid and put nowhere.
    if (updateArray) {
        board.SetElementAt(fromPosition, nullptr);
        if (dropType != M3DropType::kExit) board.SetElementAt(to, &piece);
    }
    // The cell that is left becomes available a little after the piece sets off. With a start of
    // 1.0, a DropDelay of 0.05 and 0.1 for a jump at a spawner, it gets 1.15.
    from.flowDelay = start + timings.DropDelay + spawnerTaken;

    if (dropType == M3DropType::kTeleport)
        Teleport(piece, from, target, start, step);
    else
        Fall(piece, fromPosition, to, start, step, lastStep == 0);
}

// A piece that keeps falling takes ever shorter steps; turning aside costs some of the pace.
double Drops::NextStepDuration(M3Element& piece, M3DropType dropType, double start) {
    // Besides finding the time, this updates the slide marks of the piece and starts a new pose
    // when the kind of movement changes; lastDropDuration is left to the caller.
    const M3BoardTimingsConfig& timings = rooms.Timings();
    const double last = piece.lastDropDuration;
    const bool wasSlide = piece.lastDropIsSlide;
    if (IsSlide(dropType)) {
        const bool isLeft = dropType == M3DropType::kSlideLeft;
        // A slide that goes on to the same side keeps its animation.
        if (!wasSlide || piece.lastSlideIsLeft != isLeft) rooms.visualizer.AnimateSlide(piece, dropType, start);
        piece.lastDropIsSlide = true;
        piece.lastSlideIsLeft = isLeft;
        ++piece.cellsSlided;
        if (last == 0) return timings.DropTime * FallToSlideMultiplier;
        return wasSlide ? last * SlideTimeMultiplier : last * SlideToFallMultiplier * SlideTimeMultiplier;
    }
    piece.cellsSlided = 0;
    piece.lastDropIsSlide = false;
    if (last == 0 || wasSlide) rooms.visualizer.AnimateFalling(piece, start, wasSlide);
    if (last == 0) return timings.DropTime;
    // The division takes back the factor that a fall took on when it turned into a slide. If that
    // factor is 1.2, a step of 0.1 becomes 0.12 for the slide, before SlideTimeMultiplier, and
    // 0.12 / 1.2 is 0.1 again before the slowdown.
    return wasSlide ? last / SlideToFallMultiplier * timings.DropSlowdown : last * timings.DropSlowdown;
}

void Drops::Fall(M3Element& piece, Position from, Position to, double start, double step, bool isFromRest) {
    // step is changed by this call to the time of the last cell, which is the pace for the next
    // move and also sets the time of the sound.
    const double duration = CalcDropDuration(CalcMaxDistance(from, to), step);
    piece.lastDropDuration = step;
    // Only the first step eases in. Later ones are linear, so that they join without a jerk.
    CreateElementMoveTween(piece, duration, start, rooms.board.GenerateM3Position(to), to.Row,
                           isFromRest ? rooms.visualizer.timings.FallStartEase : platform::Ease::Linear);
    if (piece.kind == M3ElementKind::Souvenir) rooms.visualizer.PlayViewSound(piece, ViewSound::Activate);
    platform::Sequence sound = rooms.mainFlow.NewSequenceBeside();
    // The check comes one step after the move ends. If the piece has gone on falling by then,
    // another Fall has raised its count: of two steps with 1 and 2, the first finds 2 and stays
    // silent. Knocks is asked for a real landing alone, so passing pieces don't touch the column's
    // time.
    sound.Insert(start + step + duration, [this, &piece, column = to.Column, own = ++fallSteps[&piece]] {
        const bool isLanding = own == fallSteps[&piece];
        rooms.soundManager.PlaySound("Marbles drop"_sound, {.isHeard = isLanding && Knocks(column)});
    });
    sound.Play();
}

// Pieces that land on each other in one go are one fall, of which the first is heard.
bool Drops::Knocks(int column) {
    constexpr double LongestPause = 0.3;
    const double now = platform::Clock::Now();
    // The time is renewed by each landing, heard or not. Landings at 1.0, 1.2 and 1.4 are one
    // fall, because each pause is 0.2, though the last comes 0.4 after the first.
    const auto [landing, isFirst] = landings.try_emplace(column, now);
    const bool isNewFall = isFirst || std::abs(now - landing->second) > LongestPause;
    landing->second = now;
    return isNewFall;
}

void Drops::Teleport(M3Element& piece, M3Cell& from, M3Cell& target, double start, double step) {
    piece.canWakeUp = false;
    // The piece already has the row and column of the exit, so the place where it vanishes is
    // worked out from the cell it left.
    const Position beyond = from.GetPosition() + ToPosition(from.gravity);
    const platform::Vector2 vanishing = GenerateM3TeleportPosition(beyond, from.gravity, TeleportOutAddPos);
    const double covered = std::abs(vanishing.y - rooms.board.GenerateM3Position(beyond).y) / CellPitch;
    // The way out is shorter than a full cell by the shift of the vanishing point. If that covers
    // a quarter of a cell, a step of 0.2 leaves 0.15 for the way out. The way in then gets a full
    // step and starts when the way out ends.
    const double outDuration = step * (1 - covered);
    CreateElementMoveTween(piece, outDuration, start, vanishing, target.row, platform::Ease::Linear);
    CreateElementTeleportOutTween(piece, outDuration, start, true);
    rooms.visualizer.HandleTeleportedElement(piece, start + outDuration, from);
    rooms.visualizer.CreateElementView(piece);
    CreateElementTeleportInTween(piece, target, target.gravity, step, start + outDuration);
}

void Drops::CreateElementMoveTween(M3Element& piece, double duration, double delay, platform::Vector2 target,
                                   int sortRow, platform::Ease ease, bool changeSortOrder) {
    platform::Tween move =
        rooms.visualizer.CreateElementMoveTween(piece, duration, target, sortRow, ease, changeSortOrder);
    // Without a view the delays of the piece stay as they were, too.
    if (!move) {
        platform::LogWarning("No view for element move tween");
        return;
    }
    rooms.mainFlow.Insert(delay, move);
    // The end of this move is where DropElementTo starts from next time.
    piece.flowDelay = duration + delay;
    piece.selectionAvailableDelay = duration + delay;
}

// Without useMainFlow the tween is only handed back, and the caller has to place it. An empty
// result tells the caller that no jump will be seen.
platform::Tween Drops::AnimateElementJumpBeforeDrop(M3Element& piece, double delay, platform::Vector2 offset,
                                                    bool useMainFlow) {
    platform::Tween jump = rooms.visualizer.CreateJumpBeforeDropTween(piece, offset);
    if (!jump)
        platform::LogWarning("No view for jump before drop");
    else if (useMainFlow)
        rooms.mainFlow.Insert(delay, jump);
    return jump;
}

// The vanishing is a callback set off at delay, not a tween in the main flow; without useMainFlow
// the caller has to run it.
std::function<void()> Drops::CreateElementTeleportOutTween(M3Element& piece, double duration, double delay,
                                                           bool useMainFlow) {
    std::function<void()> vanish = rooms.visualizer.CreateTeleportOutTween(piece, duration);
    if (!vanish)
        platform::LogWarning("No view for teleport out tween");
    else if (useMainFlow)
        rooms.mainFlow.InsertCallback(delay, vanish);
    return vanish;
}

void Drops::CreateElementTeleportInTween(M3Element& piece, M3Cell& to, M3Direction direction, double duration,
                                         double delay) {
    // Replaces the time that the way out had set, so the next move waits until the piece has
    // arrived.
    if (const auto arrival = rooms.visualizer.AnimateTeleportIn(piece, to, direction, duration, delay))
        piece.flowDelay = arrival->time;
    else
        platform::LogWarning("No view for teleport in tween");
}

// The shift is given along y and turned with the gravity, so one constant serves each direction.
platform::Vector2 Drops::GenerateM3TeleportPosition(Position at, M3Direction direction, double addPos) const {
    return rooms.board.GenerateM3Position(at) + Rotate(direction, platform::Vector2{0, addPos});
}

}  // namespace engine
