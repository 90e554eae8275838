/*
 * Crumbles a drawing along noise. The constructor opens a painter aside for the pixels that the
 * box covers, the caller draws into it, and the destructor lays a mask over the result and ends
 * the aside, so the object's lifetime frames the drawing. The way's part picks one of the masks,
 * which lie side by side on a single static sheet. They come from ranking the pixels of a noise
 * field by height.
 */
#include "platform/stage/dissolving.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

#include "platform/random.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

constexpr int MaskSide = 128;
constexpr int Columns = 8;
constexpr int Masks = Columns * Columns;
constexpr double Softness = 0.1;  // the part of the time in which one place goes

// Smooth hills of a few sizes.
std::vector<double> Noise() {
    platform::Random random(1);
    std::vector<double> noise(MaskSide * MaskSide);
    // Cells of 32, 16, 8 and 4 pixels are added up. Heights reach up to the cell's size, so the
    // large hills set the shape and the small ones roughen it.
    for (int cell = MaskSide / 4; cell >= 4; cell /= 2) {
        // One more than fits, as the last cell needs heights on its far side too: 128 / 32 + 1 =
        // 5.
        int cells = MaskSide / cell + 1;
        std::vector<double> heights(static_cast<std::size_t>(cells * cells));
        for (double& height : heights) height = random.Real(0, cell);
        for (int i = 0; i < MaskSide * MaskSide; ++i) {
            int x = i % MaskSide, y = i / MaskSide;
            auto height = [&](int right, int down) {
                return heights[static_cast<std::size_t>((y / cell + down) * cells + x / cell + right)];
            };
            double across = static_cast<double>(x % cell) / cell, down = static_cast<double>(y % cell) / cell;
            noise[static_cast<std::size_t>(i)] += std::lerp(std::lerp(height(0, 0), height(1, 0), across),
                                                            std::lerp(height(0, 1), height(1, 1), across), down);
        }
    }
    return noise;
}

// All masks on one sheet, from whole to gone. In each, as much is gone as time has passed.
Picture DrawMasks() {
    std::vector<double> noise = Noise();
    std::vector<std::size_t> byHeight(noise.size());
    std::iota(byHeight.begin(), byHeight.end(), 0);
    std::sort(byHeight.begin(), byHeight.end(), [&](auto a, auto b) { return noise[a] < noise[b]; });
    constexpr int Side = Columns * MaskSide;
    Picture sheet{Side, Side, std::vector<std::uint8_t>(Side * Side * 4)};
    // The rank counts, not the height itself, so equally many pixels go in equal times however the
    // heights are spread.
    for (std::size_t rank = 0; rank < byHeight.size(); ++rank) {
        std::size_t x = byHeight[rank] % MaskSide, y = byHeight[rank] / MaskSide;
        // Stays below 0.9, so that even the last place has its full Softness to fade before the
        // time is 1.
        double goesAt = static_cast<double>(rank) / static_cast<double>(byHeight.size()) * (1 - Softness);
        for (int mask = 0; mask < Masks; ++mask) {
            // For a place that goes at 0.45, mask 31 stands at time 31 / 63 = 0.492, which leaves
            // 0.58 and writes 148. Mask 0 gives at least 1 everywhere, the last mask less than 0.
            double left = 1 - (static_cast<double>(mask) / (Masks - 1) - goesAt) / Softness;
            std::size_t row = static_cast<std::size_t>(mask / Columns) * MaskSide + y;
            std::size_t pixel = row * Side + static_cast<std::size_t>(mask % Columns) * MaskSide + x;
            std::fill_n(&sheet.pixels[pixel * 4], 4, static_cast<std::uint8_t>(std::clamp(left, 0.0, 1.0) * 255 + 0.5));
        }
    }
    return sheet;
}

Texture& Sheet() {
    static Texture sheet(DrawMasks, Texture::Copies::None);
    return sheet;
}

}  // namespace

Dissolving::Dissolving(Painter& itsPicture, const Affine& itsPlace, const Box& itsBox, Way itsWay)
    : picture(itsPicture), place(itsPlace), box(itsBox), way(itsWay) {
    // Starts inside out, so that the first corner sets all sides. All four corners are needed
    // because the place may turn the box.
    Area pixels{1e9f, 1e9f, -1e9f, -1e9f};
    for (Vector2 corner :
         {Vector2{box.left, box.top}, {box.right, box.top}, {box.left, box.bottom}, {box.right, box.bottom}}) {
        Vector2 pixel = place.Apply(corner);
        pixels = pixels.Around({std::floor(static_cast<float>(pixel.x)), std::floor(static_cast<float>(pixel.y)),
                                std::ceil(static_cast<float>(pixel.x)), std::ceil(static_cast<float>(pixel.y))});
    }
    pixels = pixels.And(picture.Clip());
    // Otherwise inside stays null, IsSeen() is false and Inside() must not be called.
    if (!pixels.IsEmpty()) inside = &picture.BeginAside(pixels);
}

Dissolving::~Dissolving() {
    if (!inside) return;
    // What appears is a little ahead of what crumbles away, so that nothing shines through between the two.
    double time = way.part * (1 + Softness) - (way.appears ? 0 : Softness);
    // At part 0.5 what appears has time 0.55 and takes mask 35, what goes has 0.45 and takes mask
    // 28.
    int mask = static_cast<int>(std::lround(std::clamp(time, 0.0, 1.0) * (Masks - 1)));
    constexpr double Edge = 1.0 / MaskSide;  // without it smoothing would meet the next mask
    auto at = [](double frames) { return static_cast<float>(frames / Columns); };
    int column = mask % Columns, row = mask / Columns;
    Patch patch{box, at(column + Edge), at(row + Edge), at(column + 1 - Edge), at(row + 1 - Edge)};
    inside->SetTint({});
    // Has to be the last drawing before EndAside. Cut keeps what is drawn just where the mask has
    // gone, Keep just where it is left.
    inside->Draw(Sheet(), patch, place, {}, way.appears ? Blend::Cut : Blend::Keep);
    picture.EndAside();
}

}  // namespace stage
