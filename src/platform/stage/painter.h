#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/stage/drawn.h"
#include "platform/stage/place.h"
#include "platform/stage/sprite.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace stage {

struct Corner {
    float x, y;  // pixels from the upper left
    std::uint8_t red, green, blue, alpha;
    float u, v;
};

// A piece of a texture and where it goes.
struct Patch {
    Box box;  // in the space of the placement it is drawn with
    float left = 0, top = 0, right = 1, bottom = 1;
};

// Gathers what is drawn into as few calls as possible: neighbours with the same texture go together, and normal and
// additive ones too, since an additive colour is one that covers nothing.
class Painter {
public:
    Painter(SDL_Renderer* target, int targetWidth, int targetHeight);
    ~Painter() { Flush(); }

    void SetTint(Color newTint) { tint = newTint; }
    void SetSpriteScale(double scale) { spriteScale = scale; }  // of sprites in the units they are drawn in now
    double SpriteScale() const { return spriteScale; }

    void Draw(Texture& texture, const Patch& patch, const Affine& place, Color color, Blend blend);
    void Draw(Texture& texture, const Sprite& sprite, const Affine& place, Color color, Blend blend);

    // Triangles of any shape, by three corners each; without a texture they are plain.
    void DrawTriangles(Texture* texture, std::span<const Corner> corners, Blend blend);
    Corner CornerAt(Vector2 pixel, Color color, Blend blend, float u = 0, float v = 0) const;

    void Flush();
    int Calls() const { return calls; }

private:
    void Use(SDL_Texture* texture, bool isMultiplied);

    SDL_Renderer* renderer;
    float width;
    float height;
    Color tint;
    double spriteScale = 1;
    SDL_Texture* current = nullptr;
    bool multiplies = false;
    int calls = 0;
};

}  // namespace stage
