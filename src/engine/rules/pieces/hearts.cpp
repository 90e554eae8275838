/*
 * Moves the two halves of a heart towards each other along a shared list of way points. Hits wait
 * in delayedDamage, and MoveHeart spends them one by one: it builds a Step and, depending on what
 * stands on the next way point, swaps places, joins the halves or hits the obstacle. A half that
 * moves removes its way point from its own end of the list, so the list shrinks until the halves
 * meet. After hitting an obstacle, a half queues a new hit for itself, and the attempts map keeps
 * that from going on without end.
 */
#include "engine/rules/pieces/hearts.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr int HitsOnAnObstacle = 10;
constexpr double NextAttemptDelay = 1;

M3Direction DirectionOf(Position from, Position to) {
    // Columns are compared first, so a diagonal pair would count as horizontal. Column 3 to 4 in
    // one row gives Right; the same place twice gives Center.
    if (to.Column != from.Column) return to.Column > from.Column ? M3Direction::Right : M3Direction::Left;
    if (to.Row != from.Row) return to.Row > from.Row ? M3Direction::Down : M3Direction::Up;
    return M3Direction::Center;
}

// The blocker's lives are included so that damage to it counts as progress: 2 lives under a
// blocker with 1 make 3, and 2 once the blocker is gone.
int FullLives(const M3Element& element) { return element.lives + (element.blocker ? element.blocker->lives : 0); }

}  // namespace

// One half that is to move to the next way point.
struct Hearts::Step {
    M3HeartsElem& heart;
    // The head is the heart element itself and walks from the front of the way; its paired half
    // walks from the back.
    bool isHead;
    M3Element& half;
    M3Element& other;
    const M3HeartsLine& endLine;
    const M3HeartsLine& targetLine;
    // Swap and Connect raise this when the other piece is still busy, so it must be final before
    // Shown is called.
    double delay;
    Position target = targetLine.GetPosition();

    // Reads the present position of the half. Once the half has been set on the target, both
    // places would be equal and the direction would be Center.
    HeartStep Shown() const {
        const Position from = half.GetPosition();
        return {half, from, target, endLine, targetLine, delay, DirectionOf(from, target)};
    }
};

void Hearts::Reset(bool) {
    hearts.clear();
    attempts.clear();
}

void Hearts::TakeTier() {
    for (M3Element* element : rooms.board.Elements()) {
        auto* heart = dynamic_cast<M3HeartsElem*>(element);
        // The cast gives null for an empty slot as well as for other pieces. The second half is
        // not listed here; it is reached through PairedHeart.
        if (!heart) continue;
        heart->CalcHeartWayAlignment();
        for (M3HeartsLine* line : heart->wayPoints) rooms.board.SetWayAt(line->GetPosition(), line);
        hearts.push_back(heart);
    }
}

// Looks at the first heart only. Two way points are the places of the two halves, so the next step
// joins them.
bool Hearts::IsCloseToMeeting() const { return !hearts.empty() && hearts.front()->wayPoints.size() == 2; }

Hearts::HeartTurnAction Hearts::HeartActionTypeForElement(const M3Element* element) {
    if (!element) return HeartTurnAction::Swap;
    // The blocker is checked before the kind: a piece that would yield still has to be hit while
    // something covers it.
    if (element->blocker) return HeartTurnAction::Damage;
    switch (TraitsOf(element->kind).heart) {
        case PieceTraits::Yields:
            return HeartTurnAction::Swap;
        case PieceTraits::Resists:
            return HeartTurnAction::PseudoDamage;
        case PieceTraits::Meets:
            return HeartTurnAction::Connect;
        case PieceTraits::Breaks:
            break;
    }
    return HeartTurnAction::Damage;
}

bool Hearts::HeartsTurn() {
    bool moved = false;
    // Goes over a copy, because Connect removes a heart from the list during the loop.
    for (M3HeartsElem* heart : std::vector(hearts)) moved |= MoveHeart(*heart);
    return moved;
}

