#pragma once

#include <string_view>

#include "platform/stage/sprite.h"
#include "platform/stage/surrounding.h"

namespace stage {

// Shows what is below its object only inside a shape, or, as a cut-out, only outside of it. All masks above a thing
// hold together; an object may have several.
class Mask : public Surrounding {
public:
    void SetBox(const Box& newBox) { box = newBox; }  // in the object's own units
    const Box& GetBox() const { return box; }
    void SetSprite(std::string_view name) { sprite = Sprites::Find(name); }  // stretched over the box when it has one
    const Sprite* GetSprite() const { return sprite; }
    void SetCutsOut(bool cuts) { cutsOut = cuts; }
    bool CutsOut() const { return cutsOut; }

    Affine SpriteInObject(double spriteScale) const;
    bool Shows(Vector2 world) const;

private:
    Box box;
    const Sprite* sprite = nullptr;
    bool cutsOut = false;
};

}  // namespace stage
