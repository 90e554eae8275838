/*
 * Leads an object along a smooth curve through given points. Begin turns the points into a table
 * of short straight pieces, each stop with its way from the start. Show then turns progress into a
 * way and looks the place up there, which keeps the speed even however far apart the points are.
 * Show and Distance read that table, so Begin has to come first.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/tweening/object_properties.h"
#include "platform/tweening/property_motions.h"
#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

// A Catmull-Rom curve: t = 0 gives from and t = 1 gives to. The outer two points just set the
// direction at the ends, half of to - before at from, so that neighbouring pieces join without a
// kink.
Vector2 OnCurve(Vector2 before, Vector2 from, Vector2 to, Vector2 after, double t) {
    return (from * 2 + (to - before) * t + (before * 2 - from * 5 + to * 4 - after) * (t * t) +
            (from * 3 - before - to * 3 + after) * (t * t * t)) /
           2;
}

// A smooth curve from where the object is through all points, at a speed that only its ease changes.
class Following : public Motion {
public:
    Following(Object& follower, std::vector<Vector2> points, PathSpace pathSpace, bool looksAhead)
        : object(follower), corners(std::move(points)), space(pathSpace), isFacing(looksAhead) {}

    void Begin() override {
        // The start is put in front for the calculation and taken out again below; otherwise a
        // second Begin would keep the old start as a corner.
        corners.insert(corners.begin(), space == PathSpace::World ? object.WorldPosition() : object.Position());
        const int last = static_cast<int>(corners.size()) - 1;
        // Beyond either end the end point is repeated, because the first and last piece lack a
        // neighbour there.
        const auto corner = [&](int i) { return corners[static_cast<std::size_t>(std::clamp(i, 0, last))]; };
        curve = {{corner(0), 0}};
        for (int i = 0; i < last; ++i)
            for (int part = 1; part <= PartsPerCorner; ++part) {
                const double t = static_cast<double>(part) / PartsPerCorner;
                // The corner itself is used at the end of a piece, so that rounding can't make the
                // curve miss it.
                const Vector2 point = part == PartsPerCorner
                                          ? corner(i + 1)
                                          : OnCurve(corner(i - 1), corner(i), corner(i + 1), corner(i + 2), t);
                curve.push_back({point, curve.back().way + (point - curve.back().point).Length()});
            }
        corners.erase(corners.begin());
    }

    void Show(double progress, int) override {
        const Vector2 here = At(progress);
        if (space == PathSpace::World)
            object.SetWorldPosition(here);
        else
            object.SetPosition(here);
        if (!isFacing) return;
        // Near the end the look ahead stays on the curve by starting no later than 0.95; at
        // progress 1 the object still faces along the last stretch.
        const double from = std::min(progress, 1 - LookAhead);
        const Vector2 ahead = At(from + LookAhead) - At(from);
        // Without a direction the angle stays as it is, where atan2 would give 0 and turn the
        // object.
        if (ahead == Vector2{}) return;
        const double degrees = std::atan2(ahead.y, ahead.x) * 180 / std::numbers::pi;
        if (space == PathSpace::World)
            object.SetWorldAngle(degrees);
        else
            object.SetAngle(degrees);
    }

    double Distance() const override { return curve.back().way; }

private:
    static constexpr int PartsPerCorner = 10;
    static constexpr double LookAhead = 0.05;  // of the whole way

    struct Stop {
        Vector2 point;
        double way;  // from the start to here
    };

    Vector2 At(double progress) const {
        const double way = progress * curve.back().way;
        // The first stop strictly beyond the way, so the division below is never by 0, even when
        // points coincide. With stops at 4 and 6, a way of 5 gives 0.5. An overshooting ease is
        // held at the first or last point.
        const auto next =
            std::upper_bound(curve.begin(), curve.end(), way, [](double w, const Stop& stop) { return w < stop.way; });
        if (next == curve.end()) return curve.back().point;
        if (next == curve.begin()) return curve.front().point;
        const Stop& before = *(next - 1);
        return Between(before.point, next->point, (way - before.way) / (next->way - before.way));
    }

    Object& object;
    std::vector<Vector2> corners;
    std::vector<Stop> curve;
    PathSpace space;
    bool isFacing;
};

}  // namespace

Tween Follow(Object& object, std::vector<Vector2> points, PathSpace space, bool facing) {
    return TweenEngine::Make<Following>(object, object, std::move(points), space, facing);
}

}  // namespace platform
