#pragma once

#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite.h"

namespace meta {

// Notices when the player holds an object of the room, anywhere on its picture. A circle fills meanwhile.
class SpriteDetector : public stage::PointerTarget {
public:
    double holdTime = 0.5;  // seconds, from when the circle shows

    platform::Event<> onHold;

    void StopHoldCor();
    void UpdatePolygonCollider2D(const stage::Sprite* shown) { SetOn(shown != nullptr); }  // no picture, no touch

protected:
    void Created() override;

private:
    void Press();
    platform::Routine Hold();

    platform::Running holdCor;
    platform::Subscription onTouch;
};

}  // namespace meta
