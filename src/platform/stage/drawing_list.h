#pragma once

#include <functional>
#include <span>

#include "platform/stage/drawn.h"
#include "platform/stage/place.h"

namespace stage {

class Camera;
class Painter;
struct Corner;

// Knows everything that can be seen now and draws it in its order.
class DrawingList {
public:
    static void Join(Drawn& drawn);
    static void Leave(Drawn& drawn);

    // Draws what every camera that is on sees, then the canvases.
    static void DrawFrame(Painter& painter, Vector2 size);
    static void DrawWorld(Painter& painter, Vector2 size, const Camera& camera);

    // Tells what a frame would show now, from the back to the front, without drawing it: each thing with its corners.
    using Onlooker = std::function<void(const Drawn& drawn, std::span<const Corner> corners)>;
    static void Describe(const Onlooker& whoever);

private:
    static bool Has(const Drawn& drawn);
    static void CloseGaps();
    static void KeepOrder();
    static void Renumber();
};

}  // namespace stage
