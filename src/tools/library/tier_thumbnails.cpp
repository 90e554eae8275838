/*
 * Paints a board into a square picture in memory and shrinks it to the size of a thumbnail.
 * CreateForTier lays out a canvas with CellSize pixels to a square, and GoTo moves the place where
 * the Draw methods then put their tiles. Tiles are scaled once by TileOf and kept by name for
 * later boards. The canvas and the drawing place are members, so one object can make only one
 * thumbnail at a time. The scaling itself is shared out among threads by rows.
 */
#include "tools/library/tier_thumbnails.h"

#include <algorithm>
#include <cmath>
#include <thread>

#include "engine/model/field.h"
#include "platform/asked_names.h"
#include "platform/stage/sprite.h"
#include "platform/stage/texture.h"
#include "tools/library/thing_pictures.h"

namespace tools {
namespace {

constexpr double PixelsPerUnit = TierThumbnails::CellSize / engine::CellPitch;

// The vector starts with zeros, so the picture is fully transparent.
stage::Picture Blank(int width, int height) {
    return {width, height,
            std::vector<std::uint8_t>(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4)};
}

std::uint8_t* PixelAt(stage::Picture& picture, int x, int y) {
    return &picture.pixels[(static_cast<std::size_t>(y) * static_cast<std::size_t>(picture.width) +
                            static_cast<std::size_t>(x)) *
                           4];
}
const std::uint8_t* PixelAt(const stage::Picture& picture, int x, int y) {
    return &picture.pixels[(static_cast<std::size_t>(y) * static_cast<std::size_t>(picture.width) +
                            static_cast<std::size_t>(x)) *
                           4];
}

// Each new pixel is the mean of those that it covers.
void MeanRows(const stage::Picture& source, stage::Picture& scaled, int firstRow, int endRow) {
    const double ratioX = static_cast<double>(source.width) / scaled.width;
    const double ratioY = static_cast<double>(source.height) / scaled.height;
    for (int y = firstRow; y < endRow; ++y) {
        const int fromY = static_cast<int>(y * ratioY);
        // The range is rounded outwards, so a source pixel on a border counts on both sides: from
        // 5 rows to 2, the first new row covers rows 0 to 2 and the second rows 2 to 4. The lower
        // bound keeps at least one row when the picture grows, and so count is never zero.
        const int toY = std::clamp(static_cast<int>(std::ceil((y + 1) * ratioY)), fromY + 1, source.height);
        for (int x = 0; x < scaled.width; ++x) {
            const int fromX = static_cast<int>(x * ratioX);
            const int toX = std::clamp(static_cast<int>(std::ceil((x + 1) * ratioX)), fromX + 1, source.width);
            int sums[4]{};
            for (int row = fromY; row < toY; ++row)
                for (int column = fromX; column < toX; ++column)
                    for (int i = 0; i < 4; ++i) sums[i] += PixelAt(source, column, row)[i];
            const int count = (toY - fromY) * (toX - fromX);
            for (int i = 0; i < 4; ++i) PixelAt(scaled, x, y)[i] = static_cast<std::uint8_t>(sums[i] / count);
        }
    }
}

// Each new pixel lies between the four that surround its place.
void BilinearRows(const stage::Picture& source, stage::Picture& scaled, int firstRow, int endRow) {
    // With one less than the width, the place of a new pixel stays within the source. From 576 to
    // 200 columns the ratio is 2.875, so new column 10 lies at 28.75, three quarters of the way
    // from column 28 to 29.
    const double ratioX = static_cast<double>(source.width - 1) / scaled.width;
    const double ratioY = static_cast<double>(source.height - 1) / scaled.height;
    for (int y = firstRow; y < endRow; ++y) {
        const int above = static_cast<int>(y * ratioY), below = std::min(above + 1, source.height - 1);
        for (int x = 0; x < scaled.width; ++x) {
            const int left = static_cast<int>(x * ratioX), right = std::min(left + 1, source.width - 1);
            for (int i = 0; i < 4; ++i) {
                const auto between = [&](int row) {
                    return std::lerp(PixelAt(source, left, row)[i], PixelAt(source, right, row)[i], x * ratioX - left);
                };
                PixelAt(scaled, x, y)[i] = static_cast<std::uint8_t>(
                    std::lround(std::lerp(between(above), between(below), y * ratioY - above)));
            }
        }
    }
}

void PointRows(const stage::Picture& source, stage::Picture& scaled, int firstRow, int endRow) {
    for (int y = firstRow; y < endRow; ++y)
        for (int x = 0; x < scaled.width; ++x)
            std::copy_n(PixelAt(source, x * source.width / scaled.width, y * source.height / scaled.height), 4,
                        PixelAt(scaled, x, y));
}

using ScaleRows = void (*)(const stage::Picture& source, stage::Picture& scaled, int firstRow, int endRow);

// Runs scaleRows on separate bands of rows. Each thread writes only its own rows and the source is
// only read, so no lock is needed. The new height must be at least 1, or the clamp below has its
// bounds the wrong way round.
stage::Picture Scaled(const stage::Picture& source, int newWidth, int newHeight, ScaleRows scaleRows) {
    stage::Picture scaled = Blank(newWidth, newHeight);
    if (source.IsEmpty()) return scaled;
    // hardware_concurrency may answer 0, and more threads than rows would make the slices empty.
    const int cores = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, newHeight);
    const int slice = newHeight / cores;
    std::vector<std::jthread> workers;
    for (int i = 0; i < cores - 1; ++i)
        workers.emplace_back([&, i] { scaleRows(source, scaled, slice * i, slice * (i + 1)); });
    // This thread takes the last band with the remainder: 200 rows on 12 cores give slices of 16,
    // and rows 176 to 199 are left for it.
    scaleRows(source, scaled, slice * (cores - 1), newHeight);
    // The result is handed over before the locals are destroyed, so the threads must have finished
    // writing by now.
    workers.clear();  // waits for them
    return scaled;
}

// A standing picture, lying.
stage::Picture Turned(const stage::Picture& standing) {
    // Rows and columns change places, which mirrors the picture along its diagonal: 10 by 64
    // pixels become 64 by 10.
    stage::Picture lying = Blank(standing.height, standing.width);
    for (int y = 0; y < lying.height; ++y)
        for (int x = 0; x < lying.width; ++x) std::copy_n(PixelAt(standing, y, x), 4, PixelAt(lying, x, y));
    return lying;
}

}  // namespace

