#pragma once

#include <functional>
#include <string>

#include "game/settings/vocabulary.h"
#include "platform/object.h"
#include "platform/tween.h"

namespace meta {

using platform::Object;
using platform::Vector2;

// Rewards on their way: a stream of small objects that fly over the screen to the counter or button which they feed.
class FlyingObjectsManager {
public:
    struct Flight {
        game::RewardType type;
        Vector2 from{}, to{};  // screen pixels, as a button's WorldPosition()
        int count = 0;
        std::function<void()> onItemFinished = {};
        std::function<void()> onAllFinished = {};  // also when there are none
        double timeForOneItem = 0.8;
        double startScale = 1;
        double middleScale = 0;  // 0: straight from startScale to endScale
        double endScale = 1;
        platform::Ease moveEase = platform::Ease::Linear;
        std::string customSprite = {};  // in place of the one of its type
        bool randomize = false;
    };

    // Answers after how many seconds the next stream may start. A type without a picture doesn't fly: the log says so,
    // and neither callback is called.
    static double SpawnFlyingObjects(const Flight& flight, Object& parent);

    static constexpr double Interval = 0.1;  // seconds between two objects
};

}  // namespace meta
