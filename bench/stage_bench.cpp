#include <SDL.h>
#include <benchmark/benchmark.h>

#include <fstream>
#include <string>
#include <vector>

#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/content.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/texture.h"

namespace {

using namespace stage;

constexpr int Columns = 30;
constexpr int Sprites600 = 600;

// 600 pieces as a board shows them, each with a holder above it, all from one page of the atlas.
void FillScreen() {
    platform::FrameLoop::Reset();
    if (!Screen::IsOpen()) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");  // a window that nobody sees
        Screen::Open();
        LoadContent();
    }
    Object& board = Object::Make("board");
    Object::Make("camera").Add<Camera>().SetHalfHeight(5.4);
    for (int i = 0; i < Sprites600; ++i) {
        Object& holder = Object::Make("holder", &board);
        holder.SetPosition({(i % Columns - 14.5) * 0.64, (i / Columns - 9.5) * 0.54});
        auto& view = Object::Make("piece", &holder).Add<SpriteView>(i % 2 ? "marble_pig" : "marble_fox");
        view.SetOrder(i);
        view.SetOwnScale({0.5, 0.5});
    }
}

void Finish() {  // until the picture is there, not only asked for
    std::uint32_t pixel = 0;
    SDL_Rect one{0, 0, 1, 1};
    SDL_RenderReadPixels(Renderer::Get(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
}

// The quads that the frame has drawn, given to the renderer in one call.
void BareCall(benchmark::State& state) {
    FillScreen();
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
    SDL_Texture* page = nullptr;
    for (int i = 0; i < Sprites600; ++i) {
        const Sprite& sprite = *Sprites::Find(i % 2 ? "marble_pig" : "marble_fox");
        page = sprite.texture->OnScreen();
        Vector2 middle{960 + (i % Columns - 14.5) * 64, 540 - (i / Columns - 9.5) * 54};
        auto corner = [&](double x, double y, float u, float v) {
            corners.push_back({{static_cast<float>(middle.x + x * 50), static_cast<float>(middle.y - y * 50)},
                               {255, 255, 255, 255},
                               {u, v}});
        };
        int first = static_cast<int>(corners.size());
        corner(sprite.drawn.left, sprite.drawn.top, sprite.left, sprite.top);
        corner(sprite.drawn.right, sprite.drawn.top, sprite.right, sprite.top);
        corner(sprite.drawn.right, sprite.drawn.bottom, sprite.right, sprite.bottom);
        corner(sprite.drawn.left, sprite.drawn.bottom, sprite.left, sprite.bottom);
        for (int c : {0, 1, 2, 0, 2, 3}) indices.push_back(first + c);
    }
    for (auto _ : state) {
        SDL_SetRenderDrawColor(Renderer::Get(), 0, 0, 0, 255);
        SDL_RenderClear(Renderer::Get());
        SDL_RenderGeometry(Renderer::Get(), page, corners.data(), static_cast<int>(corners.size()), indices.data(),
                           static_cast<int>(indices.size()));
        Finish();
        SDL_RenderPresent(Renderer::Get());
    }
}

// A whole frame of the game loop with those sprites.
void Frame(benchmark::State& state) {
    FillScreen();
    for (auto _ : state) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        Finish();
    }
}

void Memory(benchmark::State& state) {
    FillScreen();
    for (const std::string& name : Sprites::Names()) Sprites::Find(name)->texture->OnScreen();
    for (auto _ : state) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        Finish();
    }
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmRSS:") status >> word, state.counters["MB"] = std::stod(word) / 1024;
}

BENCHMARK(BareCall)->UseRealTime();
BENCHMARK(Frame)->UseRealTime();
BENCHMARK(Memory)->Iterations(10);

}  // namespace
