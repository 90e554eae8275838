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

// Each new pixel is the mean of those that it covers, so that large drawings stay clean when they become small.
void ScaleRows(const stage::Picture& source, stage::Picture& scaled, int firstRow, int endRow) {
    const double ratioX = static_cast<double>(source.width) / scaled.width;
    const double ratioY = static_cast<double>(source.height) / scaled.height;
    for (int y = firstRow; y < endRow; ++y) {
        const int fromY = static_cast<int>(y * ratioY);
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

std::string WayPicture(engine::M3WallLikeAlignment alignment) {
    using enum engine::M3WallLikeAlignment;
    for (const auto straight : {Horizontal, Vertical, LeftToRight, RightToLeft, UpToDown, DownToUp})
        if (alignment == straight) return "heart_way_straight"_picture;
    return alignment >= CenterToRight ? "heart_way_end"_picture : "heart_way_corner"_picture;
}

}  // namespace

stage::Picture ThreadedScale(const stage::Picture& source, int newWidth, int newHeight) {
    stage::Picture scaled = Blank(newWidth, newHeight);
    if (source.IsEmpty()) return scaled;
    const int cores = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, newHeight);
    const int slice = newHeight / cores;
    std::vector<std::jthread> workers;
    for (int i = 0; i < cores - 1; ++i)
        workers.emplace_back([&, i] { ScaleRows(source, scaled, slice * i, slice * (i + 1)); });
    ScaleRows(source, scaled, slice * (cores - 1), newHeight);
    workers.clear();  // waits for them
    return scaled;
}

stage::Picture TierThumbnails::CreateForTier(const engine::M3Tier& tier) {
    const int side = CellSize * std::max(tier.MaxRows(), tier.MaxColumns());
    canvas = Blank(side, side);
    const engine::Field::Window used = tier.UsedWindow();
    for (int row = used.first.Row; row <= used.last.Row; ++row) {
        for (int column = used.first.Column; column <= used.last.Column; ++column) {
            left = (side - (used.first.Column + used.last.Column + 1) * CellSize) / 2 + column * CellSize;
            top = (side - (used.first.Row + used.last.Row + 1) * CellSize) / 2 + row * CellSize;
            if (tier.cells.At({row, column})) DrawSquare(tier, {row, column});
        }
    }
    return ThreadedScale(canvas, TargetSize, TargetSize);
}

void TierThumbnails::DrawSquare(const engine::M3Tier& tier, engine::Position at) {
    const engine::M3Cell& cell = *tier.cells.At(at);
    Draw("cell_tile"_picture);
    if (cell.blocker) Draw(PictureOf(cell.blocker->cellBlockerKind, cell.blocker->lives));
    if (const engine::M3WayEntity* way = tier.elemWays.At(at)) Draw(WayPicture(way->alignment));
    if (const engine::M3Element* piece = tier.elements.At(at)) {
        Draw(PictureOf(*piece));
        if (piece->blocker) Draw(PictureOf(*piece->blocker));
    }
    if (cell.hasSpawner)
        Draw(PictureOf(Tool{.kind = PaletteItemKind::Spawner, .spawnerLevel = std::clamp(cell.spawnerLevel, 0, 3)}),
             Place::Top);
    if (cell.hasExit) Draw("souvenir_exit"_picture, Place::Bottom);
    if (cell.portalEnter) Draw("portal_in"_picture, Place::Bottom);
    if (cell.portalExit) Draw("portal_out"_picture, Place::Top);
}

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
        const bool isFloor = name == "cell_tile";  // it meets its neighbours
        tile = ThreadedScale(whole, isFloor ? CellSize : pixels(sprite->drawn.Width()),
                             isFloor ? CellSize : pixels(sprite->drawn.Height()));
    }
    return tiles.emplace(name, std::move(tile)).first->second;
}

void TierThumbnails::Draw(const std::string& name, Place place) {
    if (name.empty()) return;
    const stage::Picture& tile = TileOf(name);
    const int x0 = left + (CellSize - tile.width) / 2;
    const int y0 = place == Place::Top ? top : top + (CellSize - tile.height) / (place == Place::Bottom ? 1 : 2);
    for (int y = std::max(0, -y0); y < std::min(tile.height, canvas.height - y0); ++y) {
        for (int x = std::max(0, -x0); x < std::min(tile.width, canvas.width - x0); ++x) {
            const std::uint8_t* from = PixelAt(tile, x, y);
            std::uint8_t* to = PixelAt(canvas, x0 + x, y0 + y);
            for (int i = 0; i < 4; ++i) to[i] = static_cast<std::uint8_t>(from[i] + to[i] * (255 - from[3]) / 255);
        }
    }
}

}  // namespace tools
