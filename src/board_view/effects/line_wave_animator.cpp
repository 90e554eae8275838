/*
 * Draws a line from its object to Target as a smooth curve that can wave with time. Refresh lays
 * the control points, samples the curve up to Progress and hands the points to the line in local
 * coordinates. ResetPoints clears the control points and the drawing, so the next Refresh lays
 * them anew.
 */
#include "board_view/effects/line_wave_animator.h"

#include <algorithm>
#include <cmath>

#include "platform/clock.h"
#include "platform/object.h"
#include "platform/random.h"

namespace board_view {

using platform::Vector2;

void LineWaveAnimator::Enabled() {
    if (auto* found = GetObject().Find<stage::LineView>()) line = *found;
    if (RandomOffset) Offset = platform::Random::ForLooks().Real(-1, 1);
}

void LineWaveAnimator::LayControlPoints() {
    if (!controlPoints.empty() && Target == builtFor) return;
    builtFor = Target;
    const Vector2 start = GetObject().WorldPosition();
    const Vector2 way = Target - start;
    const Vector2 beyond = way.Length() > 0 ? way * (2 / way.Length()) : Vector2();
    const int steps = std::max(Segments, 1);
    // The outer points lie 2 units beyond the ends, because each curve piece needs a neighbour on
    // both sides. Two Segments give five points.
    controlPoints = {start - beyond, start};
    for (int i = 1; i < steps; ++i) controlPoints.push_back(start + way * (static_cast<double>(i) / steps));
    controlPoints.push_back(Target);
    controlPoints.push_back(Target + beyond);
}

void LineWaveAnimator::Refresh() {
    if (!line) return;
    LayControlPoints();
    const double progress = std::clamp(Progress, 0.0, 1.0);
    const int count = static_cast<int>(std::floor(1 / Resolution)) + 1;
    std::vector<Vector2> points;
    for (int i = 0; i < count; ++i) {
        // Progress shortens the steps, not their number: at 0.5 with a Resolution of 0.25 the five
        // points lie at 0, 0.125, 0.25, 0.375 and 0.5.
        const double along = progress * Resolution * i;
        Vector2 point = GetPositionAt(along);
        const bool isEnd = i == 0 || i == count - 1;
        if (AnimateWaving && (AnimateEnds || !isEnd))
            point += AnimationAxis * (WavePattern.At(Offset + along + platform::Clock::Now() * Speed) * WaveStrenght);
        points.push_back(GetObject().ToLocal(point));
    }
    line->SetPoints(std::move(points));
}

void LineWaveAnimator::ResetPoints() {
    controlPoints.clear();
    Progress = 0;
    if (line) line->SetPoints({});
}

Vector2 LineWaveAnimator::GetPositionAt(double t) const {
    if (controlPoints.empty()) return GetObject().WorldPosition();
    if (t <= 0) return controlPoints[1];
    // Without this return, a t of 1 would index past the last control point below.
    if (t >= 1) return controlPoints[controlPoints.size() - 2];
    // Five control points make two pieces, so a t of 0.75 gives 1.5: halfway through the second
    // piece.
    const double along = static_cast<double>(controlPoints.size() - 3) * t;
    const auto first = static_cast<std::size_t>(along);
    return CatmullRomPosition(along - static_cast<double>(first), controlPoints[first], controlPoints[first + 1],
                              controlPoints[first + 2], controlPoints[first + 3]);
}

Vector2 LineWaveAnimator::CatmullRomPosition(double t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3) {
    return (p1 * 2 + (p2 - p0) * t + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * (t * t) +
            (p1 * 3 - p0 - p2 * 3 + p3) * (t * t * t)) *
           0.5;
}

}  // namespace board_view
