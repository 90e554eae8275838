#pragma once

#include "platform/event.h"
#include "platform/stage/place.h"
#include "platform/stage/surrounding.h"

namespace stage {

// Lays everything below its object over the world, in reference units from the middle of the screen; one unit is a
// point of the sprites' drawings. The object has no parent; the world position of a thing below it is a screen pixel
// from the lower left.
class Canvas : public Surrounding {
public:
    static constexpr Vector2 Reference{1920, 1080};  // the screen always has room for all of it
    static constexpr double SpriteScale = 100;       // reference units in a board unit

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
