#pragma once

#include <functional>
#include <vector>

#include "engine/model/board_entities.h"
#include "platform/ease.h"

namespace engine {

class ViewRooms;

using ElementList = std::vector<M3Element*>;

// Numbers of the presentation that the rules compute with.
struct PresentationTimings {
    double DamageTime = 0.2;  // from the start of a hit's animation to what it causes
    double rayCellFlyDuration = 0.06;
    double fireflyYPosAdd = 0.23;
    double SumBounceDuration = 0;  // of a landing
    double SpringRotateDuration = 0.5168;
    double HeartSwapAnimDuration = 0.7;
    double HeartSwapMoveDuration = 0.25;
    double HeartSwapMoveDelay = 0.2;
    double HeartConnectDynamicDuration = 0.5;
    double HeartConnectDynamicMoveDuration = 0.3;
    double HeartConnectDynamicMoveDelay = 0.2;
    double HeartDamageTimingDelay = 0.3;
    double HeartDamageAnimDuration = 0.834;
    platform::Ease FallStartEase = platform::Ease::Linear;
};

// What all subjects of the presentation share. They inherit it virtually, and MatchVisualizerBase inherits them so,
// which lets a presentation give each subject a class of its own and be the sum of these.
class Visuals {
public:
    virtual ~Visuals() = default;

    void Setup(ViewRooms& viewRooms) { rooms = &viewRooms; }  // by the engine, before anything is shown

    PresentationTimings timings;

protected:
    static void Now(const std::function<void()>& callback) {
        if (callback) callback();
    }

    ViewRooms* rooms = nullptr;
};

}  // namespace engine
