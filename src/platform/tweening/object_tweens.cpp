/*
 * Makes the tweens that move, scale and turn an object. A function here picks a motion and gives
 * it to TweenEngine::Make, where the arguments after the first are those of the motion's
 * constructor. The motions read their start in Begin, not when they are made, so Show and Distance
 * count on Begin having run.
 */
#include <cmath>

#include "platform/tweening/object_properties.h"
#include "platform/tweening/property_motions.h"
#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

template <typename Property>
Tween To(Object& object, typename Property::Value value) {
    return TweenEngine::Make<Approach<Object, Property>>(object, object, value);
}

template <typename Property>
Tween By(Object& object, typename Property::Value change) {
    return TweenEngine::Make<Addition<Object, Property>>(object, object, change);
}

class ShortestTurn : public Motion {
public:
    ShortestTurn(Object& turned, double degrees) : object(turned), to(degrees) {}

    void Begin() override {
        from = object.Angle();
        // The remainder lies between -180 and 180, which is the shorter way round: from 350 to 10
        // the difference is -340 and the way is 20.
        way = std::remainder(to - from, 360);
    }
    // At the end from + way may be whole turns away from the wanted angle, 370 instead of 10 in
    // that case, so the value itself is set.
    void Show(double progress, int) override { object.SetAngle(progress == 1 ? to : from + way * progress); }
    double Distance() const override { return std::abs(way); }

private:
    Object& object;
    double from = 0;
    double to;
    double way = 0;
};

// A straight way with arcs on top.
template <typename Place>
class Jumping : public Motion {
public:
    Jumping(Object& jumper, Vector2 end, double arcHeight, int arcs)
        : object(jumper), to(end), height(arcHeight), jumps(arcs) {}

    void Begin() override { from = Place::Get(object); }
    void Show(double progress, int) override {
        // The part of the current arc that is done. With 2 jumps, progress 0.25 is halfway through
        // the first arc, and progress 1 gives 0, so the object lands exactly on its end.
        const double inArc = progress * jumps - std::floor(progress * jumps);
        // This parabola is 0 at both ends of an arc and reaches the full height at its middle, as
        // 4 * 0.5 * 0.5 is 1.
        const Vector2 arc{0, 4 * height * inArc * (1 - inArc)};
        Place::Set(object, Between(from, to, progress) + arc);
    }
    // The arcs don't count, so a jump by speed is timed by its straight way.
    double Distance() const override { return (to - from).Length(); }

private:
    Object& object;
    Vector2 from;
    Vector2 to;
    double height;
    int jumps;
};

}  // namespace

Tween MoveTo(Object& object, Vector2 local) { return To<LocalPlace>(object, local); }
Tween MoveToInWorld(Object& object, Vector2 world) { return To<WorldPlace>(object, world); }
Tween MoveXTo(Object& object, double local) { return To<LocalX>(object, local); }
Tween MoveYTo(Object& object, double local) { return To<LocalY>(object, local); }
Tween MoveBy(Object& object, Vector2 offset) { return By<LocalPlace>(object, offset); }
Tween ScaleTo(Object& object, Vector2 scale) { return To<LocalScale>(object, scale); }
Tween ScaleTo(Object& object, double scale) { return To<LocalScale>(object, {scale, scale}); }
Tween ScaleBy(Object& object, Vector2 change) { return By<LocalScale>(object, change); }
Tween TurnTo(Object& object, double degrees) { return TweenEngine::Make<ShortestTurn>(object, object, degrees); }
// Unlike TurnTo this adds the whole change, so 720 degrees are two full turns.
Tween TurnBy(Object& object, double degrees) { return By<LocalAngle>(object, degrees); }

Tween Jump(Object& object, Vector2 local, double height, int jumps) {
    return TweenEngine::Make<Jumping<LocalPlace>>(object, object, local, height, jumps);
}

Tween JumpInWorld(Object& object, Vector2 world, double height, int jumps) {
    return TweenEngine::Make<Jumping<WorldPlace>>(object, object, world, height, jumps);
}

}  // namespace platform
