#include "content_build/outline.h"

#include <array>
#include <cmath>
#include <utility>

namespace content_build {
namespace {

constexpr int Visible = 64;          // of 255
constexpr double Tolerance = 1.5;    // how far a path may run beside the edge, in pixels
constexpr double SmallestArea = 40;  // in pixels

struct Point {
    int x;
    int y;
    bool operator==(const Point&) const = default;
};

// Which pixels can be seen; a rim of empty ones around them saves the tests for the border.
class Stencil {
public:
    explicit Stencil(const stage::Picture& picture)
        : width(picture.width + 2), height(picture.height + 2), cells(static_cast<std::size_t>(width * height)) {
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x)
                At({x, y}) = picture.pixels[static_cast<std::size_t>(y * picture.width + x) * 4 + 3] >= Visible;
    }
    char& At(Point pixel) { return cells[static_cast<std::size_t>((pixel.y + 1) * width + pixel.x + 1)]; }

    // Takes everything that hangs together away, so that the next path begins elsewhere.
    void Erase(Point start) {
        std::vector<Point> open{start};
        At(start) = 0;
        while (!open.empty()) {
            Point at = open.back();
            open.pop_back();
            for (int y = at.y - 1; y <= at.y + 1; ++y)
                for (int x = at.x - 1; x <= at.x + 1; ++x)
                    if (std::exchange(At({x, y}), 0)) open.push_back({x, y});
        }
    }

private:
    int width;
    int height;
    std::vector<char> cells;
};

// Walks along the corners of pixels with what is seen on the right hand, from its topmost left corner.
std::vector<Point> Walk(Stencil& stencil, Point start) {
    constexpr std::array<Point, 4> Steps{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
    constexpr std::array<Point, 4> AheadRight{{{0, 0}, {-1, 0}, {-1, -1}, {0, -1}}};  // the pixel there, from a corner
    std::vector<Point> path;
    Point at = start;
    std::size_t direction = 0;
    do {
        path.push_back(at);
        at = {at.x + Steps[direction].x, at.y + Steps[direction].y};
        auto isSeen = [&](std::size_t way) {
            return stencil.At({at.x + AheadRight[way % 4].x, at.y + AheadRight[way % 4].y}) != 0;
        };
        if (isSeen(direction + 3))
            direction = (direction + 3) % 4;
        else if (!isSeen(direction))
            direction = (direction + 1) % 4;
    } while (at != start || direction != 0);
    return path;
}

double Distance(Point point, Point from, Point to) {
    double x = to.x - from.x, y = to.y - from.y, length = std::hypot(x, y);
    if (length == 0) return std::hypot(point.x - from.x, point.y - from.y);
    return std::abs((point.x - from.x) * y - (point.y - from.y) * x) / length;
}

// Keeps the points that the path needs to stay within the tolerance.
void Simplify(const std::vector<Point>& path, std::size_t first, std::size_t last, std::vector<double>& kept) {
    std::size_t farthest = first;
    double distance = Tolerance;
    for (std::size_t i = first + 1; i < last; ++i) {
        double own = Distance(path[i], path[first], path[last]);
        if (own > distance) distance = own, farthest = i;
    }
    if (farthest == first) {
        kept.insert(kept.end(), {static_cast<double>(path[last].x), static_cast<double>(path[last].y)});
        return;
    }
    Simplify(path, first, farthest, kept);
    Simplify(path, farthest, last, kept);
}

double Area(const std::vector<Point>& path) {
    double area = 0;
    for (std::size_t i = 0; i < path.size(); ++i) {
        const Point &a = path[i], &b = path[(i + 1) % path.size()];
        area += a.x * b.y - b.x * a.y;
    }
    return std::abs(area) / 2;
}

}  // namespace

std::vector<std::vector<double>> TraceOutline(const stage::Picture& picture) {
    Stencil stencil(picture);
    std::vector<std::vector<double>> outline;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (!stencil.At({x, y})) continue;
            std::vector<Point> path = Walk(stencil, {x, y});
            stencil.Erase({x, y});
            if (Area(path) < SmallestArea) continue;
            path.push_back(path.front());
            std::vector<double> kept;
            Simplify(path, 0, path.size() / 2, kept);
            Simplify(path, path.size() / 2, path.size() - 1, kept);
            outline.push_back(std::move(kept));
        }
    return outline;
}

}  // namespace content_build
