#pragma once

#include <functional>
#include <vector>

#include "platform/clock.h"
#include "platform/event.h"
#include "platform/stage/place.h"
#include "platform/stage/sprite_view.h"

namespace board_watch {

// Finds the times in which a player waits for a board on which nothing happens. That marbles breathe and blink
// doesn't count.
class Standstill {
public:
    struct Pause {
        double start = 0;  // in game time
        double seconds = 0;
    };

    explicit Standstill(std::function<bool()> mustPlayerWait);

    std::vector<Pause> Read();  // those that have ended since the last time, and were long enough to be felt

private:
    struct Sight {
        const platform::Object* object;
        const stage::Sprite* picture;
        platform::Affine place;
        double alpha;
        bool isCloud;  // of particles, which are always on their way

        bool IsAsBefore(const Sight& before) const;
    };
    static std::vector<Sight> LookAround();
    void Look();

    std::function<bool()> isWaiting;
    std::vector<Sight> seen;
    std::vector<Pause> pauses;
    double lastLook = platform::Clock::Now();
    double lastChange = lastLook;
    platform::Subscription onStep;
};

}  // namespace board_watch
