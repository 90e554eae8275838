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
    if (!isSeen) return;
    GetObject().SetWorldPosition(target->WorldPosition());
    GetObject().SetScale(1);
    if (const auto* word = target->FindBelow<stage::TextView>()) TouchBeside(*word);
}

// The hand hangs down from its finger. Where the word stands at the bottom of the thing, the hand comes from above.
void PointingFinger::TouchBeside(const stage::TextView& word) {
    constexpr double LowerPart = 0.3, Gap = 0.3;  // the gap goes by the size of the letters
    const stage::Box box = BoxOf(*target), letters = word.Bounds();
    const platform::Vector2 end = word.GetObject().ToWorld({letters.right + Gap * word.Style().size, letters.bottom});
    const platform::Vector2 middle = word.GetObject().ToWorld(letters.Middle());
    if (target->ToLocal(middle).y < box.bottom + LowerPart * box.Height())
        GetObject().SetScale({1, -1});
    else
        GetObject().SetWorldPosition(end);
}

}  // namespace meta