bool Hearts::MoveHeart(M3HeartsElem& heart) {
    bool moved = false;
    // Two way points are needed for a next one to exist. With four, a head step leaves three, a
    // step from the back leaves two, and the next one joins the halves and leaves one, which ends
    // the loop even if hits remain.
    while (heart.wayPoints.size() >= 2 && !heart.delayedDamage.empty()) {
        const M3HeartDelayedDamage hit = heart.delayedDamage.front();
        // The hit is removed before it is acted on, so it is spent even when the half has no view
        // or cannot move.
        heart.delayedDamage.erase(heart.delayedDamage.begin());
        M3Element& pair = *heart.PairedHeart();
        M3Element& half = hit.isHead ? heart : pair;
        if (!rooms.visualizer.HasHalfHeartView(half)) continue;
        const auto& way = heart.wayPoints;
        Step step{.heart = heart,
                  .isHead = hit.isHead,
                  .half = half,
                  .other = hit.isHead ? pair : heart,
                  .endLine = hit.isHead ? *way.front() : *way.back(),
                  .targetLine = hit.isHead ? *way[1] : *way[way.size() - 2],
                  .delay = std::max(hit.delay, half.flowDelay)};
        M3Element* inTheWay = rooms.board.GetElementAt(step.target);
        switch (HeartActionTypeForElement(inTheWay)) {
            case HeartTurnAction::Swap:
                Swap(step, inTheWay);
                moved = true;
                break;
            case HeartTurnAction::Connect:
                if (inTheWay != &step.other) break;  // a half of another heart, whose path crosses this one
                Connect(step);
                moved = true;
                break;
            case HeartTurnAction::Damage:
                if (!IsWorthAnAttempt(half, *inTheWay)) break;
                Damage(step, *inTheWay);
                return true;  // the other hits wait until the damage has been done
            case HeartTurnAction::PseudoDamage:
                break;
        }
    }
    return moved;
}

// Some pieces never give way. One that the last attempt has not hurt would be hit again without end.
bool Hearts::IsWorthAnAttempt(const M3Element& half, const M3Element& obstacle) {
    // A filler of a large piece is judged by the lives of its root.
    const M3Element* root =
        IsMulticellFillerKind(obstacle.kind) ? rooms.groups.FindRootOfMulticellElement(obstacle) : nullptr;
    const Attempt attempt{&obstacle, FullLives(root ? *root : obstacle)};
    const auto [last, isFirst] = attempts.try_emplace(&half, attempt);
    if (isFirst) return true;
    // With 3 lives the first attempt goes ahead. If 2 are left the next time, the new state is
    // stored and the half hits again; if there are still 2 after that, it gives up until the lives
    // or the obstacle change.
    if (last->second == attempt) return false;
    last->second = attempt;
    return true;
}

void Hearts::LeaveWayPoint(const Step& step, double freeAgain) {
    Board& board = rooms.board;
    auto& way = step.heart.wayPoints;
    // Must run while the half still has its old position, as that is the cell being emptied. The
    // cell stays reserved until the given time.
    const auto left = step.isHead ? way.begin() : way.end() - 1;
    board.SetWayAt((*left)->GetPosition(), nullptr);
    way.erase(left);
    board.SetElementAt(step.half.GetPosition(), nullptr);
    if (M3Cell* cell = board.GetCellAt(step.half.GetPosition())) cell->flowDelay = freeAgain;
}

void Hearts::Swap(Step& step, M3Element* swapped) {
    Board& board = rooms.board;
    const PresentationTimings& timings = rooms.visualizer.timings;
    const Position from = step.half.GetPosition();
    LeaveWayPoint(step, step.delay + timings.HeartSwapAnimDuration);
    if (swapped) {
        // A piece that is still moving delays the whole swap. On an empty cell this block is
        // skipped and only the half moves.
        step.delay = std::max(step.delay, swapped->flowDelay);
        board.MoveRemembered(*swapped, from);
        board.SetElementPosition(*swapped, from);

        constexpr double JumpDuration = 0.01;  // while it is too small to be seen
        // The piece shrinks during the first half of the move, jumps at its smallest and grows
        // again. With a move of 0.4, it jumps 0.2 after the start.
        const double shrinking = timings.HeartSwapMoveDuration / 2;
        const double start = step.delay + timings.HeartSwapMoveDelay;
        const double restored = rooms.visualizer.AnimateHeartSwapScale(*swapped, shrinking, start);
        rooms.drops.CreateElementMoveTween(*swapped, JumpDuration, start + shrinking, board.GenerateM3Position(from),
                                           from.Row - 1, platform::Ease::Linear);
        // Replaces the time set by LeaveWayPoint, because the cell is now taken by the swapped
        // piece until it has its full size again.
        if (M3Cell* cell = board.GetCellAt(from)) cell->flowDelay = restored;
    }
    rooms.visualizer.AnimateHeartSwap(step.Shown());
    board.SetElementPosition(step.half, step.target);
    rooms.drops.CreateElementMoveTween(step.half, timings.HeartSwapMoveDuration,
                                       step.delay + timings.HeartSwapMoveDelay, board.GenerateM3Position(step.target),
                                       step.target.Row + 1, platform::Ease::InOutSine);
    step.half.flowDelay += 0.1;
    // The way point was removed above, so the half now stands on the new end of the list, whose
    // picture has to fit its new neighbours.
    step.heart.CalcAlignmentForLineAt(step.isHead ? 0 : static_cast<int>(step.heart.wayPoints.size()) - 1);
}

