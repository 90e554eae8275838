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
    void DrawSquare(const engine::M3Tier& tier, engine::Position at);
    void Draw(const std::string& picture, Place place = Place::Middle);
    const stage::Picture& TileOf(const std::string& picture);

    std::map<std::string, stage::Picture> tiles;
    stage::Picture canvas;
    int left = 0, top = 0;  // of the present square
};

// A picture of another size, smoothly, on all cores.
stage::Picture ThreadedScale(const stage::Picture& source, int newWidth, int newHeight);

}  // namespace tools
