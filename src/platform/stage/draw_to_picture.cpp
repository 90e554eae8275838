/*
 * Renders through a callback into a texture of its own and reads the pixels back into memory. The
 * renderer's former target is put back afterwards, so a call may come while something else is
 * being drawn on.
 */
#include "platform/stage/draw_to_picture.h"

#include <SDL.h>

#include <memory>
#include <stdexcept>

#include "platform/stage/painter.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/texture_memory.h"

namespace stage {

Picture DrawToPicture(int width, int height, Color background,
                      const std::function<void(Painter&, Vector2 size)>& draw) {
    if (!Screen::IsOpen()) {
        const Vector2 size = Screen::Size();
        Screen::Open({.width = static_cast<int>(size.x), .height = static_cast<int>(size.y), .hasWindow = false});
    }
    SDL_Renderer* renderer = Renderer::Get();
    // Frees the texture on every way out, also when something throws.
    std::unique_ptr<SDL_Texture, decltype(&TextureMemory::Free)> target(
        TextureMemory::Make(TextureMemory::Use::DrawnOn, width, height), TextureMemory::Free);
    if (!target) throw std::runtime_error(SDL_GetError());

    SDL_Texture* before = SDL_GetRenderTarget(renderer);
    SDL_SetRenderTarget(renderer, target.get());
    // Colours are multiplied by alpha beforehand: red 1 at alpha 0.5 becomes 128. For 1 it gives
    // alpha itself.
    auto channel = [&](float value) { return static_cast<Uint8>(value * background.a * 255 + 0.5f); };
    SDL_SetRenderDrawColor(renderer, channel(background.r), channel(background.g), channel(background.b), channel(1));
    SDL_RenderClear(renderer);
    {
        // The painter's life ends before the pixels are read, so anything it still does at its end
        // counts.
        Painter painter(renderer, width, height);
        draw(painter, {static_cast<double>(width), static_cast<double>(height)});
    }
    Picture picture{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width * height) * 4)};
    // Reads from the current target, so it must come before the old one returns.
    int failed = SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.pixels.data(), width * 4);
    SDL_SetRenderTarget(renderer, before);
    if (failed) throw std::runtime_error(SDL_GetError());
    return picture;
}

}  // namespace stage
