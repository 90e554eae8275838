#pragma once

#include <vector>

namespace stage {

// A value over time, through its keys. Between them it runs smoothly and never beyond them, or straight.
class Curve {
public:
    struct Key {
        double time;
        double value;
    };
    Curve() = default;
    Curve(std::vector<Key> itsKeys, bool runsStraight = false) : keys(std::move(itsKeys)), isStraight(runsStraight) {}

    double At(double time) const;  // before the first key and after the last their values hold; 0 without any
    const std::vector<Key>& Keys() const { return keys; }

private:
    double Slope(std::size_t key) const;

    std::vector<Key> keys;
    bool isStraight = false;
};

}  // namespace stage
