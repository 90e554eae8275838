#include "platform/stage/screen.h"

#include <SDL.h>
#include <SDL_opengl.h>
#include <malloc.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <utility>

#include "platform/frame_loop.h"
#include "platform/stage/draw_to_picture.h"
#include "platform/stage/drawing_list.h"
#include "platform/stage/glyphs.h"
#include "platform/stage/layers.h"
#include "platform/stage/painter.h"
#include "platform/stage/renderer.h"
#include "platform/stage/sprite.h"
#include "platform/stage/still_layers.h"
#include "platform/stage/texture.h"
#include "platform/stage/texture_memory.h"
#include "platform/stage/window_events.h"

namespace stage {
namespace {

using platform::FrameLoop;
using platform::FramePhase;
using Time = std::chrono::steady_clock;

constexpr std::chrono::nanoseconds FrameTime{16'666'667};
constexpr std::chrono::nanoseconds DisplayMargin{2'000'000};  // the display itself does the last of the waiting
constexpr double SteppingLimit = 0.012;
constexpr int LargeBlock = 1 << 20;  // bytes; so large ones, as pictures are, leave memory as soon as they are freed
constexpr int MostSpare = 8 << 20;   // bytes of small ones that are kept, since taking them anew takes longer

SDL_Window* window = nullptr;
SDL_Renderer* renderer = nullptr;
unsigned rendererNumber = 0;
bool hasWindow = false;
bool waitsForDisplay = false;
bool isQuitting = false;
std::atomic<bool> isAway = false;
bool isHurried = false;
bool isSlow = false;
Time::time_point lastPicture;
Vector2 size{1920, 1080};
double dotsPerInch = 96;
Color background{0, 0, 0, 1};

[[noreturn]] void Fail(const char* what) {
    std::string reason = SDL_GetError();
    Screen::Close();
    throw std::runtime_error(std::string(what) + ": " + reason);
}

// Only such a display sets the pace. A faster one would show some frames longer than others.
bool ShowsSixtyPicturesASecond() {
    SDL_DisplayMode mode{};
    return SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) == 0 && mode.refresh_rate >= 59 &&
           mode.refresh_rate <= 61;
}

// SDL goes on without a display, where nobody would see anything.
bool IsShown() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

// Whether the desktop has maximised or tiled the window. It then refuses any other size, though SDL would believe that
// the window has it. One that the desktop only made smaller may lie partly outside the display.
bool IsPlacedByDesktop(const ScreenOptions& asked) {
    SDL_Rect given, display, seen;
    SDL_GetWindowPosition(window, &given.x, &given.y);
    SDL_GetWindowSize(window, &given.w, &given.h);
    if (given.w == asked.width && given.h == asked.height) return false;
    return SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &display) == 0 &&
           SDL_IntersectRect(&given, &display, &seen) && SDL_RectEquals(&given, &seen);
}

void FillDisplay(const ScreenOptions& asked) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    SDL_PumpEvents();  // which tell of its place and frame
    if (IsPlacedByDesktop(asked)) return;
    int top = 0, left = 0, bottom = 0, right = 0;  // of the frame; none where nobody makes one
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    const int freeWidth = room.w - left - right, freeHeight = room.h - top - bottom;
    const int height = std::min(freeHeight, freeWidth * 9 / 16), width = height * 16 / 9;
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, room.x + left + (freeWidth - width) / 2, room.y + top + (freeHeight - height) / 2);
}

void ReadSize() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    Vector2 newSize{static_cast<double>(width), static_cast<double>(height)};
    if (width <= 0 || height <= 0 || newSize == size) return;
    size = newSize;
    Sprites::ScreenChanged();
    Screen::Resized().Raise();
}

void DrawFrame() {
    if (!renderer) return;
    ReadSize();
    Glyphs::Tidy();
    Texture::TidyAll();
    Layers::Tidy();
    StillLayers::Tidy();
    const bool mayWait = std::exchange(isHurried, false) && Time::now() - lastPicture < FrameTime;
    if (!hasWindow || isAway || mayWait) return;  // nobody would see it, or no picture is due yet
    auto channel = [](float value) { return static_cast<Uint8>(value * 255 + 0.5f); };
    SDL_SetRenderDrawColor(renderer, channel(background.r), channel(background.g), channel(background.b), 255);
    SDL_RenderClear(renderer);
    {
        Painter painter(renderer, static_cast<int>(size.x), static_cast<int>(size.y));
        DrawingList::DrawFrame(painter, size);
    }
    Texture::FrameDrawn();
    TextureMemory::GiveBack();
    SDL_RenderPresent(renderer);
    lastPicture = Time::now();
}

bool IsDrawnByProcessor() {
    const auto read = reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
    const auto* said = read ? reinterpret_cast<const char*>(read(GL_RENDERER)) : nullptr;
    const std::string name = said ? said : "";
    return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "swrast"},
                               [&](const char* known) { return name.find(known) != std::string::npos; });
}

void TakeEvents() {
    if (window) WindowEvents::Take();
}

const platform::Subscription onPoll = FrameLoop::At(FramePhase::Poll).Subscribe(TakeEvents);
const platform::Subscription onDraw = FrameLoop::At(FramePhase::Draw).Subscribe(DrawFrame);

}  // namespace

