#include "platform/stage/texture.h"

#include <SDL.h>

#include "platform/clock.h"
#include "platform/stage/renderer.h"

namespace stage {
namespace {

constexpr double Kept = 10;        // seconds without being drawn
constexpr double Smallest = 0.55;  // below, the next copy is nearer to what is shown

// Outlives the textures, of which some go with the last of the program.
std::vector<Texture*>& All() {
    static auto* all = new std::vector<Texture*>;
    return *all;
}

Picture Halved(const Picture& picture) {
    Picture half{(picture.width + 1) / 2, (picture.height + 1) / 2, {}};
    half.pixels.resize(static_cast<std::size_t>(half.width) * half.height * 4);
    auto at = [&](int x, int y, int channel) {
        x = std::min(x, picture.width - 1), y = std::min(y, picture.height - 1);
        return picture.pixels[(static_cast<std::size_t>(y) * picture.width + x) * 4 + channel];
    };
    std::size_t next = 0;
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x)
            for (int c = 0; c < 4; ++c) {
                int sum = at(2 * x, 2 * y, c) + at(2 * x + 1, 2 * y, c) + at(2 * x, 2 * y + 1, c) +
                          at(2 * x + 1, 2 * y + 1, c);
                half.pixels[next++] = static_cast<std::uint8_t>((sum + 2) / 4);
            }
    return half;
}

}  // namespace

Texture::Texture(std::function<Picture()> getPicture, Copies itsCopies)
    : load(std::move(getPicture)), copies(itsCopies) {
    All().push_back(this);
}

Texture::~Texture() {
    std::erase(All(), this);
    for (Size& size : sizes) size.Free();
}

void Texture::Size::Free() {
    if (texture && screenNumber == Renderer::Number()) SDL_DestroyTexture(texture);
    *this = {};
}

void Texture::TidyAll() {
    double now = platform::Clock::RealNow();
    for (Texture* texture : All())
        for (Size& size : texture->sizes) {
            size.lastDrawn = std::min(size.lastDrawn, now);  // the clock may have begun anew
            if (size.texture && now - size.lastDrawn > Kept) size.Free();
        }
}

void Texture::ForgetAll() {
    for (Texture* texture : All())
        for (Size& size : texture->sizes) size.Free();
}

SDL_Texture* Texture::OnScreen(double scale) {
    std::size_t wanted = 0;
    if (copies == Copies::Smaller)
        for (; scale < Smallest && wanted + 1 < sizes.size(); scale *= 2) ++wanted;
    Size& size = sizes[wanted];
    size.lastDrawn = platform::Clock::RealNow();
    if (size.screenNumber == Renderer::Number()) return size.texture;
    size.texture = nullptr;
    size.screenNumber = Renderer::Number();
    if (!Renderer::Get()) return nullptr;
    Picture picture = load();
    if (picture.IsEmpty()) return nullptr;
    width = picture.width;
    for (std::size_t i = 0; i < wanted; ++i) picture = Halved(picture);
    return size.texture = Upload(picture);
}

SDL_Texture* Texture::Upload(const Picture& picture) const {
    SDL_Texture* texture = SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                             picture.width, picture.height);
    if (!texture) return nullptr;
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    SDL_UpdateTexture(texture, nullptr, picture.pixels.data(), picture.width * 4);
    return texture;
}

void Texture::Change(const Picture& part, int x, int y) {
    SDL_Texture* texture = OnScreen();
    SDL_Rect place{x, y, part.width, part.height};
    if (texture) SDL_UpdateTexture(texture, &place, part.pixels.data(), part.width * 4);
}

}  // namespace stage
