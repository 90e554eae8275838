/*
 * Measures what drawing costs, from a single bare SDL call up to whole frames with sprites, texts
 * and masks. BareCall and Frame show the same 600 pieces, so the difference between them is the
 * price of the game loop and its objects. The benchmarks share one offscreen screen, which the
 * first of them opens, and each builds its own objects after a reset. A pass ends only when a
 * pixel has been read back, since drawing calls may return before the picture is done.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <fstream>
#include <string>
#include <vector>

#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/content.h"
#include "platform/stage/mask.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/stage/texture.h"

namespace {

using namespace stage;

// 600 pieces in 30 columns make 20 rows. The offsets 14.5 and 9.5 used below are the middles of 0
// to 29 and 0 to 19, so the grid is centred.
constexpr int Columns = 30;
constexpr int Sprites600 = 600;

// The reset comes before the early return, so it happens for each benchmark, while the content is
// loaded once. SDL reads the driver hint when video starts, so it is set before the screen opens.
void OpenScreen() {
    platform::FrameLoop::Reset();
    if (Screen::IsOpen()) return;
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");  // a window that nobody sees
    Screen::Open();
    LoadContent();
}

// 600 pieces as a board shows them, each with a holder above it, all from one page of the atlas.
void FillScreen() {
    OpenScreen();
    Object& board = Object::Make("board");
    Object::Make("camera").Add<Camera>().SetHalfHeight(5.4);
    for (int i = 0; i < Sprites600; ++i) {
        Object& holder = Object::Make("holder", &board);
        // The first piece lies at (-9.28, -5.13) and the last at (9.28, 5.13), inside the camera's
        // half height of 5.4.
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

// The quads that Frame draws, given to the renderer in one call.
void BareCall(benchmark::State& state) {
    FillScreen();
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
    SDL_Texture* page = nullptr;
    for (int i = 0; i < Sprites600; ++i) {
        const Sprite& sprite = *Sprites::Find(i % 2 ? "marble_pig" : "marble_fox");
        // One call takes one texture, so the page of the last sprite has to serve for all of them.
        page = sprite.texture->OnScreen();
        // The same grid in pixels: 1080 pixels over a height of 10.8 make 100 per unit, so 0.64
        // becomes 64, and the scale of 0.5 becomes 50. Pixel rows count downwards, hence the minus
        // for y: piece 0 is at (32, 1053).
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
        // Two triangles share the corners 0 and 2. The second sprite starts at corner 4 and adds
        // 4, 5, 6, 4, 6, 7.
        for (int c : {0, 1, 2, 0, 2, 3}) indices.push_back(first + c);
    }
    for (auto _ : state) {
        SDL_SetRenderDrawColor(Renderer::Get(), 0, 0, 0, 255);
        SDL_RenderClear(Renderer::Get());
        SDL_RenderGeometry(Renderer::Get(), page, corners.data(), static_cast<int>(corners.size()), indices.data(),
                           static_cast<int>(indices.size()));
        // Read before presenting, because SDL does not keep the back buffer valid afterwards.
        Finish();
        SDL_RenderPresent(Renderer::Get());
    }
}

void RunFrames(benchmark::State& state) {
    platform::FrameLoop::RunFrame(1.0 / 60);  // the first one reads the pictures
    Finish();
    for (auto _ : state) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        Finish();
    }
}

// A whole frame of the game loop with those sprites.
void Frame(benchmark::State& state) {
    FillScreen();
    RunFrames(state);
}

Object& Place(Vector2 position, Object& parent) {
    Object& object = Object::Make("thing", &parent);
    object.SetPosition(position);
    return object;
}

Object& MakeWall() {
    OpenScreen();
    Object& wall = Object::Make("wall");
    wall.Add<Canvas>();
    return wall;
}

// The base for Rows and Portraits: the same canvas with nothing on it.
void EmptyFrame(benchmark::State& state) {
    MakeWall();
    RunFrames(state);
}

// Icon, text, icon, text ...
void Rows(benchmark::State& state) {
    Object& wall = MakeWall();
    for (int i = 0; i < 200; ++i) {
        // 200 rows in 8 columns make 25 lines, from (-805, -504) to (805, 504).
        Object& row = Place({(i % 8 - 3.5) * 230, (i / 8 - 12) * 42.0}, wall);
        Place({-80, 0}, row).Add<SpriteView>("coin").SetSize({32, 32});
        Place({-50, 0}, row).Add<TextView>("Row " + std::to_string(i), TextStyle{.size = 28, .alignX = AlignX::Left});
    }
    RunFrames(state);
}

// A list that shows twelve friends, each with a name and a round portrait.
void Portraits(benchmark::State& state) {
    Object& list = Place({}, MakeWall());
    // The outermost rows stand at -495 and 495, so their portraits, 40 high to each side, are cut
    // by this box as well as by their own mask.
    list.Add<Mask>().SetBox({-400, -500, 400, 500});
    for (int i = 0; i < 12; ++i) {
        Object& row = Place({0, (i - 5.5) * 90}, list);
        Object& opening = Place({-300, 0}, row);
        auto& mask = opening.Add<Mask>();
        mask.SetSprite("dot");
        mask.SetBox({-40, -40, 40, 40});
        // Twice as wide as the round opening, so the mask has something to cut off.
        Place({}, opening).Add<SpriteView>("garden").SetSize({160, 90});
        Place({}, opening).Add<SpriteView>("marble_fox").SetSize({80, 80});
        Place({-200, 0}, row).Add<TextView>("A friend", TextStyle{.size = 40, .alignX = AlignX::Left});
    }
    RunFrames(state);
}

void Memory(benchmark::State& state) {
    FillScreen();
    // Asks for the texture of each sprite, so that the memory told at the end includes all of them
    // and not just those on view.
    for (const std::string& name : Sprites::Names()) Sprites::Find(name)->texture->OnScreen();
    for (auto _ : state) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        Finish();
    }
    std::ifstream status("/proc/self/status");
    // The word after the label is the resident memory in kilobytes: 204800 gives 200 MB.
    for (std::string word; status >> word;)
        if (word == "VmRSS:") status >> word, state.counters["MB"] = std::stod(word) / 1024;
}

BENCHMARK(BareCall)->UseRealTime();
BENCHMARK(Frame)->UseRealTime();
BENCHMARK(EmptyFrame)->UseRealTime();
BENCHMARK(Rows)->UseRealTime();
BENCHMARK(Portraits)->UseRealTime();
// The result is the memory, not the time, so a few passes are enough.
BENCHMARK(Memory)->Iterations(10);

}  // namespace
