/*
 * Plays the steps of two heart halves that travel, join or take damage. A method gets a step with
 * its own delay and plans the parts of the animation at offsets from it, so it returns long before
 * they play. The views of halves are mostly looked up when a part begins, because a piece may lose
 * its view while it waits. The views of the ways between halves are kept apart in
 * m_heartLineViews, by line. The planned parts point at pieces and lines, which must therefore
 * live until the last part has run.
 */
#include "board_view/visualizer/heart_chains.h"

#include "board_view/effects/heart_tail.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/asked_names.h"

namespace board_view {
namespace {

constexpr double DamageHighlightDelay = 0.2;
constexpr double DamageHighlightInDuration = 0.134;
constexpr double DamageHighlightOutDuration = 0.5;
constexpr double ConnectStaticDelay = 0.134;
constexpr double ConnectWayRemoveDuration = 0.5;
// A small gap that keeps two events in order when their times would otherwise be equal.
constexpr double Moment = 0.01;
constexpr int RowsOverAnObstacle = 3;

}  // namespace

// Null stands both for a piece without a view and for a piece whose view is not a heart, so
// callers need one test.
M3BaseHeartView* HeartChains::HalfOf(const M3Element& element) const {
    const M3ElementView* view = GetElementView(element);
    return view ? dynamic_cast<M3BaseHeartView*>(view->GetElemView()) : nullptr;
}

M3BaseHeartView* HeartChains::WayOf(const engine::M3HeartsLine& way) const {
    const M3ElementView* view = m_heartLineViews.Find(way);
    return view ? dynamic_cast<M3BaseHeartView*>(view->GetElemView()) : nullptr;
}

// The half is looked up after the delay, and the deed is skipped if it is gone. The element is
// captured by reference, the deed by copy.
template <typename Deed>
void HeartChains::WithHalf(const M3Element& element, double delay, Deed deed) const {
    At(delay, [this, &element, deed] {
        if (M3BaseHeartView* half = HalfOf(element)) deed(*half);
    });
}

// The piece is drawn in the order of the given square but does not move there.
void HeartChains::SetOrder(const M3Element& element, Position likeAt) const {
    if (M3ElementView* view = GetElementView(element)) view->SetSortOrder(SortOrderAt(likeAt));
}

// A streak that follows a half to its next square.
void HeartChains::ShowHeartTailEffect(const engine::HeartStep& step, double delay, double duration) {
    const Spawned<M3Effect> tail = CreateEffect("HeartTail"_template, GenerateM3Position(step.from));
    if (!tail) return;
    tail->SetSortOrder(SortOrderAt(step.to));
    At(delay, [tail, duration, direction = step.direction] {
        if (auto* streak = dynamic_cast<M3HearthTailView*>(tail.Get())) streak->Show(direction, duration);
    });
    // The streak arrives a moment before its time is up: with a duration of 0.3 it travels for
    // 0.29. The duration must be longer than Moment.
    rooms->Insert(delay, platform::MoveTo(*tail.GetObject(), GenerateM3Position(step.to)).Over(duration - Moment));
}

void HeartChains::AnimateHeartSwap(const engine::HeartStep& step) {
    const double fade = timings.HeartSwapAnimDuration;
    const engine::M3HeartsLine* target = &step.targetLine;
    const engine::M3HeartsLine* end = &step.endLine;
    // The old view is taken out of the map so that a new one can be made for the same line. For a
    // while both exist, the old one fading out and the new one fading in.
    const Spawned<M3ElementView> old = m_heartLineViews.Take(*target);
    if (old) CreateHeartWayView(const_cast<engine::M3HeartsLine&>(*target));

    WithHalf(step.half, step.delay,
             [direction = step.direction](M3BaseHeartView& half) { half.AnimateSwap(direction); });
    At(step.delay, [this, old, target, end, fade] {
        if (M3BaseHeartView* leaving = WayOf(*end)) leaving->AnimateHeartWayFade(fade, false);
        if (auto* way = old ? dynamic_cast<M3BaseHeartView*>(old->GetElemView()) : nullptr)
            way->AnimateHeartWayFade(fade, false);
        if (!old) return;
        if (M3BaseHeartView* arriving = WayOf(*target)) {
            // The alignment is set before the fade begins, so the new way does not appear with the
            // wrong one.
            arriving->SetViewAlignment(target->alignment);
            arriving->AnimateHeartWayFade(fade, true);
        }
    });
    // The highlight spends half of the move rising and half falling. A move of 0.4 gives 0.2 and
    // 0.2.
    WithHalf(
        step.half, step.delay + timings.HeartSwapMoveDelay,
        [half = timings.HeartSwapMoveDuration / 2](M3BaseHeartView& view) { view.AnimateHeartHighlight(half, half); });
    ShowHeartTailEffect(step, step.delay + timings.HeartSwapMoveDelay, timings.HeartSwapMoveDuration);
    At(step.delay + fade, [this, old, target, end] {
        if (M3BaseHeartView* way = WayOf(*target)) way->SetViewAlignment(target->alignment);
        RemoveHeartWay(*end);
        // The old view goes by its handle, since the map now leads to the new view of that line.
        if (old) Remove(*old.GetObject());
    });
}

// Returns the time at which the piece is back at full size. With a delay of 0.2 and a duration of
// 0.3 it shrinks from 0.2 to 0.5, grows from 0.51 and is whole at 0.81.
double HeartChains::AnimateHeartSwapScale(M3Element& element, double scaleDuration, double scaleDelay) {
    const auto scaleTo = [this, &element, scaleDuration](double delay, Vector2 scale) {
        // The view is held from the time of the call, not looked up later, so both halves of the
        // movement act on the same view. The piece and its cover are scaled, and the composite
        // around them keeps its size.
        At(delay, [view = m_elementViews.Held(element), scaleDuration, scale] {
            if (!view) return;
            for (M3BaseView* shown : {view->GetElemView(), view->BlockerView()})
                if (shown)
                    platform::ScaleTo(shown->GetObject(), scale).Over(scaleDuration).With(Ease::InOutSine).Play();
        });
    };
    const double back = scaleDelay + scaleDuration + Moment;
    scaleTo(scaleDelay, {});
    scaleTo(back, {1, 1});
    return back + scaleDuration;
}

// Returns the time of joining, when both halves are replaced by one sparkle. If the other piece
// has no half to show, the moving half still plays its part and the joining still happens.
double HeartChains::AnimateHeartConnect(const engine::HeartStep& step, M3Element& other, bool isHead) {
    const double start = step.delay;
    M3Element* moving = &step.half;
    const engine::M3HeartsLine* ways[] = {&step.endLine, &step.targetLine};
    WithHalf(*moving, start, [direction = step.direction, isHead](M3BaseHeartView& half) {
        half.AnimateConnectDynamic(direction, isHead);
    });
    if (HalfOf(other)) {
        const Position beside{moving->row, moving->col + 1};
        // A half that came down from a smaller row lets the other one pass in front; otherwise the
        // moving half is in front. Coming from row 2 to row 3, the other is raised. This is
        // decided now, not when the callback runs.
        const M3Element* raised = step.from.Row < moving->row ? &other : moving;
        At(start + timings.HeartConnectDynamicMoveDelay, [this, moving, &other, raised, beside, first = ways[0],
                                                          second = ways[1]] {
            SetOrder(*raised, beside);
            for (const M3Element* half : {static_cast<const M3Element*>(moving), static_cast<const M3Element*>(&other)})
                if (M3BaseHeartView* view = HalfOf(*half))
                    view->AnimateHeartHighlight(timings.HeartConnectDynamicMoveDuration / 2, 0);
            for (const engine::M3HeartsLine* way : {first, second})
                if (M3BaseHeartView* view = WayOf(*way)) view->AnimateHeartWayFade(ConnectWayRemoveDuration, false);
        });
        // The ways are removed when their fade of ConnectWayRemoveDuration is over. Removing them
        // sooner would cut it short.
        At(start + timings.HeartConnectDynamicMoveDelay + ConnectWayRemoveDuration,
           [this, first = ways[0], second = ways[1]] {
               RemoveHeartWay(*first);
               RemoveHeartWay(*second);
           });
        // The waiting half gets the opposite of isHead, so that one is the head and the other is
        // not.
        WithHalf(other, start + ConnectStaticDelay,
                 [isHead](M3BaseHeartView& half) { half.AnimateConnectStatic(!isHead); });
    }
    // The joining follows the flowDelay of the moving piece and not step.delay, so it falls after
    // the piece's own movement.
    const double joined = moving->flowDelay + Moment;
    At(joined, [this, moving, &other, target = ways[1]] {
        RemoveHeartWay(*target);
        // The sparkle must come before the removals: ShowWholeHeart shows nothing unless both
        // halves still have views.
        ShowWholeHeart(*moving, other);
        TryRemoveM3ElementViewForElem(*moving);
        TryRemoveM3ElementViewForElem(other);
    });
    return joined;
}

void HeartChains::ShowWholeHeart(const M3Element& half, const M3Element& other) {
    const ViewName name = PresentLook().CreateDestroyViewProto(M3ElementKind::Heart, engine::M3Color::None, 1);
    if (!HalfOf(half) || !HalfOf(other) || name.empty()) return;
    const Spawned<M3DestroyView> sparkle = Match3Pool().Spawn<M3DestroyView>(name);
    if (!sparkle) return;
    sparkle->SetSortOrder(SortOrderAt(half.GetPosition()) + 1);
    // The sparkle stands halfway between the halves as they are seen: for x at 100 and 200 it is
    // placed at 150.
    Keep(sparkle, (GetVisualPosition(half) + GetVisualPosition(other)) / 2);
}

// The delays count from the step's own: the highlight begins 0.2 later, rises for 0.134 and fades
// for 0.5, so it ends at 0.834.
void HeartChains::AnimateHeartDamage(const engine::HeartStep& step) {
    const M3Element* half = &step.half;
    const Position at = step.from;
    WithHalf(*half, step.delay,
             [this, half, at, obstacle = step.to.Row, direction = step.direction](M3BaseHeartView& view) {
                 view.AnimateDamage(direction);
                 // The half is raised when its row is not smaller than the obstacle's. From row 5
                 // against an obstacle in row 4, it is drawn as if in row 8.
                 if (at.Row >= obstacle) SetOrder(*half, {at.Row + RowsOverAnObstacle, at.Column});
             });
    WithHalf(*half, step.delay + DamageHighlightDelay, [](M3BaseHeartView& view) {
        view.AnimateHeartHighlight(DamageHighlightInDuration, DamageHighlightOutDuration);
    });
    // The order of the starting square is set again whether or not the half was raised, so no flag
    // needs to be carried along.
    At(step.delay + timings.HeartDamageAnimDuration, [this, half, at] { SetOrder(*half, at); });
}

void HeartChains::AnimateConveyorTurn() {
    for (M3BaseConveyorView* belt : m_conveyorViews.All()) belt->AnimateIdle(true);
}

}  // namespace board_view