SDL_Renderer* Renderer::Get() { return renderer; }
bool Renderer::IsSlow() { return isSlow; }
unsigned Renderer::Number() { return rendererNumber; }

void Screen::Open(const ScreenOptions& options) {
    Close();
    mallopt(M_MMAP_THRESHOLD, LargeBlock);
    mallopt(M_TRIM_THRESHOLD, MostSpare);
    hasWindow = options.hasWindow;
    isAway = false;
    if (!hasWindow) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");  // which naming a driver switches off
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");                  // a finger is a pointer of its own
    SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str());          // in the volume control
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", options.title.c_str(), 0);  // in the taskbar, also on Wayland
    if (!SDL_WasInit(SDL_INIT_VIDEO) && (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || SDL_GL_LoadLibrary(nullptr) != 0))
        Fail("No screen");
    const char* driver = SDL_getenv("SDL_VIDEODRIVER");
    if (hasWindow && !IsShown() && !(driver && *driver))
        throw std::runtime_error("There is no display to show the game on. Start it in a terminal of the desktop.");
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // nothing asks how deep a pixel lies
    ScreenOptions asked = options;
    asked.fillsDisplay = options.fillsDisplay && hasWindow && IsShown();
    // At most a little larger than the display: desktops still maximise such a window, and later restore it to this
    // size.
    if (SDL_Rect room; asked.fillsDisplay && SDL_GetDisplayUsableBounds(0, &room) == 0) {
        asked.width = std::min(options.width, room.w + 16);
        asked.height = std::min(options.height, room.h + 9);
    }
    window = SDL_CreateWindow(asked.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, asked.width,
                              asked.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) Fail("No window");
    if (asked.fillsDisplay) FillDisplay(asked);
    waitsForDisplay = hasWindow && ShowsSixtyPicturesASecond();
    renderer =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | (waitsForDisplay ? SDL_RENDERER_PRESENTVSYNC : 0));
    if (!renderer) Fail("No renderer");
    ++rendererNumber;
    isSlow = hasWindow && IsDrawnByProcessor();
    float dots = 0;
    dotsPerInch = SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dots, nullptr, nullptr) == 0 ? dots : 96;
    ReadSize();
    // Making the first layer takes as long as a frame, so it is made before anybody sees one.
    if (isSlow) Layers::Get(Layers::First, static_cast<int>(Size().x), static_cast<int>(Size().y));
    FrameLoop::LimitStepping(hasWindow ? SteppingLimit : 0);
}

void Screen::Close() {
    if (renderer) {
        ++rendererNumber;
        SDL_DestroyRenderer(renderer);
    }
    if (window) SDL_DestroyWindow(window);
    renderer = nullptr;
    window = nullptr;
    FrameLoop::LimitStepping(0);
}

bool Screen::IsOpen() { return renderer != nullptr; }
bool Screen::HasWindow() { return renderer && hasWindow; }
Vector2 Screen::Size() { return size; }
double Screen::DotsPerInch() { return dotsPerInch; }
void Screen::SetBackground(Color color) { background = color; }

void Screen::SetIcon(std::string_view picture) {
    const Sprite* sprite = Sprites::Find(picture);
    if (!sprite) return;
    const Picture icon = sprite->texture->Read(sprite->left, sprite->top, sprite->right, sprite->bottom);
    auto pixels = icon.PlainPixels();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

void Screen::Run() {
    isQuitting = false;
    PutAway(false);
    auto before = Time::now() - FrameTime;
    while (!isQuitting) {
        auto now = Time::now();
        FrameLoop::RunFrame(std::chrono::duration<double>(now - std::exchange(before, now)).count());
        if (!isHurried)
            std::this_thread::sleep_until(now + FrameTime - (waitsForDisplay ? DisplayMargin : DisplayMargin * 0));
    }
    FrameLoop::Post([] { PutAway(true); });  // what the game saves then has a last frame to reach the disk
    FrameLoop::RunFrame(0);
}

void Screen::Quit() { isQuitting = true; }

platform::EndOfFrame Screen::Hurry() {
    isHurried = true;
    return {};
}

bool Screen::IsAway() { return isAway; }

void Screen::PutAway(bool away) {
    if (isAway.exchange(away) != away) (away ? Paused() : Resumed()).Raise();
}

void Screen::Resize(int width, int height) {
    if (window) {
        int windowWidth = 0, windowHeight = 0;
        SDL_GetWindowSize(window, &windowWidth, &windowHeight);
        SDL_SetWindowSize(window, static_cast<int>(width * windowWidth / size.x),
                          static_cast<int>(height * windowHeight / size.y));
        return ReadSize();
    }
    size = {static_cast<double>(width), static_cast<double>(height)};
    Resized().Raise();
}

platform::Event<>& Screen::Resized() {
    static platform::Event<> resized;
    return resized;
}

platform::Event<>& Screen::Paused() {
    static platform::Event<> paused;
    return paused;
}

platform::Event<>& Screen::Resumed() {
    static platform::Event<> resumed;
    return resumed;
}

Picture Screen::TakePicture() {
    return DrawToPicture(static_cast<int>(size.x), static_cast<int>(size.y), background, DrawingList::DrawFrame);
}

}  // namespace stage
