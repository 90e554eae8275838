#include "platform/stage/layers.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "platform/stage/renderer.h"

namespace stage {
namespace {

struct Layer {
    SDL_Texture* texture = nullptr;
    unsigned screenNumber = 0;
    int width = 0;
    int height = 0;
};
std::vector<Layer> layers;

}  // namespace

SDL_Texture* Layers::Get(int depth, int width, int height) {
    if (layers.size() <= static_cast<std::size_t>(depth)) layers.resize(static_cast<std::size_t>(depth) + 1);
    Layer& layer = layers[static_cast<std::size_t>(depth)];
    if (layer.screenNumber != Renderer::Number()) layer = {nullptr, Renderer::Number(), 0, 0};
    if (layer.texture && layer.width >= width && layer.height >= height) return layer.texture;
    if (layer.texture) SDL_DestroyTexture(layer.texture);
    layer.width = std::max(layer.width, width);
    layer.height = std::max(layer.height, height);
    layer.texture =
        SDL_CreateTexture(Renderer::Get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, layer.width, layer.height);
    return layer.texture;
}

}  // namespace stage
