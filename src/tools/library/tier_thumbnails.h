#pragma once

#include <map>
#include <string>

#include "engine/model/m3_tier.h"
#include "platform/stage/picture.h"

namespace tools {

// Small square pictures of boards, put together from the pictures of the things on them. It needs no screen.
class TierThumbnails {
public:
    static constexpr int TargetSize = 200;
    static constexpr int CellSize = 64;

    stage::Picture CreateForTier(const engine::M3Tier& tier);

private:
    enum class Place { Middle, Top, Bottom };
    void GoTo(double row, double column);
    void DrawFloor(const engine::M3Cell& cell);
    void DrawWay(const engine::M3HeartsElem& heart);
    void DrawThings(const engine::M3Cell& cell, const engine::M3Element* piece);
    void Draw(const std::string& picture, Place place = Place::Middle);
    void Draw(const stage::Picture& tile, Place place = Place::Middle);
    const stage::Picture& TileOf(const std::string& picture);

    std::map<std::string, stage::Picture> tiles;
    stage::Picture canvas;
    int firstLeft = 0, firstTop = 0;  // of column 0 and row 0
    int left = 0, top = 0;            // where it draws now
};

// Pictures of another size, on all cores.
struct TextureScale {
    static stage::Picture ThreadedScale(const stage::Picture& source, int newWidth, int newHeight, bool useBilinear);
    static stage::Picture Bilinear(const stage::Picture& source, int newWidth, int newHeight) {
        return ThreadedScale(source, newWidth, newHeight, true);
    }
    static stage::Picture Point(const stage::Picture& source, int newWidth, int newHeight) {
        return ThreadedScale(source, newWidth, newHeight, false);
    }
    // Large drawings stay clean when they become small.
    static stage::Picture Mean(const stage::Picture& source, int newWidth, int newHeight);
};

}  // namespace tools
