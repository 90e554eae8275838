/*
 * Works out the box an object fills, and whether a press on the middle of that box would end at
 * the object. That middle is turned into world space, the targets under it are gone through in
 * order, and the first one not looked through decides.
 */
#include "meta/windows/hints/reach.h"

#include <algorithm>

#include "platform/stage/pointer.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/sprite_view.h"
#include "views/rect.h"

namespace meta {

using platform::Object;
using stage::PointerTarget;

namespace {

bool IsPartOf(const Object& part, const Object& whole) {
    for (const Object* at = &part; at; at = at->Parent())
        if (at == &whole) return true;
    return false;
}

// Whether something around the thing takes its presses, as a window that closes does.
bool IsCaught(const Object& thing) {
    for (const Object* at = &thing; at; at = at->Parent())
        if (const auto* target = at->Find<PointerTarget>(); target && target->IsOn() && target->TakesPresses())
            return true;
    return false;
}

}  // namespace

// A rect wins over a picture found below, whose size is laid evenly around the origin. With
// neither, the box is 128 by 128, from -64 to 64.
stage::Box BoxOf(const Object& thing) {
    if (const auto* rect = thing.Find<views::Rect>()) return rect->Inside();
    const auto* picture = thing.FindBelow<stage::SpriteView>();
    const stage::Vector2 half = picture ? picture->Size() / 2 : stage::Vector2{64, 64};
    return {-half.x, -half.y, half.x, half.y};
}

bool IsInReach(const Object& thing, const Object* lookedThrough) {
    if (!thing.IsActive() || !stage::Pointer::AreTargetsOn()) return false;
    const auto below = stage::PointerTargets::AllAt(thing.ToWorld(BoxOf(thing).Middle()));
    // Skipping what belongs to lookedThrough lets a cover ask about the things under itself.
    const auto top = std::ranges::find_if(below, [lookedThrough](const PointerTarget* target) {
        return !lookedThrough || !IsPartOf(target->GetObject(), *lookedThrough);
    });
    if (top == below.end()) return false;
    const Object& pressed = (*top)->GetObject();
    // Kinship counts both ways: the target may be a piece of the thing, or the thing a piece of a
    // larger target.
    return (IsPartOf(pressed, thing) || IsPartOf(thing, pressed)) && !IsCaught(pressed);
}

}  // namespace meta
