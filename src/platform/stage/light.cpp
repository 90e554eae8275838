/*
 * Draws a band of light over a picture made of patches. Each patch is cut to the two halves of the
 * band, and the pieces become triangles whose corners carry a brightness and a place in the
 * texture. The halves are cut apart because brightness is only blended between corners: without
 * corners on the middle line, its peak would be lost.
 */
#include "platform/stage/light.h"

#include <algorithm>
#include <cmath>

#include "platform/stage/patches.h"

namespace stage {
namespace {

constexpr double Slant = 0.4;       // to the side for each part upwards
constexpr double HalfWidth = 0.22;  // in parts of the way over the picture

using Polygon = std::vector<Vector2>;

// The part of a polygon where the measure is not below 0.
template <typename Measure>
Polygon Kept(const Polygon& polygon, Measure&& measure) {
    Polygon kept;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        Vector2 from = polygon[i], to = polygon[(i + 1) % polygon.size()];
        double before = measure(from), after = measure(to);
        if (before >= 0) kept.push_back(from);
        // The edge crosses 0 here: measures of 3 and -1 put the new corner 3 / 4 of the way along.
        if ((before >= 0) != (after >= 0)) kept.push_back(from + (to - from) * (before / (before - after)));
    }
    return kept;
}

}  // namespace

void DrawLight(Painter& painter, Texture& texture, const std::vector<Patch>& patches, const Affine& place,
               double progress, float strength) {
    if (progress <= 0 || progress >= 1) return;
    Box all = Around(patches);
    // The middle runs from -0.22 to 1.22, so that the band lies wholly outside the picture at
    // either end.
    double way = all.Width() + Slant * all.Height(), middle = progress * (1 + 2 * HalfWidth) - HalfWidth;
    auto fromMiddle = [&](Vector2 point) {
        // Before the middle is taken off, this is 0 at the lower left corner of the whole picture
        // and 1 at the upper right.
        return (point.x - all.left + Slant * (point.y - all.bottom)) / way - middle;
    };
    std::vector<Corner> triangles;
    for (const Patch& patch : patches) {
        const Box& box = patch.box;
        auto corner = [&](Vector2 point) {
            auto bright = static_cast<float>(std::max(0.0, 1 - std::abs(fromMiddle(point)) / HalfWidth)) * strength;
            auto across = static_cast<float>((point.x - box.left) / box.Width());
            auto down = static_cast<float>((box.top - point.y) / box.Height());
            return painter.CornerAt(place.Apply(point), {1, 1, 1, bright}, Blend::Additive,
                                    patch.left + (patch.right - patch.left) * across,
                                    patch.top + (patch.bottom - patch.top) * down);
        };
        Polygon whole{{box.left, box.top}, {box.right, box.top}, {box.right, box.bottom}, {box.left, box.bottom}};
        for (double side : {-1.0, 1.0}) {  // of the band, where its light rises and where it falls
            auto inSide = [&](Vector2 point) { return side * fromMiddle(point); };
            auto inBand = [&](Vector2 point) { return HalfWidth - inSide(point); };
            Polygon half = Kept(Kept(whole, inSide), inBand);
            // The piece is convex, so a fan around its first corner fills it; five corners give
            // three triangles, and fewer than three give none.
            for (std::size_t i = 2; i < half.size(); ++i)
                triangles.insert(triangles.end(), {corner(half[0]), corner(half[i - 1]), corner(half[i])});
        }
    }
    painter.DrawTriangles(&texture, triangles, Blend::Additive);
}

}  // namespace stage
