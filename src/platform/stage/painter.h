#pragma once

#include <memory>
#include <span>
#include <vector>

#include "platform/stage/batches.h"
#include "platform/stage/place.h"
#include "platform/stage/sprite.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace stage {

// A piece of a texture and where it goes.
struct Patch {
    Box box;  // in the space of the placement it is drawn with
    float left = 0, top = 0, right = 1, bottom = 1;
};

// Draws sprites and triangles on what the renderer draws on when the painter is made.
class Painter {
public:
    Painter(SDL_Renderer* target, int width, int height);
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;
    ~Painter();

    void SetTint(Color newTint) { tint = newTint; }
    void SetSpriteScale(double scale) { spriteScale = scale; }  // units in a board unit: 1, or 100 on canvases
    double SpriteScale() const { return spriteScale; }
    void SetClip(const Area& wholePixels) { clip = wholePixels; }  // nothing is drawn outside
    const Area& Clip() const { return clip; }

    void Draw(Texture& texture, const Patch& patch, const Affine& place, Color color, Blend blend);
    void Draw(Texture& texture, const Sprite& sprite, const Affine& place, Color color, Blend blend);

    void Draw(SDL_Texture* picture, const Area& area);  // one that was drawn on, in its own size

    // Triangles of any shape, by three corners each; without a texture they are plain.
    void DrawTriangles(Texture* texture, std::span<const Corner> corners, Blend blend);
    Corner CornerAt(Vector2 pixel, Color color, Blend blend, float u = 0, float v = 0) const;

    // What is drawn with the painter that this answers stays aside, where it can be cut to shape, until EndAside lays
    // it on the picture. The area is in whole pixels.
    Painter& BeginAside(const Area& area);
    void EndAside();

    void Flush();
    int Calls() const { return calls; }  // batches that went to the renderer, without those aside

private:
    Painter(const Painter& below, int itsDepth);
    void Add(SDL_Texture* texture, std::span<const Corner> corners, std::span<const int> order, const Area& area,
             Blend blend);
    bool Sticks(const Area& area) const;  // out of the clip
    void DrawArea(SDL_Texture* texture, const Area& area, Blend blend, Vector2 from = {});

    SDL_Renderer* renderer;
    SDL_Texture* target;
    Area whole;
    Area clip;
    Color tint;
    double spriteScale = 1;
    Batches batches;
    int calls = 0;

    int depth = 0;
    std::unique_ptr<Painter> aside;
    std::vector<Area> areasAside;  // since the last flush; the last one may still be drawn on
};

}  // namespace stage
