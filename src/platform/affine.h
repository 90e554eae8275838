#pragma once

#include "platform/vector2.h"

namespace platform {

// A placement in the plane: where the x and y axes and the origin of one space lie in another.
struct Affine {
    Vector2 x{1, 0};
    Vector2 y{0, 1};
    Vector2 origin;

    static Affine Of(Vector2 position, double degrees, Vector2 scale);

    Vector2 Apply(Vector2 point) const { return x * point.x + y * point.y + origin; }
    Affine Apply(const Affine& inner) const;
    double Determinant() const { return x.x * y.y - x.y * y.x; }
    Affine Inverse() const;  // a space squeezed flat has none, and answers the origin for every point
};

}  // namespace platform
