#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace game {

// A balance stops at the largest and the smallest number instead of running over.
constexpr int AddToBalance(int balance, std::int64_t count) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(balance + count, Limits::min(), Limits::max()));
}

}  // namespace game
