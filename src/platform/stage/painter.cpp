/*
 * Turns sprites, patches and triangles into corners in pixels and gathers them in batches that
 * reach the renderer only with Flush. The drawing methods work out colours and the area covered,
 * and all end in Add, which sorts by texture, blend and, where needed, clip. While DrawingNotes
 * are kept, Add records the corners there and draws nothing. BeginAside hands out a second
 * painter, one depth further, that draws on a layer; EndAside queues that layer as a texture here.
 * So Flush must draw the aside painter's batches before its own.
 */
#include "platform/stage/painter.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/stage/drawing_notes.h"
#include "platform/stage/layers.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

// Corners go round from the upper left: upper right, lower right, lower left. Its length, 6, is
// also the pair of triangles that Add fills up to.
constexpr std::array Quad{0, 1, 2, 0, 2, 3};

// Most windows lie on a white picture as large as the screen, which is drawn faster without its texture.
constexpr std::string_view White = "white";
// A right edge of 0 on the texture marks a patch as plain, so the texture isn't asked for at all.
Patch Plain(const Box& box) { return {box, 0, 0, 0, 0}; }
bool IsPlain(const Patch& patch) { return patch.right == 0; }

// The half rounds to the nearest step: 0.5 becomes 128, not 127.
std::uint8_t Channel(float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); }

// Takes away what lies outside along one axis, from the place and from the texture.
void Crop(float& from, float& to, float& textureFrom, float& textureTo, float least, float most) {
    // Captured by copy, so both ends are still worked out from the old values after textureFrom is
    // overwritten. From 10 to 30 with texture 0 to 1, a cut at 15 gives 0.25. It holds for
    // mirrored pieces too, where from is greater than to.
    auto textureAt = [=](float at) { return textureFrom + (textureTo - textureFrom) * (at - from) / (to - from); };
    float start = std::clamp(from, least, most), end = std::clamp(to, least, most);
    textureFrom = textureAt(start), textureTo = textureAt(end);
    from = start, to = end;
}

// How many pixels the whole texture would take.
double AreaOfWhole(std::span<const Corner> triangles) {
    // Both sums are twice the true area, which cancels out in the quotient. Triangles that cover
    // 200 pixels and show half of the texture give 400.
    double shown = 0, part = 0;
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Corner &a = triangles[i], &b = triangles[i + 1], &c = triangles[i + 2];
        shown += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x));
        part += std::abs((b.u - a.u) * (c.v - a.v) - (b.v - a.v) * (c.u - a.u));
    }
    return shown / part;
}

// Null means normal drawing. The pointer isn't owned here, so the notes must outlive the time they
// are kept.
DrawingNotes* keptNotes = nullptr;

}  // namespace

DrawingNotes* DrawingNotes::Kept() { return keptNotes; }
void DrawingNotes::Keep(DrawingNotes* notes) { keptNotes = notes; }

// The target is remembered because Flush has to set it again after other painters have changed it.
Painter::Painter(SDL_Renderer* itsRenderer, int width, int height)
    : renderer(itsRenderer),
      target(SDL_GetRenderTarget(itsRenderer)),
      whole{0, 0, static_cast<float>(width), static_cast<float>(height)},
      clip(whole) {}

// Tint and sprite scale are not taken over here, as BeginAside hands them on at each use.
Painter::Painter(const Painter& below, int itsDepth)
    : renderer(below.renderer),
      target(Layers::Get(itsDepth, static_cast<int>(below.whole.right), static_cast<int>(below.whole.bottom))),
      whole(below.whole),
      clip(below.whole),
      depth(itsDepth) {}

Painter::~Painter() { Flush(); }

// Colours are multiplied by their alpha, tint included. Red 1 with alpha 0.5 and a white tint
// gives 128, 0, 0, 128; additive corners keep the dimmed colour but carry alpha 0.
Corner Painter::CornerAt(Vector2 pixel, Color color, Blend blend, float u, float v) const {
    float alpha = color.a * tint.a;
    return {static_cast<float>(pixel.x),
            static_cast<float>(pixel.y),
            Channel(color.r * tint.r * alpha),
            Channel(color.g * tint.g * alpha),
            Channel(color.b * tint.b * alpha),
            blend == Blend::Additive ? std::uint8_t{0} : Channel(alpha),
            u,
            v};
}

