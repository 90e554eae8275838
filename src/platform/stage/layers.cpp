/*
 * Keeps one texture to draw on for each depth and hands it out again while it is large enough. Get
 * replaces one that is too small, and Tidy frees those that have lain unused. Both compare the
 * stored renderer number: a texture that belongs to another renderer is forgotten without being
 * freed.
 */
#include "platform/stage/layers.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "platform/clock.h"
#include "platform/stage/renderer.h"
#include "platform/stage/texture_memory.h"

namespace stage {
namespace {

struct Layer {
    SDL_Texture* texture = nullptr;
    unsigned screenNumber = 0;
    int width = 0;
    int height = 0;
    double lastUsed = 0;  // in real time
};
std::vector<Layer> layers;
constexpr double Kept = 10;          // seconds
// That is 2,097,152 pixels, so a layer of 1920 by 1080, with 2,073,600, stays.
constexpr int MostAlways = 2 << 20;  // pixels; a first layer up to this size stays, as to make it takes a frame

}  // namespace

SDL_Texture* Layers::Get(int depth, int width, int height) {
    if (layers.size() <= static_cast<std::size_t>(depth)) layers.resize(static_cast<std::size_t>(depth) + 1);
    Layer& layer = layers[static_cast<std::size_t>(depth)];
    if (layer.screenNumber != Renderer::Number()) layer = {.screenNumber = Renderer::Number()};
    layer.lastUsed = platform::Clock::RealNow();
    if (layer.texture && layer.width >= width && layer.height >= height) return layer.texture;
    if (layer.texture) TextureMemory::Free(layer.texture);
    // Neither side shrinks: 100 by 50, asked for 60 by 80, becomes 100 by 80 and then serves both.
    layer.width = std::max(layer.width, width);
    layer.height = std::max(layer.height, height);
    // When this gives none, the null texture makes the next Get try again.
    layer.texture = TextureMemory::Make(TextureMemory::Use::DrawnOn, layer.width, layer.height);
    return layer.texture;
}

void Layers::Tidy() {
    double now = platform::Clock::RealNow();
    for (Layer& layer : layers) {
        layer.lastUsed = std::min(layer.lastUsed, now);  // the clock may have begun anew
        const bool isAlwaysKept = &layer - layers.data() == First && layer.width * layer.height <= MostAlways;
        if (!layer.texture || now - layer.lastUsed <= Kept || isAlwaysKept) continue;
        if (layer.screenNumber == Renderer::Number()) TextureMemory::Free(layer.texture);
        layer = {};
    }
}

}  // namespace stage
