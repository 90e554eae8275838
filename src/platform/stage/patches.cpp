/*
 * Cuts a sprite with a border into nine patches to fill a given size, and crops patches with their
 * texture. PatchesOf cuts each axis with Cuts and joins the results row by row, an order that
 * Around relies on.
 */
#include "platform/stage/patches.h"

#include <algorithm>
#include <array>

namespace stage {
namespace {

// Where a picture is cut along one axis, on the screen side and on the texture side.
struct Cut {
    double at;
    float texture;
};

// The corners keep their size, the middle is stretched. Where there is no room for both corners, they shrink together.
std::array<Cut, 4> Cuts(double from, double to, double first, double last, double own, float start, float end) {
    // Room of 30 for two corners of 20 gives 0.75, so each takes 15 and the middle nothing. The
    // tiny least value avoids a division by 0 when this axis has no border.
    double length = to - from, shrink = std::min(1.0, length / std::max(first + last, 1e-9));
    auto texture = [&](double part) { return start + (end - start) * static_cast<float>(part); };
    // Only the place shrinks; the texture cuts stay, so a corner is shown whole but smaller.
    // Borders of 10 in a picture of 40 cut the texture at 0.25 and 0.75.
    return {{{from, start},
             {from + first * shrink, texture(first / own)},
             {to - last * shrink, texture(1 - last / own)},
             {to, end}}};
}

}  // namespace

std::vector<Patch> PatchesOf(const Sprite& sprite, Vector2 size) {
    const Box &border = sprite.border, &drawn = sprite.drawn;
    bool hasBorder = border != Box{};
    if (size == Vector2{} || !hasBorder) return {{drawn, sprite.left, sprite.top, sprite.right, sprite.bottom}};

    Vector2 own = sprite.Size();
    // Keeps the origin at the same share of the size: a left edge at -20 of 40 moves to -50 of
    // 100.
    double left = sprite.bounds.left / own.x * size.x, bottom = sprite.bounds.bottom / own.y * size.y;
    auto across = Cuts(left, left + size.x, border.left, border.right, own.x, sprite.left, sprite.right);
    // Boxes count upwards and textures downwards, so this axis is negated to run from top to
    // bottom, and negated back in the boxes below.
    auto down = Cuts(-(bottom + size.y), -bottom, border.top, border.bottom, own.y, sprite.top, sprite.bottom);
    std::vector<Patch> patches;
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            patches.push_back({{across[column].at, -down[row + 1].at, across[column + 1].at, -down[row].at},
                               across[column].texture,
                               down[row].texture,
                               across[column + 1].texture,
                               down[row + 1].texture});
    return patches;
}

// Needs at least one patch, with the upper left one first and the lower right one last.
Box Around(const std::vector<Patch>& patches) {
    const Box &first = patches.front().box, &last = patches.back().box;
    return {first.left, last.bottom, last.right, first.top};
}

Patch Cropped(Patch patch, const Box& kept) {
    Box box{std::max(patch.box.left, kept.left), std::max(patch.box.bottom, kept.bottom),
            std::min(patch.box.right, kept.right), std::min(patch.box.top, kept.top)};
    if (box.Width() <= 0 || box.Height() <= 0) return {};
    auto u = [&](double x) {
        return patch.left + (patch.right - patch.left) * static_cast<float>((x - patch.box.left) / patch.box.Width());
    };
    auto v = [&](double y) {
        // Measured from the top: in a box from 0 to 10, a new top at 7 lies 0.3 of the way down
        // the texture.
        return patch.top + (patch.bottom - patch.top) * static_cast<float>((patch.box.top - y) / patch.box.Height());
    };
    return {box, u(box.left), v(box.top), u(box.right), v(box.bottom)};
}

}  // namespace stage
