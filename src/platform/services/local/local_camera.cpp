/*
 * Paints a made-up camera picture, pixel by pixel, from simple shapes. Look moves the sun a little
 * with each call and asks PaintAt for the colour of each place.
 */
#include "platform/services/local/local_camera.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace services {
namespace {

using Paint = std::array<std::uint8_t, 3>;

constexpr Paint Sky{255, 214, 160}, Sun{255, 201, 31}, Face{168, 90, 10}, Hill{92, 194, 47};

bool IsIn(double x, double y, double radius) { return x * x + y * y < radius * radius; }

// The colour of a place: x and y are counted from the middle of the sun, ground from the edge of the hill.
Paint PaintAt(double x, double y, double ground) {
    constexpr double Radius = 84;
    // Taking x without its sign mirrors one eye to both sides.
    const bool isEye = IsIn(std::abs(x) - 30, y + 18, 9);
    // The mouth is what one circle leaves uncovered of another set 8 lower: at x = 0 it reaches
    // from y = 40 to just before 48.
    const bool isMouth = y > 14 && IsIn(x, y - 12, 36) && !IsIn(x, y - 4, 36);
    if (IsIn(x, y, Radius)) return isEye || isMouth ? Face : Sun;
    return ground > 0 ? Hill : Sky;
}

}  // namespace

Camera::Picture LocalCamera::Look() {
    if (!isOn) return {};
    constexpr int Width = 640, Height = 480;
    const double sunX = Width / 2.0 + 18 * std::sin(++looked / 40.0);
    Picture seen{.width = Width, .height = Height, .pixels = {}};
    seen.pixels.reserve(std::size_t{Width} * Height * 4);
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            // Since y grows downwards, positive means below the edge, which lies at y = 350 in the
            // middle column.
            const double ground = y - 320 - 30 * std::cos((x - Width / 2.0) / 150);
            for (const std::uint8_t part : PaintAt(x - sunX, y - Height / 2.0, ground)) seen.pixels.push_back(part);
            seen.pixels.push_back(255);
        }
    return seen;
}

}  // namespace services
