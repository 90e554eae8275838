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

// Gathers what is drawn into as few calls as possible. A piece joins an earlier batch of its texture when it touches
// nothing that was drawn since, so that a list of icons and texts takes two calls, not two for each row. Normal and
// additive ones go together, since an additive colour is one that covers nothing.
class Painter {
public:
    Painter(SDL_Renderer* target, int targetWidth, int targetHeight);
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;
    ~Painter();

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
    struct Area {
        float left, top, right, bottom;
        bool Touches(const Area& other) const;
        bool Grow(const Area& next);  // when the two fill their common area nearly
    };
    struct Batch {
        SDL_Texture* texture = nullptr;
        bool multiplies = false;
        std::vector<Corner> corners;
        std::vector<int> indices;
        std::vector<Area> areas;  // all that it touches

        bool Touches(const Area& area) const;
        void Cover(const Area& area);
    };
    Batch& BatchFor(SDL_Texture* texture, bool multiplies, const Area& area);
    static std::vector<Batch>& SpareBatches();

    SDL_Renderer* renderer;
    float width;
    float height;
    Color tint;
    double spriteScale = 1;
    std::vector<Batch> batches;
    std::size_t inUse = 0;
    int calls = 0;
};

}  // namespace stage
