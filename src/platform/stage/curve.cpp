#include "platform/stage/curve.h"

#include <algorithm>

namespace stage {

double Curve::At(double time) const {
    if (keys.empty()) return 0;
    auto after =
        std::upper_bound(keys.begin(), keys.end(), time, [](double t, const Key& key) { return t < key.time; });
    if (after == keys.begin()) return keys.front().value;
    if (after == keys.end()) return keys.back().value;
    const Key &from = after[-1], &to = *after;
    double length = to.time - from.time, part = (time - from.time) / length;
    if (isStraight) return from.value + (to.value - from.value) * part;
    auto next = static_cast<std::size_t>(after - keys.begin());
    double rest = 1 - part;
    return from.value * rest * rest * (1 + 2 * part) + to.value * part * part * (1 + 2 * rest) +
           length * part * rest * (Slope(next - 1) * rest - Slope(next) * part);
}

// Flat at both ends and at turning points, else the harmonic mean of both sides, which keeps the curve between its
// keys.
double Curve::Slope(std::size_t key) const {
    if (key == 0 || key + 1 == keys.size()) return 0;
    auto slope = [&](std::size_t i) { return (keys[i + 1].value - keys[i].value) / (keys[i + 1].time - keys[i].time); };
    double before = slope(key - 1), after = slope(key);
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

}  // namespace stage
