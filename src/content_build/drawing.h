#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "platform/stage/picture.h"

namespace content_build {

struct Rect {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

// An SVG drawing as the atlas needs it. Its units are points, 100 to a board unit, counted from the upper left corner.
struct Drawing {
    std::string name;
    std::string group;  // its atlas: the folder that it lies in, or "posed" for what PoseSheets makes
    Rect size;
    double pivotX = 0;
    double pivotY = 0;
    std::vector<double> border;  // left, bottom, right, top: the sides that keep their size when it is stretched
    Rect drawn;                  // the part with something in it; the whole drawing when it has a border
    std::vector<std::vector<double>> outline;  // closed paths: x, y, x, y ...
    std::vector<stage::Picture> pictures;      // the drawn part at 1 and at 2 pixels a point
};

// The drawing's point 0 0 is the pivot, or the middle of the view box when that begins at 0 0. An attribute
// data-border="l b r t" of the root makes a drawing stretchable. Throws std::runtime_error, which names the file, when
// it can't be drawn.
Drawing Draw(const std::filesystem::path& svg, const std::string& group);
Drawing Draw(const std::string& name, const std::string& svgText, const std::string& group);

// The numbers in an attribute of the root element, such as its viewBox; none when it has no such attribute.
std::vector<double> RootNumbers(const std::string& svg, const std::string& attribute);

}  // namespace content_build
