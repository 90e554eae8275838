#include "platform/stage/texture.h"

#include <SDL.h>

#include "platform/stage/renderer.h"

namespace stage {

Texture::~Texture() { Forget(); }

void Texture::Forget() {
    if (loaded && screenNumber == Renderer::Number()) SDL_DestroyTexture(loaded);
    loaded = nullptr;
    screenNumber = 0;
}

SDL_Texture* Texture::OnScreen() {
    if (screenNumber == Renderer::Number()) return loaded;
    loaded = nullptr;
    screenNumber = Renderer::Number();
    SDL_Renderer* renderer = Renderer::Get();
    if (!renderer) return nullptr;
    Picture picture = load();
    if (picture.IsEmpty()) return nullptr;
    loaded =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, picture.width, picture.height);
    if (!loaded) return nullptr;
    SDL_SetTextureScaleMode(loaded, SDL_ScaleModeLinear);
    SDL_UpdateTexture(loaded, nullptr, picture.pixels.data(), picture.width * 4);
    return loaded;
}

void Texture::Change(const Picture& part, int x, int y) {
    if (!OnScreen()) return;
    SDL_Rect place{x, y, part.width, part.height};
    SDL_UpdateTexture(loaded, &place, part.pixels.data(), part.width * 4);
}

}  // namespace stage