// A clip as large as the whole needs no care, as nothing shows beyond the target's edge anyway.
bool Painter::Sticks(const Area& area) const { return clip != whole && !clip.Holds(area); }

void Painter::Draw(Texture& texture, const Patch& patch, const Affine& place, Color color, Blend blend) {
    Vector2 at = place.Apply(Vector2{patch.box.left, patch.box.top});
    Vector2 along = place.x * patch.box.Width();
    // Boxes count upwards from bottom to top, so the way down from the upper left corner is the
    // negative y axis of the placement.
    Vector2 down = place.y * -patch.box.Height();
    float x = static_cast<float>(at.x), y = static_cast<float>(at.y);
    float alongX = static_cast<float>(along.x), alongY = static_cast<float>(along.y);
    float downX = static_cast<float>(down.x), downY = static_cast<float>(down.y);
    // Bounds of the parallelogram that along and down span. With along (10, 5) and down (-3, 8)
    // they reach from -3 to 10 across and from 0 to 13 down.
    Area area{x + std::min(alongX, 0.0f) + std::min(downX, 0.0f), y + std::min(alongY, 0.0f) + std::min(downY, 0.0f),
              x + std::max(alongX, 0.0f) + std::max(downX, 0.0f), y + std::max(alongY, 0.0f) + std::max(downY, 0.0f)};
    // Comes before OnScreen, so that no texture is asked for when nothing would show.
    if (!area.Touches(clip) || color.a * tint.a <= 0) return;

    double shown = std::abs(along.x * down.y - along.y * down.x);
    SDL_Texture* onScreen = nullptr;
    if (!IsPlain(patch)) {
        // The pixels covered, divided by the part of the texture shown: 10000 pixels for half its
        // width and half its height make 40000 for the whole.
        onScreen = texture.OnScreen(shown / ((patch.right - patch.left) * (patch.bottom - patch.top)));
        if (!onScreen) return;
    }
    Corner corner = CornerAt(at, color, blend, patch.left, patch.top);
    std::array<Corner, 4> corners{corner, corner, corner, corner};
    if (alongY == 0 && downX == 0 && !clip.Holds(area)) {  // upright, so that the renderer need not clip
        float right = x + alongX, bottom = y + downY;
        Patch seen = patch;
        Crop(x, right, seen.left, seen.right, clip.left, clip.right);
        Crop(y, bottom, seen.top, seen.bottom, clip.top, clip.bottom);
        corners[0].x = corners[3].x = x, corners[1].x = corners[2].x = right;
        corners[0].y = corners[1].y = y, corners[2].y = corners[3].y = bottom;
        corners[0].u = corners[3].u = seen.left, corners[1].u = corners[2].u = seen.right;
        corners[0].v = corners[1].v = seen.top, corners[2].v = corners[3].v = seen.bottom;
        // With the area cut as well, Sticks finds nothing outside, and the piece can share a batch
        // with those that have no clip.
        area = area.And(clip);
    } else {
        // Turned or slanted pieces keep their full shape. If they stick out, Add gives their batch
        // the clip.
        corners[1].x = x + alongX, corners[1].y = y + alongY;
        corners[2].x = corners[1].x + downX, corners[2].y = corners[1].y + downY;
        corners[3].x = x + downX, corners[3].y = y + downY;
        corners[1].u = corners[2].u = patch.right;
        corners[2].v = corners[3].v = patch.bottom;
    }
    Add(onScreen, corners, Quad, area, blend);
}

void Painter::Draw(Texture& texture, const Sprite& sprite, const Affine& place, Color color, Blend blend) {
    const Patch patch{sprite.drawn, sprite.left, sprite.top, sprite.right, sprite.bottom};
    Draw(texture, sprite.name == White ? Plain(sprite.drawn) : patch, place, color, blend);
}

void Painter::DrawTriangles(Texture* texture, std::span<const Corner> triangles, Blend blend) {
    SDL_Texture* onScreen = texture ? texture->OnScreen(AreaOfWhole(triangles)) : nullptr;
    // A texture that can't be had draws nothing, while no texture at all means plain triangles.
    // The tint isn't applied here; it enters through CornerAt.
    if (triangles.empty() || (texture && !onScreen)) return;
    Area area{triangles[0].x, triangles[0].y, triangles[0].x, triangles[0].y};
    for (const Corner& corner : triangles) area = area.Around({corner.x, corner.y, corner.x, corner.y});
    if (area.Touches(clip)) Add(onScreen, triangles, {}, area, blend);
}

