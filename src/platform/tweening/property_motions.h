#pragma once

#include <cmath>

#include "platform/tweening/motion.h"
#include "platform/vector2.h"

namespace platform {

// Exact at both ends, which from + (to - from) is not after rounding.
template <typename Value>
Value Between(Value from, Value to, double progress) {
    return from * (1 - progress) + to * progress;
}

inline double LengthOf(double value) { return std::abs(value); }
inline double LengthOf(Vector2 value) { return value.Length(); }

// Leads a property of a thing from where it is to a value. A property has a Value, a Get and a Set.
template <typename Thing, typename Property>
class Approach : public Motion {
public:
    using Value = typename Property::Value;
    Approach(Thing& moved, Value end) : thing(moved), to(end) {}

    void Begin() override { from = Property::Get(thing); }
    void Show(double progress, int) override { Property::Set(thing, Between(from, to, progress)); }
    double Distance() const override { return LengthOf(to - from); }

private:
    Thing& thing;
    Value from{};
    Value to;
};

// Adds only its change since the last step, so that several can run at once. A loop that doesn't go back adds the
// whole change again.
template <typename Thing, typename Property>
class Addition : public Motion {
public:
    using Value = typename Property::Value;
    Addition(Thing& moved, Value whole) : thing(moved), change(whole) {}

    void Begin() override { added = {}; }
    void Again() override { added = {}; }
    void Show(double progress, int loopsDone) override {
        const Value wanted = change * (loopsDone + progress);
        Property::Set(thing, Property::Get(thing) + (wanted - added));
        added = wanted;
    }
    double Distance() const override { return LengthOf(change); }

private:
    Thing& thing;
    Value change;
    Value added{};
};

}  // namespace platform
