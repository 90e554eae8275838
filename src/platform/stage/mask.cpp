/*
 * Works out where a mask's sprite lies in its object, and whether a point of the world shows
 * through.
 */
#include "platform/stage/mask.h"

#include "platform/stage/canvas.h"
#include "platform/stage/surroundings.h"

namespace stage {

Affine Mask::SpriteInObject(double spriteScale) const {
    // Without a box, the sprite's own origin lies on the object's.
    if (box == Box{}) return Affine::Of({}, 0, {spriteScale, spriteScale});
    Vector2 scale{box.Width() / sprite->Size().x, box.Height() / sprite->Size().y};
    Vector2 middle = sprite->bounds.Middle();
    // Taking off the scaled middle brings the centre of the sprite's bounds onto that of the box.
    return Affine::Of(box.Middle() - Vector2{middle.x * scale.x, middle.y * scale.y}, 0, scale);
}

bool Mask::Shows(Vector2 world) const {
    Vector2 point = GetObject().ToLocal(world);
    bool isInside = sprite
                        ? sprite->Covers(SpriteInObject(Surroundings::SpriteScale(GetObject())).Inverse().Apply(point))
                        : box.Holds(point);
    return isInside != cutsOut;
}

}  // namespace stage
