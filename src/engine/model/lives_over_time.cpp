/*
 * Notes the remaining lives under the time of each loss, so that they can be looked up later for
 * any moment.
 */
#include "engine/model/lives_over_time.h"

#include <algorithm>

namespace engine {

void LivesOverTime::SetLives(int count) {
    lives = count;
    ResetLiveTimings(0);
}

void LivesOverTime::ResetLiveTimings(double time) { liveTimings = {{time, lives}}; }

void LivesOverTime::DecreaseLiveAt(double time) {
    lives = std::max(lives - 1, 0);
    liveTimings[time] = lives;
}

int LivesOverTime::GetLivesAtTiming(double time, bool isGrowing) const {
    const auto end = liveTimings.upper_bound(time);
    if (end == liveTimings.begin()) return isGrowing ? 0 : lives;
    const auto byLives = [](const auto& a, const auto& b) { return a.second < b.second; };
    // Losses may be noted out of order: from 3 lives, one at 0.8 leaves 2, then one at 0.5 leaves
    // 1. At 0.9 the minimum gives 1, the latest entry 2.
    return isGrowing ? std::max_element(liveTimings.begin(), end, byLives)->second
                     : std::min_element(liveTimings.begin(), end, byLives)->second;
}

}  // namespace engine
