#include "platform/stage/masking.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <optional>

#include "platform/stage/blending.h"
#include "platform/stage/mask.h"
#include "platform/stage/painter.h"
#include "platform/stage/renderer.h"
#include "platform/stage/surroundings.h"

namespace stage {
namespace {

// Layers as large as the frame, kept from one use to the next.
struct Layer {
    SDL_Texture* texture = nullptr;
    unsigned screenNumber = 0;
    int width = 0;
    int height = 0;

    SDL_Texture* Get(Vector2 size) {
        int wantedWidth = static_cast<int>(size.x), wantedHeight = static_cast<int>(size.y);
        bool isOurs = texture && screenNumber == Renderer::Number();
        if (isOurs && width == wantedWidth && height == wantedHeight) return texture;
        if (isOurs) SDL_DestroyTexture(texture);
        width = wantedWidth, height = wantedHeight, screenNumber = Renderer::Number();
        texture = SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
        return texture;
    }
};
Layer things;
Layer shape;

void Clear(SDL_Texture* layer) {
    SDL_SetRenderTarget(Renderer::Get(), layer);
    SDL_SetRenderDrawColor(Renderer::Get(), 0, 0, 0, 0);
    SDL_RenderClear(Renderer::Get());
}

void Lay(SDL_Texture* layer, SDL_BlendMode how) {
    SDL_SetTextureBlendMode(layer, how);
    SDL_RenderCopy(Renderer::Get(), layer, nullptr, nullptr);
}

// The pixels of an upright box without a picture that shows its inside; together with those of the boxes around it.
std::optional<SDL_Rect> ClipOf(const Mask& mask, const Affine& view) {
    if (mask.GetSprite() || mask.CutsOut()) return std::nullopt;
    Affine place = view.Apply(mask.GetObject().ToWorld());
    if (std::abs(place.x.y) > 1e-9 || std::abs(place.y.x) > 1e-9) return std::nullopt;
    Vector2 a = place.Apply(Vector2{mask.GetBox().left, mask.GetBox().top}),
            b = place.Apply(Vector2{mask.GetBox().right, mask.GetBox().bottom});
    int left = static_cast<int>(std::lround(std::min(a.x, b.x))),
        right = static_cast<int>(std::lround(std::max(a.x, b.x)));
    int top = static_cast<int>(std::lround(std::min(a.y, b.y))),
        bottom = static_cast<int>(std::lround(std::max(a.y, b.y)));
    SDL_Rect clip{left, top, right - left, bottom - top};
    if (const auto* parent = mask.GetObject().Parent())
        if (const Mask* outer = Surroundings::Of(*parent).mask)
            if (auto outerClip = ClipOf(*outer, view))
                if (!SDL_IntersectRect(&clip, &*outerClip, &clip)) clip.w = clip.h = 0;
    return clip;
}

}  // namespace

void Masking::Use(const Mask* mask) {
    if (mask == current) return;
    End();
    if (mask) Begin(*mask);
}

void Masking::Begin(const Mask& mask) {
    painter.Flush();
    current = &mask;
    if (auto clip = ClipOf(mask, view)) {
        if (clip->w <= 0 || clip->h <= 0) clip = SDL_Rect{-2, -2, 1, 1};
        SDL_RenderSetClipRect(Renderer::Get(), &*clip);
        return;
    }
    hasLayer = true;
    frame = SDL_GetRenderTarget(Renderer::Get());
    Clear(things.Get(size));
}

void Masking::End() {
    if (!current) return;
    painter.Flush();
    if (hasLayer) {
        CutToShape(*current);
        SDL_SetRenderTarget(Renderer::Get(), frame);
        Lay(things.texture, Blending::Laid());
    } else {
        SDL_RenderSetClipRect(Renderer::Get(), nullptr);
    }
    hasLayer = false;
    current = nullptr;
}

void Masking::CutToShape(const Mask& mask) {
    Clear(shape.Get(size));
    DrawShape(mask);
    SDL_SetRenderTarget(Renderer::Get(), things.texture);
    Lay(shape.texture, mask.CutsOut() ? Blending::CutOut() : Blending::KeptInside());
}

void Masking::DrawShape(const Mask& mask) {
    Affine place = view.Apply(mask.GetObject().ToWorld());
    Box box = mask.GetBox();
    painter.SetTint({});
    if (const Sprite* sprite = mask.GetSprite()) {
        Affine stretched = place;
        if (box.Width() > 0 && box.Height() > 0) {
            Vector2 scale{box.Width() / sprite->Size().x, box.Height() / sprite->Size().y};
            Vector2 middle = sprite->bounds.Middle();
            stretched =
                place.Apply(Affine::Of(box.Middle() - Vector2{middle.x * scale.x, middle.y * scale.y}, 0, scale));
        }
        if (sprite->texture) painter.Draw(*sprite->texture, *sprite, stretched, {}, Blend::Normal);
    } else {
        auto corner = [&](double x, double y) {
            return painter.CornerAt(place.Apply(Vector2{x, y}), {}, Blend::Normal);
        };
        Corner a = corner(box.left, box.top), b = corner(box.right, box.top), c = corner(box.right, box.bottom),
               d = corner(box.left, box.bottom);
        painter.DrawTriangles(nullptr, std::initializer_list<Corner>{a, b, c, a, c, d}, Blend::Normal);
    }
    painter.Flush();
}

}  // namespace stage
