/*
 * Draws through nested masks and reopens only what differs from the thing drawn before. Through
 * keeps the outer masks that both share, closes the others from the inside out and begins the new
 * ones. Begin either narrows the clip of the top painter or puts a new painter for a picture aside
 * on top. Close undoes this in reverse, so the stack of painters and the list of open masks must
 * change together.
 */
#include "platform/stage/masking.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/stage/mask.h"
#include "platform/stage/surroundings.h"

namespace stage {
namespace {

constexpr double Doubt = 0.01;  // so near to an edge, the middle of a pixel may be covered or not

constexpr double Far = 1e4;

// Where a mask's shape lies in the picture.
class Outline {
public:
    Outline(const Mask& mask, const Affine& view, double spriteScale) : place(view.Apply(mask.GetObject().ToWorld())) {
        const Sprite* sprite = mask.GetSprite();
        if (sprite) place = place.Apply(mask.SpriteInObject(spriteScale));
        const Box& box = sprite ? sprite->drawn : mask.GetBox();
        corners = {place.Apply(Vector2{box.left, box.top}), place.Apply(Vector2{box.right, box.top}),
                   place.Apply(Vector2{box.right, box.bottom}), place.Apply(Vector2{box.left, box.bottom})};
    }

    bool IsUpright() const { return std::abs(place.x.y) < 1e-9 && std::abs(place.y.x) < 1e-9; }

    // The pixels whose middle it covers, or, when it is turned, all that it may touch.
    Area Pixels(double margin) const {
        Vector2 least = corners[0], most = corners[0];
        for (Vector2 corner : corners) {
            least = {std::min(least.x, corner.x), std::min(least.y, corner.y)};
            most = {std::max(most.x, corner.x), std::max(most.y, corner.y)};
        }
        // A turned shape is widened by half a pixel instead: edges at 3.2 and 5.2 give ceil(2.2) =
        // 3 and ceil(5.2) = 6, which takes in every pixel that it touches.
        if (!IsUpright()) margin = -0.5;
        // Picks the first pixel whose middle is not before the edge: 2.5 gives 2, and 2.6 gives 3.
        auto pixel = [](double at) { return static_cast<float>(std::ceil(at - 0.5)); };
        return {pixel(least.x + margin), pixel(least.y + margin), pixel(most.x - margin), pixel(most.y - margin)};
    }

    void Draw(Painter& painter, const Sprite* sprite, Blend blend) const {
        if (sprite && sprite->texture) painter.Draw(*sprite->texture, *sprite, place, {}, blend);
        if (!sprite) DrawQuad(painter, corners, blend);
    }

    // Everything beyond each of its edges.
    void CutAround(Painter& painter) const {
        Vector2 middle = (corners[0] + corners[2]) / 2;
        for (std::size_t i = 0; i < 4; ++i) {
            Vector2 from = corners[i], edge = corners[(i + 1) % 4] - from, inwards = middle - from;
            Vector2 along = edge * (Far / edge.Length()), away{-along.y, along.x};
            // A mirrored place turns the order of the corners around, so the outward side is found
            // by testing against the middle.
            if (away.x * inwards.x + away.y * inwards.y > 0) away = -away;
            DrawQuad(painter, {from - along, from + along, from + along + away, from - along + away}, Blend::Cut);
        }
    }

private:
    Affine place;  // of the sprite, or of the box
    std::array<Vector2, 4> corners;

    static void DrawQuad(Painter& painter, const std::array<Vector2, 4>& quad, Blend blend) {
        std::array<Corner, 6> triangles;
        for (std::size_t i = 0; i < 6; ++i)
            triangles[i] = painter.CornerAt(quad[std::array{0u, 1u, 2u, 0u, 2u, 3u}[i]], {}, blend);
        painter.DrawTriangles(nullptr, triangles, blend);
    }
};

}  // namespace

Painter* Masking::Through(const Mask* nearest) {
    if (nearest != current) {
        std::vector<const Mask*> masks;
        if (nearest) masks = Surroundings::MasksOf(nearest->GetObject());
        // Only a shared outer run can stay open: going from A, B, C to A, D closes C and B, then
        // begins D.
        std::size_t kept = 0;
        while (kept < std::min(open.size(), masks.size()) && open[kept].mask == masks[kept]) ++kept;
        Close(kept);
        // Things may have been drawn already through the masks that stay, so their picture can't
        // count as blank.
        isBlank = false;
        for (std::size_t i = kept; i < masks.size(); ++i) Begin(*masks[i]);
        current = nearest;
    }
    return painters.back()->Clip().IsEmpty() ? nullptr : painters.back();
}

void Masking::Begin(const Mask& mask) {
    Painter& painter = *painters.back();
    // Clips is the way until another is set. It also suits a cut-out that touches nothing seen, as
    // Close then just sets the same clip again.
    open.push_back({&mask, painter.Clip(), Way::Clips});
    Outline outline(mask, view, painter.SpriteScale());
    Area seen = painter.Clip().And(outline.Pixels(mask.GetSprite() ? Doubt : 0));
    if (mask.CutsOut()) {
        if (seen.IsEmpty()) return;
        // While the picture aside is still blank, everything that comes into it lies below this
        // cut-out too, so both masks can cut the one picture and no second is needed.
        if (isBlank) {
            open.back().way = Way::CutsWithTheOneBefore;
            return;
        }
        // A cut-out shows what is outside its shape, so the picture aside has to span the whole
        // clip.
        seen = painter.Clip();
    } else if (seen.IsEmpty() || (!mask.GetSprite() && outline.IsUpright())) {
        return painter.SetClip(seen);
    }
    open.back().way = Way::CutsAside;
    painters.push_back(&painter.BeginAside(seen));
    isBlank = true;
}

void Masking::Close(std::size_t left) {
    for (; open.size() > left; open.pop_back()) {
        const Open& last = open.back();
        if (last.way == Way::Clips) {
            painters.back()->SetClip(last.clipBefore);
            continue;
        }
        // The cut has to come while the picture aside is still the top painter, before EndAside.
        Cut(*last.mask);
        // The picture belongs to a mask further out, which ends it when its own turn comes.
        if (last.way == Way::CutsWithTheOneBefore) continue;
        painters.pop_back();
        painters.back()->EndAside();
    }
}

void Masking::Cut(const Mask& mask) {
    Painter& painter = *painters.back();
    painter.SetTint({});
    Outline outline(mask, view, painter.SpriteScale());
    if (mask.CutsOut()) return outline.Draw(painter, mask.GetSprite(), Blend::Cut);
    // An upright shape needs no cutting around it, as its picture aside was begun with no more
    // than its own pixels.
    if (!outline.IsUpright()) outline.CutAround(painter);
    if (mask.GetSprite()) outline.Draw(painter, mask.GetSprite(), Blend::Keep);
}

}  // namespace stage
