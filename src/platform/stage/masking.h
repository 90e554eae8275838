#pragma once

#include "platform/stage/place.h"

struct SDL_Texture;

namespace stage {

class Mask;
class Painter;

// Draws stretches of things through their masks. An upright box clips; any other shape needs a layer of its own, which
// is cut to shape and laid on the frame when the stretch ends.
class Masking {
public:
    Masking(Painter& framePainter, const Affine& frameView, Vector2 frameSize)
        : painter(framePainter), view(frameView), size(frameSize) {}
    ~Masking() { End(); }

    void Use(const Mask* mask);

private:
    void Begin(const Mask& mask);
    void End();
    void DrawShape(const Mask& mask);
    void CutToShape(const Mask& mask);

    Painter& painter;
    Affine view;
    Vector2 size;
    const Mask* current = nullptr;
    SDL_Texture* frame = nullptr;  // where the layer goes in the end
    bool hasLayer = false;
};

}  // namespace stage
