#include "platform/stage/texture_memory.h"

#include <SDL.h>
#include <SDL_opengl.h>
#include <malloc.h>

#include <array>
#include <utility>

#include "platform/stage/renderer.h"

namespace stage {
namespace {

constexpr int MostLists = 8;  // of drawing that are under way at once

bool hasFreed = false;

// What was drawn on would stay in the frame buffer of its size until another one takes its place there.
void LeaveFrameBuffer(SDL_Texture* texture) {
    int access = 0;
    SDL_QueryTexture(texture, nullptr, &access, nullptr, nullptr);
    if (access != SDL_TEXTUREACCESS_TARGET || !SDL_GL_GetCurrentContext()) return;
    const auto attach =
        reinterpret_cast<PFNGLFRAMEBUFFERTEXTURE2DEXTPROC>(SDL_GL_GetProcAddress("glFramebufferTexture2DEXT"));
    if (!attach) return;
    SDL_Texture* before = SDL_GetRenderTarget(Renderer::Get());
    SDL_SetRenderTarget(Renderer::Get(), texture);
    attach(GL_FRAMEBUFFER_EXT, GL_COLOR_ATTACHMENT0_EXT, GL_TEXTURE_2D, 0, 0);
    SDL_SetRenderTarget(Renderer::Get(), before == texture ? nullptr : before);
}

}  // namespace

SDL_Texture* TextureMemory::Make(Use use, int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32,
                          use == Use::Shown ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET, width, height);
    if (!texture || SDL_GL_BindTexture(texture, nullptr, nullptr) != 0) return texture;
    if (auto* setLayout = reinterpret_cast<decltype(&glTexImage2D)>(SDL_GL_GetProcAddress("glTexImage2D")))
        setLayout(GL_TEXTURE_2D, 0, use == Use::FinelyDrawnOn ? GL_RGBA16 : GL_RGBA, width, height, 0, GL_BGRA,
                  GL_UNSIGNED_BYTE, nullptr);
    SDL_GL_UnbindTexture(texture);
    return texture;
}

void TextureMemory::Free(SDL_Texture* texture) {
    LeaveFrameBuffer(texture);
    SDL_DestroyTexture(texture);
    hasFreed = true;
}

// Without a graphics card, a list of drawing holds its textures until as many lists are under way again.
void TextureMemory::GiveBack() {
    if (!std::exchange(hasFreed, false)) return;
    SDL_Renderer* renderer = Renderer::Get();
    const std::array targets{Make(Use::DrawnOn, 1, 1), Make(Use::DrawnOn, 1, 1)};
    for (std::size_t i = 0; i < MostLists && targets[i % 2]; ++i) {
        SDL_SetRenderTarget(renderer, targets[i % 2]);
        SDL_RenderClear(renderer);
    }
    SDL_SetRenderTarget(renderer, nullptr);
    for (SDL_Texture* target : targets) SDL_DestroyTexture(target);
}

void TextureMemory::Compact() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

}  // namespace stage
