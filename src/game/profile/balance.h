#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace game {

// A balance stops at the largest and the smallest number instead of running over.
constexpr int AddToBalance(int balance, std::int64_t count) {
    using Limits = std::numeric_limits<int>;
    const std::int64_t inReach = std::clamp<std::int64_t>(count, 2LL * Limits::min(), 2LL * Limits::max());
    return static_cast<int>(std::clamp<std::int64_t>(balance + inReach, Limits::min(), Limits::max()));
}

}  // namespace game
