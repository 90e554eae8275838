#include "platform/stage/texture_memory.h"

#include <SDL.h>
#include <SDL_opengl.h>
#include <malloc.h>

#include <array>
#include <string_view>
#include <utility>

#include "platform/stage/renderer.h"

namespace stage {
namespace {

constexpr int MostLists = 8;  // of drawing, which the driver uses in turn

bool hasFreed = false;

// A function of the graphics library; none where the screen is drawn with another one.
template <typename Function>
Function* FindInGl(const char* name) {
    SDL_RendererInfo renderer{};
    SDL_GetRendererInfo(Renderer::Get(), &renderer);
    const bool isGl = renderer.name && std::string_view(renderer.name) == "opengl";
    return isGl ? reinterpret_cast<Function*>(SDL_GL_GetProcAddress(name)) : nullptr;
}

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

// SDL takes memory in another layout, which is given back at once. So a texture that is only shown begins with a single
// pixel.
SDL_Texture* TextureMemory::Make(Use use, int width, int height) {
    const auto setLayout = FindInGl<decltype(glTexImage2D)>("glTexImage2D");
    const bool isShown = use == Use::Shown;
    const bool isSmallAtFirst = isShown && setLayout;
    SDL_Texture* texture = SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32,
                                             isShown ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET,
                                             isSmallAtFirst ? 1 : width, isSmallAtFirst ? 1 : height);
    if (!texture || !setLayout) return texture;
    SDL_GL_BindTexture(texture, nullptr, nullptr);
    setLayout(GL_TEXTURE_2D, 0, use == Use::FinelyDrawnOn ? GL_RGBA16 : GL_RGBA, width, height, 0, GL_BGRA,
              GL_UNSIGNED_BYTE, nullptr);
    SDL_GL_UnbindTexture(texture);
    return texture;
}

void TextureMemory::Write(SDL_Texture* texture, const Picture& part, int x, int y) {
    const auto write = FindInGl<decltype(glTexSubImage2D)>("glTexSubImage2D");
    const auto setRows = FindInGl<decltype(glPixelStorei)>("glPixelStorei");
    if (!write || !setRows) {
        const SDL_Rect place{x, y, part.width, part.height};
        SDL_UpdateTexture(texture, &place, part.pixels.data(), part.width * 4);
        return;
    }
    SDL_GL_BindTexture(texture, nullptr, nullptr);
    setRows(GL_UNPACK_ROW_LENGTH, part.width);
    write(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
    SDL_GL_UnbindTexture(texture);
}

void TextureMemory::Free(SDL_Texture* texture) {
    LeaveFrameBuffer(texture);
    SDL_DestroyTexture(texture);
    hasFreed = true;
}

// Without a graphics card the driver keeps several lists of drawing and uses them in turn. Each holds its textures
// until it is used again, so all are used once here.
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