stage::Picture TextureScale::ThreadedScale(const stage::Picture& source, int newWidth, int newHeight,
                                           bool useBilinear) {
    return Scaled(source, newWidth, newHeight, useBilinear ? BilinearRows : PointRows);
}

stage::Picture TextureScale::Mean(const stage::Picture& source, int newWidth, int newHeight) {
    return Scaled(source, newWidth, newHeight, MeanRows);
}

stage::Picture TierThumbnails::CreateForTier(const engine::M3Tier& tier) {
    const int side = CellSize * std::max(tier.MaxRows(), tier.MaxColumns());
    canvas = Blank(side, side);
    const engine::Field::Window used = tier.UsedWindow();
    // Puts the used squares in the middle of the canvas. With columns 0 to 4 used of 9, the side
    // is 576 and column 0 starts at (576 - 5 * 64) / 2 = 128. It becomes negative when the used
    // part lies far to the right, which is fine, since Draw clips.
    firstLeft = (side - (used.first.Column + used.last.Column + 1) * CellSize) / 2;
    firstTop = (side - (used.first.Row + used.last.Row + 1) * CellSize) / 2;
    const auto onEachSquare = [&](auto draw) {
        for (const engine::M3Cell* cell : tier.cells) {
            if (!cell) continue;
            GoTo(cell->row, cell->col);
            draw(*cell);
        }
    };
    // All floors come first and the ways of the hearts next, because a way crosses the border
    // between squares and a floor drawn later would cover half of it.
    onEachSquare([this](const engine::M3Cell& cell) { DrawFloor(cell); });
    for (const engine::M3Element* piece : tier.elements)
        if (const auto* heart = dynamic_cast<const engine::M3HeartsElem*>(piece)) DrawWay(*heart);
    onEachSquare([&](const engine::M3Cell& cell) { DrawThings(cell, tier.elements.At(cell.GetPosition())); });
    return TextureScale::Bilinear(canvas, TargetSize, TargetSize);
}

void TierThumbnails::GoTo(double row, double column) {
    left = firstLeft + static_cast<int>(column * CellSize);
    top = firstTop + static_cast<int>(row * CellSize);
}

