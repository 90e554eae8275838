#include "platform/stage/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <utility>

#include "platform/stage/blending.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

static_assert(sizeof(Corner) == sizeof(SDL_Vertex) && offsetof(Corner, red) == offsetof(SDL_Vertex, color) &&
              offsetof(Corner, u) == offsetof(SDL_Vertex, tex_coord));

constexpr std::size_t LooksBack = 8;    // batches
constexpr std::size_t MostAreas = 256;  // of one batch; with more, comparing takes longer than a call

std::uint8_t Channel(float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); }

}  // namespace

Painter::Painter(SDL_Renderer* target, int targetWidth, int targetHeight)
    : renderer(target),
      width(static_cast<float>(targetWidth)),
      height(static_cast<float>(targetHeight)),
      batches(std::exchange(SpareBatches(), {})) {}

Painter::~Painter() {
    Flush();
    SpareBatches() = std::move(batches);
}

// Go from one painter to the next, so that drawing allocates nothing once warm.
std::vector<Painter::Batch>& Painter::SpareBatches() {
    static std::vector<Batch> spare;
    return spare;
}

bool Painter::Area::Touches(const Area& other) const {
    return left < other.right && other.left < right && top < other.bottom && other.top < bottom;
}

bool Painter::Area::Grow(const Area& next) {
    auto content = [](const Area& area) { return (area.right - area.left) * (area.bottom - area.top); };
    Area both{std::min(left, next.left), std::min(top, next.top), std::max(right, next.right),
              std::max(bottom, next.bottom)};
    if (content(both) > 1.5f * (content(*this) + content(next))) return false;
    *this = both;
    return true;
}

bool Painter::Batch::Touches(const Area& area) const {
    return std::any_of(areas.begin(), areas.end(), [&](const Area& one) { return one.Touches(area); });
}

void Painter::Batch::Cover(const Area& area) {
    if (areas.empty() || !areas.back().Grow(area)) areas.push_back(area);
}

Painter::Batch& Painter::BatchFor(SDL_Texture* texture, bool multiplies, const Area& area) {
    for (std::size_t i = inUse; i > 0 && inUse - i < LooksBack; --i) {
        Batch& batch = batches[i - 1];
        if (batch.texture == texture && batch.multiplies == multiplies) {
            batch.Cover(area);
            return batch;
        }
        if (batch.areas.size() > MostAreas || batch.Touches(area)) break;
    }
    if (inUse == batches.size()) batches.emplace_back();
    Batch& batch = batches[inUse++];
    batch.texture = texture;
    batch.multiplies = multiplies;
    batch.Cover(area);
    return batch;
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
    Area area{x + std::min(alongX, 0.0f) + std::min(downX, 0.0f), y + std::min(alongY, 0.0f) + std::min(downY, 0.0f),
              x + std::max(alongX, 0.0f) + std::max(downX, 0.0f), y + std::max(alongY, 0.0f) + std::max(downY, 0.0f)};
    if (!area.Touches({0, 0, width, height}) || color.a * tint.a <= 0) return;

    double pixels = (patch.right - patch.left) * texture.Width();  // none before it was first on the screen
    SDL_Texture* onScreen =
        texture.OnScreen(pixels > 0 ? std::sqrt(along.x * along.x + along.y * along.y) / pixels : 1);
    if (!onScreen) return;
    Batch& batch = BatchFor(onScreen, blend == Blend::Multiply, area);
    auto& corners = batch.corners;
    Corner corner = CornerAt(at, color, blend, patch.left, patch.top);
    int first = static_cast<int>(corners.size());
    corners.push_back(corner);
    corner.x = x + alongX, corner.y = y + alongY, corner.u = patch.right;
    corners.push_back(corner);
    corner.x += downX, corner.y += downY, corner.v = patch.bottom;
    corners.push_back(corner);
    corner.x = x + downX, corner.y = y + downY, corner.u = patch.left;
    corners.push_back(corner);
    batch.indices.insert(batch.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Painter::Draw(Texture& texture, const Sprite& sprite, const Affine& place, Color color, Blend blend) {
    Draw(texture, {sprite.drawn, sprite.left, sprite.top, sprite.right, sprite.bottom}, place, color, blend);
}

void Painter::DrawTriangles(Texture* texture, std::span<const Corner> triangles, Blend blend) {
    SDL_Texture* onScreen = texture ? texture->OnScreen() : nullptr;
    if (triangles.empty() || (texture && !onScreen)) return;
    Area area{triangles[0].x, triangles[0].y, triangles[0].x, triangles[0].y};
    for (const Corner& corner : triangles)
        area = {std::min(area.left, corner.x), std::min(area.top, corner.y), std::max(area.right, corner.x),
                std::max(area.bottom, corner.y)};
    Batch& batch = BatchFor(onScreen, blend == Blend::Multiply, area);
    for (const Corner& corner : triangles) {
        batch.indices.push_back(static_cast<int>(batch.corners.size()));
        batch.corners.push_back(corner);
    }
}

void Painter::Flush() {
    for (std::size_t i = 0; i < inUse; ++i) {
        Batch& batch = batches[i];
        SDL_BlendMode mode = batch.multiplies ? Blending::Multiplied() : Blending::Laid();
        if (batch.texture)
            SDL_SetTextureBlendMode(batch.texture, mode);
        else
            SDL_SetRenderDrawBlendMode(renderer, mode);
        SDL_RenderGeometry(renderer, batch.texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                           static_cast<int>(batch.corners.size()), batch.indices.data(),
                           static_cast<int>(batch.indices.size()));
        ++calls;
        batch.corners.clear();
        batch.indices.clear();
        batch.areas.clear();
    }
    inUse = 0;
}

}  // namespace stage
