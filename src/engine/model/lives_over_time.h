#pragma once

#include <map>

namespace engine {

// How many lives something has, and how many it has had at each moment of a turn: the turn is computed at once and
// shown afterwards.
class LivesOverTime {
public:
    explicit LivesOverTime(int count = 0) : lives(count), liveTimings{{0, count}} {}

    void SetLives(int count);
    void ResetLiveTimings(double time);  // from this time on as many as now, and nothing known before
    void DecreaseLiveAt(double time);
    // The fewest lives known up to a time. For something that grows: the most, or 0 before it has begun.
    int GetLivesAtTiming(double time, bool isGrowing) const;

    int lives;
    std::map<double, int> liveTimings;  // from each time on
};

}  // namespace engine
