#include "platform/stage/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "platform/stage/blending.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

static_assert(sizeof(Corner) == sizeof(SDL_Vertex) && offsetof(Corner, red) == offsetof(SDL_Vertex, color) &&
              offsetof(Corner, u) == offsetof(SDL_Vertex, tex_coord));

// Kept from frame to frame, so that drawing allocates nothing once warm.
std::vector<Corner> corners;
std::vector<int> indices;

std::uint8_t Channel(float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); }

}  // namespace

Painter::Painter(SDL_Renderer* target, int targetWidth, int targetHeight)
    : renderer(target), width(static_cast<float>(targetWidth)), height(static_cast<float>(targetHeight)) {}

void Painter::Use(SDL_Texture* texture, bool isMultiplied) {
    if (texture == current && isMultiplied == multiplies) return;
    Flush();
    current = texture;
    multiplies = isMultiplied;
}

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

void Painter::Draw(Texture& texture, const Patch& patch, const Affine& place, Color color, Blend blend) {
    Vector2 at = place.Apply(Vector2{patch.box.left, patch.box.top});
    Vector2 along = place.x * patch.box.Width();
    Vector2 down = place.y * -patch.box.Height();
    float x = static_cast<float>(at.x), y = static_cast<float>(at.y);
    float alongX = static_cast<float>(along.x), alongY = static_cast<float>(along.y);
    float downX = static_cast<float>(down.x), downY = static_cast<float>(down.y);
    if (x + std::max(alongX, 0.0f) + std::max(downX, 0.0f) <= 0 ||
        y + std::max(alongY, 0.0f) + std::max(downY, 0.0f) <= 0 ||
        x + std::min(alongX, 0.0f) + std::min(downX, 0.0f) >= width ||
        y + std::min(alongY, 0.0f) + std::min(downY, 0.0f) >= height || color.a * tint.a <= 0)
        return;

    double pixels = (patch.right - patch.left) * texture.Width();  // none before it was first on the screen
    SDL_Texture* onScreen =
        texture.OnScreen(pixels > 0 ? std::sqrt(along.x * along.x + along.y * along.y) / pixels : 1);
    if (!onScreen) return;
    Use(onScreen, blend == Blend::Multiply);
    Corner corner = CornerAt(at, color, blend, patch.left, patch.top);
    int first = static_cast<int>(corners.size());
    corners.push_back(corner);
    corner.x = x + alongX, corner.y = y + alongY, corner.u = patch.right;
    corners.push_back(corner);
    corner.x += downX, corner.y += downY, corner.v = patch.bottom;
    corners.push_back(corner);
    corner.x = x + downX, corner.y = y + downY, corner.u = patch.left;
    corners.push_back(corner);
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Painter::Draw(Texture& texture, const Sprite& sprite, const Affine& place, Color color, Blend blend) {
    Draw(texture, {sprite.drawn, sprite.left, sprite.top, sprite.right, sprite.bottom}, place, color, blend);
}

void Painter::DrawTriangles(Texture* texture, std::span<const Corner> triangles, Blend blend) {
    SDL_Texture* onScreen = texture ? texture->OnScreen() : nullptr;
    if (texture && !onScreen) return;
    Use(onScreen, blend == Blend::Multiply);
    for (const Corner& corner : triangles) {
        indices.push_back(static_cast<int>(corners.size()));
        corners.push_back(corner);
    }
}

void Painter::Flush() {
    if (indices.empty()) return;
    SDL_BlendMode mode = multiplies ? Blending::Multiplied() : Blending::Laid();
    if (current)
        SDL_SetTextureBlendMode(current, mode);
    else
        SDL_SetRenderDrawBlendMode(renderer, mode);
    SDL_RenderGeometry(renderer, current, reinterpret_cast<const SDL_Vertex*>(corners.data()),
                       static_cast<int>(corners.size()), indices.data(), static_cast<int>(indices.size()));
    ++calls;
    corners.clear();
    indices.clear();
}

}  // namespace stage
