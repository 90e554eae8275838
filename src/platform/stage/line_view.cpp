/*
 * Turns points into a strip of triangles with soft edges, worked out in pixels. Draw places the
 * points, lays a row of four corners across each of them and joins every row to the one before. At
 * a bend, the row lies between the directions of both segments and is lengthened, so that the line
 * keeps its width.
 */
#include "platform/stage/line_view.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/stage/painter.h"

namespace stage {
namespace {

constexpr double SharpestBend = 0.35;  // sharper ones are cut off, else their tip would shoot out

Vector2 Across(Vector2 from, Vector2 to) {  // one pixel to the side
    Vector2 along = to - from;
    double length = along.Length();
    return length > 0 ? Vector2{-along.y / length, along.x / length} : Vector2{};
}

}  // namespace

void LineView::Draw(Painter& painter, const Affine& place) {
    std::vector<Vector2> pixels;
    for (Vector2 point : points) {
        Vector2 pixel = place.Apply(point);
        // Points that fall together have no direction between them, and their row would shrink to
        // nothing.
        if (pixels.empty() || (pixel - pixels.back()).Length() > 0.01) pixels.push_back(pixel);
    }
    if (pixels.size() < 2) return;

    // The root of the determinant is the mean scale: a width of 0.1 at 50 pixels per unit is 5
    // pixels, so half is 2.5.
    double half = width * std::sqrt(std::abs(place.Determinant())) / 2;
    Color faint = color;
    if (half < 0.5) faint.a *= static_cast<float>(half / 0.5);  // thinner than a pixel
    Color clear = faint;
    clear.a = 0;
    half = std::max(half, 0.5);

    // Four corners across: the soft edge fades over one pixel on either side.
    using Row = std::array<Corner, 4>;
    auto row = [&](std::size_t i) -> Row {
        std::size_t before = i > 0 ? i - 1 : 0, after = std::min(i + 1, pixels.size() - 1);
        Vector2 in = before == i ? Across(pixels[i], pixels[after]) : Across(pixels[before], pixels[i]);
        Vector2 out = after == i ? in : Across(pixels[i], pixels[after]);
        Vector2 middle = (in + out) / 2;
        // At a right angle the middle is 0.707 long, and dividing by its square makes the side
        // 1.414, which reaches the corner of the bend. The lower limit keeps the side from growing
        // beyond about 2.86.
        double bend = std::max(middle.x * middle.x + middle.y * middle.y, SharpestBend * SharpestBend);
        Vector2 side = middle / bend;
        return {painter.CornerAt(pixels[i] - side * (half + 0.5), clear, blend),
                painter.CornerAt(pixels[i] - side * (half - 0.5), faint, blend),
                painter.CornerAt(pixels[i] + side * (half - 0.5), faint, blend),
                painter.CornerAt(pixels[i] + side * (half + 0.5), clear, blend)};
    };
    std::vector<Corner> triangles;
    Row from = row(0);
    for (std::size_t i = 1; i < pixels.size(); ++i) {
        Row to = row(i);
        for (std::size_t c = 0; c < 3; ++c)
            triangles.insert(triangles.end(), {from[c], from[c + 1], to[c + 1], from[c], to[c + 1], to[c]});
        from = to;
    }
    painter.DrawTriangles(nullptr, triangles, blend);
}

}  // namespace stage
