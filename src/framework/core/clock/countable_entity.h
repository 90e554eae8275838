#pragma once

#include <optional>

#include "platform/event.h"

namespace framework {

// A whole number between two bounds, and the direction in which Increment moves it. While it is infinite, steps against
// that direction are refused.
class CountableEntity {
public:
    virtual ~CountableEntity() = default;

    int IncrementAmount = 1;
    bool Increasing = true;
    platform::Event<int, int> CurrentChanged;     // the new value, the old one; also when a change was refused
    platform::Event<bool, bool> InfiniteChanged;  // the new state, the old one

    int Current() const { return current; }
    int Min() const { return min; }
    int Max() const { return max; }
    bool Infinite() const { return infinite; }
    void SetMin(int value);
    void SetMax(int value);
    void SetInfinite(bool value);
    void RecalculateValue() { SetCurrent(KeepInBounds(current)); }

    int ChangeDirection() const { return Increasing ? 1 : -1; }
    bool AtMaximum() const { return current == (Increasing ? max : min); }  // where its direction ends
    bool AtMinimum() const { return current == (Increasing ? min : max); }
    int KeepInBounds(int value) const;

    virtual void Increment(std::optional<int> value = {});  // by IncrementAmount when none is given
    virtual void Decrement(std::optional<int> value = {});
    virtual void SetCurrent(int value) { SetCurrent(value, true); }
    virtual void SetCurrent(int value, bool skipInfinityCheck);
    void ChangeValue(int value) { SetCurrent(Moved(value), false); }

protected:
    int Moved(std::int64_t steps) const;  // the value so many steps further in its direction

private:
    int current = 0;
    int min = 0;
    int max = 0;
    bool infinite = false;
};

}  // namespace framework
