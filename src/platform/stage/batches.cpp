/*
 * Collects triangles in batches and sends them to SDL. For picks the batch that a piece joins, the
 * caller adds corners and indices to it, and Draw submits the batches in order and starts over.
 * Batches beyond inUse are leftovers whose memory is used again, both from one Draw to the next
 * and, through Spare, from one Batches to a later one.
 */
#include "platform/stage/batches.h"

#include <SDL.h>

#include <algorithm>
#include <cstddef>
#include <utility>

namespace stage {
namespace {

// Draw passes corners to SDL as if they were SDL_Vertex, so both must have the same layout.
static_assert(sizeof(Corner) == sizeof(SDL_Vertex) && offsetof(Corner, red) == offsetof(SDL_Vertex, color) &&
              offsetof(Corner, u) == offsetof(SDL_Vertex, tex_coord));

constexpr std::size_t LooksBack = 8;    // batches
constexpr std::size_t MostAreas = 256;  // of one batch; with more, comparing takes longer than a call
constexpr int MostIndices = 4080;       // in one call; of more, drivers without a graphics card tear quads apart
constexpr float Filled = 1.5f;          // areas that nearly fill the one around them count as one

// Each Batches leaves its lists to a later one, so that drawing allocates nothing once warm.
std::vector<std::vector<Batches::Batch>>& Spare() {
    static std::vector<std::vector<Batches::Batch>> spare;
    return spare;
}

// Colours are multiplied by their alpha already.
SDL_BlendMode ModeOf(Blend blend) {
    auto mode = [](SDL_BlendFactor sourceColor, SDL_BlendFactor color, SDL_BlendFactor sourceAlpha,
                   SDL_BlendFactor alpha) {
        return SDL_ComposeCustomBlendMode(sourceColor, color, SDL_BLENDOPERATION_ADD, sourceAlpha, alpha,
                                          SDL_BLENDOPERATION_ADD);
    };
    switch (blend) {
        case Blend::Normal:
        case Blend::Additive:
            break;
        case Blend::Multiply:
            return mode(SDL_BLENDFACTOR_DST_COLOR, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDFACTOR_ZERO,
                        SDL_BLENDFACTOR_ONE);
        case Blend::Keep:
            // What is there is multiplied by the source's alpha, so it vanishes where the source
            // is transparent; Cut does the reverse.
            return mode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDFACTOR_ZERO,
                        SDL_BLENDFACTOR_SRC_ALPHA);
        case Blend::Cut:
            return mode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDFACTOR_ZERO,
                        SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    }
    return mode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDFACTOR_ONE,
                SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
}

void SetClip(SDL_Renderer* renderer, const std::optional<Area>& clip) {
    if (!clip) {
        SDL_RenderSetClipRect(renderer, nullptr);
        return;
    }
    SDL_Rect rect{static_cast<int>(clip->left), static_cast<int>(clip->top), static_cast<int>(clip->right - clip->left),
                  static_cast<int>(clip->bottom - clip->top)};
    SDL_RenderSetClipRect(renderer, &rect);
}

}  // namespace

Batches::Batches() {
    if (Spare().empty()) return;
    // The batches taken over still hold old contents. That does no harm, since inUse is 0 and For
    // empties each one before it is used.
    batches = std::move(Spare().back());
    Spare().pop_back();
}

Batches::~Batches() { Spare().push_back(std::move(batches)); }

bool Batches::Batch::Touches(const Area& area) const {
    return std::any_of(areas.begin(), areas.end(), [&](const Area& one) { return one.Touches(area); });
}

// Only the latest area is considered for merging. Two squares of 10 by 10 with a gap of 2 span
// 220, within 1.5 * 200, and become one; with a gap of 20 they span 400 and stay apart. Merging
// may cover ground that nothing touches, which can cost a batch but never spoils the order.
void Batches::Batch::Cover(const Area& area) {
    if (!areas.empty()) {
        Area both = areas.back().Around(area);
        if (both.Content() <= Filled * (areas.back().Content() + area.Content())) {
            areas.back() = both;
            return;
        }
    }
    areas.push_back(area);
}

// The reference holds until the next call, which may move the batches. The area must enclose the
// whole piece, since overlaps are judged by it alone.
Batches::Batch& Batches::For(Kind kind, const Area& area) {
    // Has to come before kinds are compared, or additive pieces would never find the normal
    // batches they can share.
    if (kind.blend == Blend::Additive) kind.blend = Blend::Normal;
    for (std::size_t i = inUse; i > 0 && inUse - i < LooksBack; --i) {
        Batch& batch = batches[i - 1];
        if (batch.kind == kind) {
            batch.Cover(area);
            return batch;
        }
        // Joining an older batch draws the piece below all batches passed over on the way, so the
        // search ends at the first one that it touches. One with too many areas is taken as
        // touching.
        if (batch.areas.size() > MostAreas || batch.Touches(area)) break;
    }
    if (inUse == batches.size()) batches.emplace_back();
    Batch& batch = batches[inUse++];
    batch.kind = kind;
    batch.corners.clear();
    batch.indices.clear();
    batch.areas.assign({area});
    return batch;
}

// Where all is opaque nothing has to be mixed with what lies below. Opaque textures are marked when they are loaded.
bool HidesWhatIsBelow(const Batches::Batch& batch) {
    // An additive corner has alpha 0, so a batch that contains one fails this test and is still
    // mixed.
    return batch.kind.texture && batch.kind.blend == Blend::Normal && SDL_GetTextureUserData(batch.kind.texture) &&
           std::ranges::all_of(batch.corners, [](const Corner& corner) { return corner.alpha == 255; });
}

int Batches::Draw(SDL_Renderer* renderer) {
    std::optional<Area> clip;
    for (std::size_t i = 0; i < inUse; ++i) {
        Batch& batch = batches[i];
        const SDL_BlendMode mode = HidesWhatIsBelow(batch) ? SDL_BLENDMODE_NONE : ModeOf(batch.kind.blend);
        // SDL takes the mode from the texture, or from the renderer when there is none. Both keep
        // it, so it is set anew for each batch.
        if (batch.kind.texture)
            SDL_SetTextureBlendMode(batch.kind.texture, mode);
        else
            SDL_SetRenderDrawBlendMode(renderer, mode);
        if (clip != batch.kind.clip) SetClip(renderer, clip = batch.kind.clip);
        const int count = static_cast<int>(batch.indices.size());
        // 4080 is a multiple of 6, so no quad is split between calls when each takes six indices
        // in a row. 10000 indices go out as 4080, 4080 and 1840. All corners are passed each time,
        // because indices count from the first corner of the batch.
        for (int from = 0; from < count; from += MostIndices) {
            // SDL queues calls and may join neighbours that share their state, which would undo
            // the split.
            if (from > 0) SDL_RenderFlush(renderer);
            SDL_RenderGeometry(renderer, batch.kind.texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                               static_cast<int>(batch.corners.size()), &batch.indices[static_cast<std::size_t>(from)],
                               std::min(count - from, MostIndices));
        }
    }
    // The clip belongs to the renderer and would otherwise cut what is drawn after this.
    if (clip) SetClip(renderer, std::nullopt);
    return static_cast<int>(std::exchange(inUse, 0));
}

}  // namespace stage
