#pragma once

#include "platform/event.h"
#include "platform/stage/place.h"
#include "platform/stage/surrounding.h"

namespace stage {

// Lays everything below its object over the world, in reference units from the middle of the screen, of which a sprite
// has as many as its drawing. The object has no parent; the place of a thing below it, taken in the world, is a screen
// pixel from the lower left.
class Canvas : public Surrounding {
public:
    static constexpr Vector2 Reference{1920, 1080};  // always fits whole
    static constexpr double SpriteScale = 100;       // from board units

    void SetOrder(int newOrder) { order = newOrder; }  // those with a higher one lie on top
    int Order() const { return order; }
    Vector2 Size() const;  // of the screen in reference units, at least the reference
    static double PixelsPerUnit();

protected:
    void Created() override;

private:
    void Fit();

    int order = 0;
    platform::Subscription onResized;
};

}  // namespace stage
