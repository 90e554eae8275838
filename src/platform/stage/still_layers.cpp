/*
 * Spares drawing the same resting things piece by piece in each frame. Draw first runs the
 * callback with notes kept and compares these with the last ones; while they differ it draws
 * directly, and once they match it renders the things into a texture and draws that instead. Tidy
 * has to run between frames, as it tells from isShown whether the layers are still in use.
 */
#include "platform/stage/still_layers.h"

#include <SDL.h>

#include <cmath>
#include <optional>
#include <utility>

#include "platform/stage/drawing_notes.h"
#include "platform/stage/painter.h"
#include "platform/stage/renderer.h"
#include "platform/stage/sorting_layer.h"
#include "platform/stage/texture_memory.h"

namespace stage {
namespace {

struct Names {
    int backmost, foremost;
};
std::optional<Names> layers;

DrawingNotes shown;  // what the last frame showed of these layers
DrawingNotes next;
unsigned screenNumber = 0;  // of the screen that has shown them
bool isShown = false;

SDL_Texture* picture = nullptr;
bool isTaken = false;  // or could not be taken
Area area;             // of the picture in the frame, in whole pixels

// Must run before screenNumber takes a new value: the picture is freed only while the renderer
// that made it is current, otherwise just the pointer is dropped.
void Forget() {
    if (picture && screenNumber == Renderer::Number()) TextureMemory::Free(picture);
    picture = nullptr;
    isTaken = false;
}

// Needs at least one corner. Rounds outwards to whole pixels: 10.3 to 20.6 becomes 10 to 21.
Area AreaOf(const std::vector<Corner>& corners) {
    Area around{corners[0].x, corners[0].y, corners[0].x, corners[0].y};
    for (const Corner& corner : corners) around = around.Around({corner.x, corner.y, corner.x, corner.y});
    return {std::floor(around.left), std::floor(around.top), std::ceil(around.right), std::ceil(around.bottom)};
}

void TakePicture(const Affine& view, const StillLayers::Things& drawThings) {
    const int width = static_cast<int>(area.right - area.left), height = static_cast<int>(area.bottom - area.top);
    picture = TextureMemory::Make(TextureMemory::Use::FinelyDrawnOn, width, height);
    if (!picture) return;
    SDL_Renderer* renderer = Renderer::Get();
    SDL_Texture* before = SDL_GetRenderTarget(renderer);
    if (SDL_SetRenderTarget(renderer, picture) != 0) {
        TextureMemory::Free(std::exchange(picture, nullptr));
        return;
    }
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    {
        Painter painter(renderer, width, height);
        // Moves the area's corner to 0, 0: with an area that starts at 40, 30 the frame's 50, 35
        // lands at 10, 5.
        drawThings(painter, Affine{{1, 0}, {0, 1}, {-area.left, -area.top}}.Apply(view));
    }
    SDL_SetRenderTarget(renderer, before);
}

}  // namespace

void StillLayers::Set(std::string_view backmost, std::string_view foremost) {
    layers = {SortingLayers::Number(backmost), SortingLayers::Number(foremost)};
}

void StillLayers::SetNone() { layers.reset(); }

StillLayers::Ranks StillLayers::Find() {
    if (!layers) return {};
    return {SortingLayers::Rank(layers->backmost), SortingLayers::Rank(layers->foremost) + 1};
}

void StillLayers::Draw(Painter& painter, const Affine& view, const Things& drawThings) {
    // When notes are already being kept, a second Keep would end them.
    if (DrawingNotes::Kept()) return drawThings(painter, view);
    next.Clear();
    DrawingNotes::Keep(&next);
    drawThings(painter, view);
    DrawingNotes::Keep(nullptr);
    if (next.corners.empty()) return;
    isShown = true;
    if (next != shown || screenNumber != Renderer::Number()) {
        Forget();
        std::swap(next, shown);
        screenNumber = Renderer::Number();
        return drawThings(painter, view);
    }
    // Set before the attempt, so that a failed one is not repeated each frame; the things are then
    // drawn directly until they change.
    if (!std::exchange(isTaken, true)) {
        area = AreaOf(shown.corners).And(painter.Clip());
        TakePicture(view, drawThings);
    }
    if (!picture) return drawThings(painter, view);
    painter.Draw(picture, area);
}

void StillLayers::Tidy() {
    if (std::exchange(isShown, false)) return;
    Forget();
    shown.Clear();
}

}  // namespace stage
