#pragma once

#include "platform/stage/drawn.h"
#include "platform/stage/place.h"

namespace stage {

class Camera;
class Painter;

// Knows everything that can be seen now and draws it in its order.
class DrawingList {
public:
    static void Join(Drawn& drawn);
    static void Leave(Drawn& drawn);

    // Draws what every camera that is on sees, then the canvases.
    static void DrawFrame(Painter& painter, Vector2 size);
    static void DrawWorld(Painter& painter, Vector2 size, const Camera& camera);

private:
    static bool Has(const Drawn& drawn);
    static void CloseGaps();
    static void KeepOrder();
    static void Renumber();
};

}  // namespace stage
