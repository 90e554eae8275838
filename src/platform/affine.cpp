/*
 * Builds, chains and inverts placements in the plane, each kept as two axis vectors and an origin.
 */
#include "platform/affine.h"

#include <numbers>

namespace platform {

Affine Affine::Of(Vector2 position, double degrees, Vector2 scale) {
    // Skips sine and cosine, so an unrotated placement keeps its scale without rounding.
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
    const double angle = degrees * std::numbers::pi / 180;
    const double cosine = std::cos(angle);
    const double sine = std::sin(angle);
    return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, position};
}

// Inner acts first: the result maps a point through inner and then through this.
Affine Affine::Apply(const Affine& inner) const {
    return {x * inner.x.x + y * inner.x.y, x * inner.y.x + y * inner.y.y, Apply(inner.origin)};
}

Affine Affine::Inverse() const {
    const double size = Determinant();
    if (size == 0) return {{}, {}, {}};
    const Vector2 backX{y.y / size, -x.y / size};
    const Vector2 backY{-y.x / size, x.x / size};
    return {backX, backY, -(backX * origin.x + backY * origin.y)};
}

}  // namespace platform