void TierThumbnails::DrawFloor(const engine::M3Cell& cell) {
    Draw("cell_tile"_picture);
    if (cell.blocker) Draw(PictureOf(cell.blocker->cellBlockerKind, cell.blocker->lives));
}

// From the middle of each square to that of the next one.
void TierThumbnails::DrawWay(const engine::M3HeartsElem& heart) {
    for (std::size_t i = 1; i < heart.wayPoints.size(); ++i) {
        const engine::M3HeartsLine& from = *heart.wayPoints[i - 1];
        const engine::M3HeartsLine& to = *heart.wayPoints[i];
        // Halves are why GoTo takes doubles: between columns 0 and 1 the place is 32 pixels to the
        // right of column 0, so the centred tile lies across their border.
        GoTo((from.row + to.row) / 2.0, (from.col + to.col) / 2.0);
        const stage::Picture& standing = TileOf("heart_way_straight"_picture);
        Draw(from.row == to.row ? Turned(standing) : standing);
    }
}

// The order is that of the layers: the piece, what holds it, and then the marks at the edges of
// the square.
void TierThumbnails::DrawThings(const engine::M3Cell& cell, const engine::M3Element* piece) {
    if (piece) Draw(PictureOf(*piece));
    if (piece && piece->blocker) Draw(PictureOf(*piece->blocker));
    if (cell.hasSpawner)
        Draw(PictureOf(Tool{.kind = PaletteItemKind::Spawner, .spawnerLevel = std::clamp(cell.spawnerLevel, 0, 3)}),
             Place::Top);
    if (cell.hasExit) Draw("souvenir_exit"_picture, Place::Bottom);
    if (cell.portalEnter) Draw("portal_in"_picture, Place::Bottom);
    if (cell.portalExit) Draw("portal_out"_picture, Place::Top);
}

// A name without a sprite or texture is kept as an empty tile, which draws nothing and isn't
// looked up again. The reference stays valid when more tiles are added, as std::map doesn't move
// its entries.
const stage::Picture& TierThumbnails::TileOf(const std::string& name) {
    const auto known = tiles.find(name);
    if (known != tiles.end()) return known->second;
    const stage::Sprite* sprite = stage::Sprites::Find(name);
    stage::Picture tile;
    if (sprite && sprite->texture) {
        const stage::Picture whole = sprite->texture->Read(sprite->left, sprite->top, sprite->right, sprite->bottom);
        const auto pixels = [](double length) {
            return std::max(1, static_cast<int>(std::lround(length * PixelsPerUnit)));
        };
        // The floor fills the whole square whatever its drawn size, so that rounding leaves no
        // gaps. Other tiles keep their size relative to a square, with at least one pixel.
        const bool isFloor = name == "cell_tile";  // it meets its neighbours
        tile = TextureScale::Mean(whole, isFloor ? CellSize : pixels(sprite->drawn.Width()),
                                  isFloor ? CellSize : pixels(sprite->drawn.Height()));
    }
    return tiles.emplace(name, std::move(tile)).first->second;
}

void TierThumbnails::Draw(const std::string& name, Place place) {
    if (!name.empty()) Draw(TileOf(name), place);
}

void TierThumbnails::Draw(const stage::Picture& tile, Place place) {
    const int x0 = left + (CellSize - tile.width) / 2;
    // A tile 20 high starts 0, 22 or 44 pixels below the top of the square for Top, Middle and
    // Bottom. One larger than the square gets a negative offset and hangs over its edges.
    const int y0 = place == Place::Top ? top : top + (CellSize - tile.height) / (place == Place::Bottom ? 1 : 2);
    for (int y = std::max(0, -y0); y < std::min(tile.height, canvas.height - y0); ++y) {
        for (int x = std::max(0, -x0); x < std::min(tile.width, canvas.width - x0); ++x) {
            const std::uint8_t* from = PixelAt(tile, x, y);
            std::uint8_t* to = PixelAt(canvas, x0 + x, y0 + y);
            // The colours count as already multiplied by their alpha: 100 with alpha 128 over 200
            // gives 100 + 99 = 199. The sum fits into a byte as long as no colour of the tile is
            // greater than its alpha.
            for (int i = 0; i < 4; ++i) to[i] = static_cast<std::uint8_t>(from[i] + to[i] * (255 - from[3]) / 255);
        }
    }
}

}  // namespace tools
