/*
 * Moves a bounded value and reports its changes. Increment and Decrement work out a target with
 * Moved and hand it to SetCurrent, which refuses or bounds it and raises the event. New bounds
 * skip the infinity check, so they can push the value back even while it is infinite.
 */
#include "framework/core/clock/countable_entity.h"

#include <algorithm>
#include <limits>

namespace framework {

void CountableEntity::SetMin(int value) {
    min = value;
    RecalculateValue();
}

void CountableEntity::SetMax(int value) {
    max = value;
    RecalculateValue();
}

void CountableEntity::SetInfinite(bool value) {
    if (value == infinite) return;
    infinite = value;
    InfiniteChanged.Raise(value, !value);
}

int CountableEntity::KeepInBounds(int value) const { return std::max(min, std::min(max, value)); }

int CountableEntity::Moved(std::int64_t steps) const {
    using Limits = std::numeric_limits<int>;
    // Summed in 64 bits, so a step up from 2147483647 stays there instead of overflowing.
    return static_cast<int>(
        std::clamp<std::int64_t>(current + ChangeDirection() * steps, Limits::min(), Limits::max()));
}

void CountableEntity::Increment(std::optional<int> value) { SetCurrent(Moved(value.value_or(IncrementAmount)), false); }

void CountableEntity::Decrement(std::optional<int> value) {
    // Widened before the minus, as the lowest int has no positive counterpart.
    SetCurrent(Moved(-std::int64_t{value.value_or(IncrementAmount)}), false);
}

void CountableEntity::SetCurrent(int value, bool skipInfinityCheck) {
    if (value == current) return;
    const int before = current;
    const bool isForward = (value > current) == Increasing;
    if (skipInfinityCheck || !infinite || isForward) current = KeepInBounds(value);
    CurrentChanged.Raise(current, before);
}

}  // namespace framework