// Without an order the corners come as they are. Drivers without a graphics card take triangles in pairs and draw a
// pair that is a quad faster, so an odd triangle gets an empty one beside it.
void Painter::Add(SDL_Texture* texture, std::span<const Corner> corners, std::span<const int> order, const Area& area,
                  Blend blend) {
    if (DrawingNotes* notes = DrawingNotes::Kept()) {
        notes->corners.insert(notes->corners.end(), corners.begin(), corners.end());
        notes->pieces.push_back({texture, blend});
        return;
    }
    // At depth 0 a null target is the screen, but further down it means there is no layer, and
    // drawing would land on the screen.
    if (depth > 0 && !target) return;
    Batches::Kind kind{texture, blend};
    // The clip belongs to the kind only when it is needed, since each differing clip needs a batch
    // of its own.
    if (Sticks(area)) kind.clip = clip;
    Batches::Batch& batch = batches.For(kind, area.And(clip));
    // Indices count from the start of the batch: with 4 corners already in it, a quad becomes 4,
    // 5, 6, 4, 6, 7.
    int first = static_cast<int>(batch.corners.size());
    batch.corners.insert(batch.corners.end(), corners.begin(), corners.end());
    for (int i : order) batch.indices.push_back(first + i);
    for (int i = 0; order.empty() && i < static_cast<int>(corners.size()); ++i) batch.indices.push_back(first + i);
    // Three times the same corner is a triangle without area. It also keeps the pairs of later
    // quads aligned.
    if (batch.indices.size() % Quad.size() != 0) batch.indices.insert(batch.indices.end(), 3, first);
}

// Lays the texture in its own size with its upper left corner at from. For a layer that is 0, 0,
// so each pixel lands where it was drawn: 100 to 200 in a layer 400 wide gives 0.25 to 0.5.
// Corners are white because what lies aside has its tint already.
void Painter::DrawArea(SDL_Texture* texture, const Area& area, Blend blend, Vector2 from) {
    int width = 1, height = 1;
    if (texture) SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    auto corner = [&](float x, float y) {
        return Corner{x,
                      y,
                      255,
                      255,
                      255,
                      255,
                      (x - static_cast<float>(from.x)) / static_cast<float>(width),
                      (y - static_cast<float>(from.y)) / static_cast<float>(height)};
    };
    std::array corners{corner(area.left, area.top), corner(area.right, area.top), corner(area.right, area.bottom),
                       corner(area.left, area.bottom)};
    Add(texture, corners, Quad, area, blend);
}

void Painter::Draw(SDL_Texture* picture, const Area& area) {
    DrawArea(picture, area, Blend::Normal, {area.left, area.top});
}

Painter& Painter::BeginAside(const Area& area) {
    if (!aside) aside.reset(new Painter(*this, depth + 1));
    // Waiting batches still need the pixels of earlier areas, so an overlap has to be drawn first.
    // The new area is added afterwards, as Flush empties the list.
    if (std::any_of(areasAside.begin(), areasAside.end(), [&](const Area& one) { return one.Touches(area); })) Flush();
    areasAside.push_back(area);
    // The aside painter is kept for reuse, so all of this has to be set anew each time.
    aside->spriteScale = spriteScale;
    aside->tint = tint;
    aside->clip = area;
    aside->DrawArea(nullptr, area, Blend::Cut);
    return *aside;
}

void Painter::EndAside() {
    // Takes the last area, so no other BeginAside and no Flush of this painter may come between
    // the two calls. Nested ones go through the painter that BeginAside returned.
    if (aside->target) DrawArea(aside->target, areasAside.back(), Blend::Normal);
}

void Painter::Flush() {
    if (batches.IsEmpty()) return;
    if (aside) aside->Flush();
    areasAside.clear();
    // Has to follow the aside painter's Flush, which may have left its layer as the target.
    SDL_SetRenderTarget(renderer, target);
    calls += batches.Draw(renderer);
}

}  // namespace stage
