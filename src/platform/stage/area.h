/*
 * Compares and combines upright rectangles, with y growing downwards; an inverted one is allowed
 * and counts as empty.
 */
#pragma once

#include <algorithm>

namespace stage {

// A part of a picture, in pixels from its upper left.
struct Area {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    bool IsEmpty() const { return left >= right || top >= bottom; }
    float Content() const { return (right - left) * (bottom - top); }
    // Edges that merely meet do not touch: one that ends at 10 and one that begins at 10 are
    // apart.
    bool Touches(const Area& other) const {
        return left < other.right && other.left < right && top < other.bottom && other.top < bottom;
    }
    bool Holds(const Area& other) const {
        return left <= other.left && other.right <= right && top <= other.top && other.bottom <= bottom;
    }
    // For areas that lie apart the result is inverted, so ask IsEmpty before Content: two negative
    // sides multiply to a positive number.
    Area And(const Area& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    Area Around(const Area& other) const {
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
                std::max(bottom, other.bottom)};
    }
    bool operator==(const Area&) const = default;
};

}  // namespace stage
