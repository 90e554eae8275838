/*
 * Keeps a list of the enabled drawn things and paints them from back to front. For a frame, Gather
 * turns the visible ones into sorted entries, KeepOrder writes that order back to the list, and
 * the entries are then drawn in stretches through their masks, first for the cameras and then for
 * the canvases. Describe sends the same frame through notes instead, and hands each thing's
 * corners to an onlooker. The list, the entries and the onlooker are shared by all calls, so the
 * steps must follow one another in this order.
 */
#include "platform/stage/drawing_list.h"

#include <algorithm>
#include <vector>

#include "platform/guarded.h"
#include "platform/stage/camera.h"
#include "platform/stage/cameras.h"
#include "platform/stage/canvas.h"
#include "platform/stage/drawing_notes.h"
#include "platform/stage/drawing_place.h"
#include "platform/stage/masking.h"
#include "platform/stage/painter.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/still_layers.h"

namespace stage {
namespace {

// In the order of the last frame, which is nearly that of the next. Who has left leaves an empty place.
std::vector<Drawn*> shown;

// What one visible thing needs for this drawing, reckoned once so that sorting and drawing need
// not look it up again.
struct Entry {
    Drawn* drawn;
    Surroundings around;
    DrawingPlace place;

    bool operator<(const Entry& other) const { return place < other.place; }
};
std::vector<Entry> entries;  // kept from frame to frame, so that drawing allocates nothing once warm

// Needs a list without gaps, as it looks into every place. LookAtTrees comes first because the
// places below canvases are made from its numbers.
void Gather(const Object* root = nullptr) {
    entries.clear();
    DrawingPlace::LookAtTrees();
    for (Drawn* drawn : shown) {
        if (!drawn->IsVisible()) continue;
        Surroundings around = Surroundings::Of(drawn->GetObject(), root);
        entries.push_back({drawn, around, DrawingPlace(around.canvas, drawn->GetObject(), drawn)});
    }
    // Mostly just the check runs, since the list already has the last frame's order. The stable
    // sort leaves equal things as they were.
    if (!std::is_sorted(entries.begin(), entries.end())) std::stable_sort(entries.begin(), entries.end());
}

// Set only while Describe runs, together with the kept notes, on which Draw relies.
const DrawingList::Onlooker* onlooker = nullptr;

void Draw(Drawn& drawn, Painter& painter, const Affine& place) {
    if (!onlooker) return drawn.Draw(painter, place);
    DrawingNotes& notes = *DrawingNotes::Kept();
    notes.Clear();  // of the thing before, and of what masks have drawn
    drawn.Draw(painter, place);
    if (!notes.corners.empty()) (*onlooker)(drawn, notes.corners);
}

// Draws a stretch of the entries, each as its mask lets it.
template <typename Wanted>
void DrawStretch(std::span<const Entry> stretch, Painter& picture, const Affine& view, const Wanted& isWanted) {
    Masking masking(picture, view);
    for (const Entry& entry : stretch) {
        if (entry.around.tint.a <= 0 || !isWanted(entry)) continue;
        Painter* painter = masking.Through(entry.around.mask);
        if (!painter) continue;
        painter->SetTint(entry.around.tint);
        platform::Guarded([&] { Draw(*entry.drawn, *painter, view.Apply(entry.around.place)); });
    }
}

// The still layers lie somewhere among the world's others.
template <typename Wanted>
void DrawThoseOfWorld(Painter& picture, const Affine& view, const Wanted& isWanted) {
    // Searching by halves works because the entries are sorted with the world first and then by
    // layer. With ranks 0, 0, 1, 2, 5 and still layers from 1 to behind 3, the middle stretch
    // begins at the third entry and ends before the fifth.
    const auto isBefore = [](int rank) {
        return [rank](const Entry& entry) { return !entry.around.canvas && entry.place.layer < rank; };
    };
    const StillLayers::Ranks still = StillLayers::Find();
    const auto from = std::ranges::partition_point(entries, isBefore(still.first));
    const auto to = std::partition_point(from, entries.end(), isBefore(still.behindLast));
    DrawStretch({entries.begin(), from}, picture, view, isWanted);
    if (from != to)
        StillLayers::Draw(picture, view, [&](Painter& painter, const Affine& itsView) {
            DrawStretch({from, to}, painter, itsView, isWanted);
        });
    // This stretch also holds everything on canvases, which isWanted has to turn away.
    DrawStretch({to, entries.end()}, picture, view, isWanted);
}

}  // namespace

// Whatever moves up gets its new number at once, or Has() would no longer find it.
void DrawingList::CloseGaps() {
    if (std::erase(shown, nullptr) > 0) Renumber();
}

// Must follow Gather with no change to the list or to visibility between, as it counts on one
// entry for each visible thing. From A, hidden B, C and the sorted entries C, A it makes C, B, A.
void DrawingList::KeepOrder() {
    std::size_t next = 0;
    for (Drawn*& drawn : shown)
        if (drawn->IsVisible()) drawn = entries[next++].drawn;  // the hidden ones keep their places
    Renumber();
}

void DrawingList::Renumber() {
    for (std::size_t i = 0; i < shown.size(); ++i) shown[i]->listPlace = i;
}

// The number alone proves nothing: it is 0 before the first joining and stays behind after
// leaving.
bool DrawingList::Has(const Drawn& drawn) { return drawn.listPlace < shown.size() && shown[drawn.listPlace] == &drawn; }

void DrawingList::Join(Drawn& drawn) {
    if (Has(drawn)) return;
    drawn.listPlace = shown.size();
    shown.push_back(&drawn);
}

// Only empties the place, so the numbers of the others still hold. Leaving twice does nothing.
void DrawingList::Leave(Drawn& drawn) {
    if (Has(drawn)) shown[drawn.listPlace] = nullptr;
}

// Gathers anew because the surroundings are reckoned from the camera's root, and draws only what
// lies below it.
void DrawingList::DrawWorld(Painter& painter, Vector2 size, const Camera& camera) {
    CloseGaps();
    Gather(camera.Root());
    DrawThoseOfWorld(painter, camera.WorldToPixels(size),
                     [](const Entry& entry) { return !entry.around.canvas && entry.around.isBelowRoot; });
}

void DrawingList::DrawFrame(Painter& painter, Vector2 size) {
    CloseGaps();
    Gather();
    KeepOrder();
    for (Camera* camera : Cameras::On()) {
        if (camera->Root())
            DrawWorld(painter, size, *camera);
        else
            DrawThoseOfWorld(painter, camera->WorldToPixels(size),
                             [](const Entry& entry) { return !entry.around.canvas; });
    }
    painter.SetSpriteScale(Canvas::SpriteScale);
    // Canvases count upwards from the lower left, pixels downwards from the top: at a height of
    // 600, (10, 20) lands on (10, 580).
    Affine fromLowerLeft{{1, 0}, {0, -1}, {0, size.y}};
    DrawStretch(entries, painter, fromLowerLeft, [](const Entry& entry) { return entry.around.canvas != nullptr; });
    painter.SetSpriteScale(1);
}

void DrawingList::Describe(const Onlooker& whoever) {
    const Vector2 size = Screen::Size();
    Painter painter(Renderer::Get(), static_cast<int>(size.x), static_cast<int>(size.y));
    DrawingNotes notes;
    onlooker = &whoever;
    DrawingNotes::Keep(&notes);
    DrawFrame(painter, size);
    DrawingNotes::Keep(nullptr);
    onlooker = nullptr;
}

}  // namespace stage
