#include "meta/windows/hints/pointing_finger.h"

#include "meta/windows/hints/reach.h"

namespace meta {

void PointingFinger::OnSpawned() {
    isLed = false;
    group->SetColor({});
}

void PointingFinger::PointAt(const platform::Object& thing) {
    target = thing;
    isLed = true;
    Follow();
}

void PointingFinger::Follow() {
    if (!isLed) return;
    const bool isSeen = target && IsInReach(*target);
    group->SetColor({1, 1, 1, isSeen ? 1.0F : 0.0F});
    if (isSeen) GetObject().SetWorldPosition(target->WorldPosition());
}

}  // namespace meta