void Hearts::Connect(Step& step) {
    Board& board = rooms.board;
    const PresentationTimings& timings = rooms.visualizer.timings;
    const M3ElementKind targetKind = step.other.kind;
    step.delay = std::max(step.delay, step.other.flowDelay);
    // Taken before the half moves, as it has to hold the old place.
    const HeartStep shown = step.Shown();
    LeaveWayPoint(step, step.delay + timings.HeartConnectDynamicDuration);

    board.SetElementPosition(step.half, step.target);
    rooms.drops.CreateElementMoveTween(
        step.half, timings.HeartConnectDynamicMoveDuration, step.delay + timings.HeartConnectDynamicMoveDelay,
        board.GenerateM3Position(step.target), step.target.Row, platform::Ease::InSine, false);
    step.half.flowDelay += 0.01;
    const double joined = rooms.visualizer.AnimateHeartConnect(shown, step.other, step.isHead);

    const platform::Vector2 place = board.ToWorld(board.GenerateM3Position(step.target) +
                                                  platform::Vector2{0, rooms.visualizer.GetDestroyOffset(targetKind)});
    // The effect and the destruction are both timed from the moment the halves are joined. The
    // place is captured by value because the callback runs after this method has returned.
    rooms.mainFlow.InsertCallback(joined + 0.01, [this, place] { rooms.ui.ShowHeartOutEffect(place); });
    rooms.destruction.OnElementDestroy(step.heart, M3DamageType::HeartsDestroyReason, step.target,
                                       joined + rooms.ui.GetHeartAnimationDuration());
    if (M3Cell* cell = board.GetCellAt(step.target)) cell->flowDelay = joined;
    // The last way point lies here, and LeaveWayPoint has cleared only the one the half came from.
    board.SetElementAt(step.target, nullptr);
    board.SetWayAt(step.target, nullptr);
    std::erase(hearts, &step.heart);
}

void Hearts::Damage(Step& step, M3Element& obstacle) {
    const PresentationTimings& timings = rooms.visualizer.timings;
    rooms.visualizer.AnimateHeartDamage(step.Shown());
    step.half.flowDelay = step.delay + timings.HeartDamageAnimDuration + 0.01;
    if (obstacle.kind == M3ElementKind::Ground)
        BreakGround(obstacle, step.half.flowDelay);
    else
        HitObstacle(obstacle, step.delay + timings.HeartDamageTimingDelay);
    // The half tries again in a later call, since MoveHeart returns right after this. The wait of
    // 1 is a minimum: if the half is busy until 1.4, the step starts at 1.4.
    step.heart.delayedDamage.emplace_back(NextAttemptDelay, step.isHead);
}

void Hearts::BreakGround(M3Element& ground, double delay) {
    const Position at = ground.GetPosition();
    rooms.destruction.OnElementDestroy(ground, M3DamageType::Default, at, delay);
    rooms.board.SetElementAt(at, nullptr);
    rooms.destruction.ShowBrokenGround(ground, delay);
}

void Hearts::HitObstacle(M3Element& obstacle, double delay) {
    // Nothing is hurt here, yet a new hit is still queued. IsWorthAnAttempt then sees unchanged
    // lives and ends the attempts.
    if (!rooms.damage.CanDamageElement(&obstacle)) return;
    M3Damage hit{.cell = obstacle.GetPosition(), .delay = delay};
    if (obstacle.kind == M3ElementKind::JewelryBox) {
        if (obstacle.lives != 1 && obstacle.lives != 2) return;
        hit.type = M3DamageType::RocketDamage;
        // With a delay of 3, a box with 2 lives is shown with 1 at 3 and takes the damage at 4.
        // With 1 life it is hit at 3.
        if (obstacle.lives == 2) {  // it opens first and breaks a second later
            constexpr double OpenFor = 1;
            hit.delay += OpenFor;
            rooms.mainFlow.InsertCallback(delay,
                                          [this, box = &obstacle] { rooms.visualizer.UpdateElemLives(*box, 1); });
        }
    }
    rooms.damage.AddDamageTo(hit, HitsOnAnObstacle);
}

}  // namespace engine
