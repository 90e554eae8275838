/*
 * Adds, subtracts and scales pairs of doubles by value, with the compound forms built on the plain
 * ones.
 */
#pragma once

#include <cmath>

namespace platform {

struct Vector2 {
    double x = 0;
    double y = 0;

    double Length() const { return std::hypot(x, y); }
    // Compares exactly: 0.1 + 0.2 isn't equal to 0.3.
    bool operator==(const Vector2&) const = default;
};

constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
constexpr Vector2 operator*(Vector2 a, double factor) { return {a.x * factor, a.y * factor}; }
// A zero divisor isn't caught and gives infinities or NaN.
constexpr Vector2 operator/(Vector2 a, double divisor) { return {a.x / divisor, a.y / divisor}; }
constexpr Vector2& operator+=(Vector2& a, Vector2 b) { return a = a + b; }
constexpr Vector2& operator-=(Vector2& a, Vector2 b) { return a = a - b; }

}  // namespace platform
