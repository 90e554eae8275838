#pragma once

#include "platform/vector2.h"

namespace engine {

// The orthographic camera over the board. Screen points are pixels from the lower left.
class BoardCamera {
public:
    virtual ~BoardCamera() = default;
    virtual platform::Vector2 ScreenSize() const = 0;
    virtual double HalfHeight() const = 0;  // of the view, in world units
    virtual platform::Vector2 Middle() const { return {}; }
    virtual double DotsPerInch() const { return 96; }  // of the screen
    virtual void SetEnabled(bool) {}

    double Aspect() const { return ScreenSize().x / ScreenSize().y; }
    platform::Vector2 ScreenToWorld(platform::Vector2 screen) const {
        const double unitsPerPixel = 2 * HalfHeight() / ScreenSize().y;
        return Middle() + (screen - ScreenSize() / 2) * unitsPerPixel;
    }
    platform::Vector2 WorldToScreen(platform::Vector2 world) const {
        const double unitsPerPixel = 2 * HalfHeight() / ScreenSize().y;
        return (world - Middle()) / unitsPerPixel + ScreenSize() / 2;
    }
};

}  // namespace engine
