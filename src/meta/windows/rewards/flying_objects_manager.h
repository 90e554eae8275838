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
        Vector2 from{}, to{};  // screen pixels, where buttons have their places
        int count = 0;
        std::function<void()> onItemFinished = {};
        std::function<void()> onAllFinished = {};  // at once when there are none
        double timeForOneItem = 0.8;
        double startScale = 1;
        double middleScale = 0;  // 0: straight from the one to the other
        double endScale = 1;
        platform::Ease moveEase = platform::Ease::Linear;
        std::string customSprite = {};  // in place of the one of its type
        bool randomize = false;
    };

    // Answers when the last one has started and the next stream may. What has no picture doesn't fly, and nobody hears.
    static double SpawnFlyingObjects(const Flight& flight, Object& parent);

    static constexpr double Interval = 0.1;  // between two of them
};

}  // namespace meta
