#include "platform/stage/texture_memory.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include "platform/stage/renderer.h"

namespace stage {

SDL_Texture* TextureMemory::Make(Use use, int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32,
                          use == Use::Shown ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_TARGET, width, height);
    if (!texture || SDL_GL_BindTexture(texture, nullptr, nullptr) != 0) return texture;
    if (auto* setLayout = reinterpret_cast<decltype(&glTexImage2D)>(SDL_GL_GetProcAddress("glTexImage2D")))
        setLayout(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_BGRA, GL_UNSIGNED_BYTE, nullptr);
    SDL_GL_UnbindTexture(texture);
    return texture;
}

}  // namespace stage
