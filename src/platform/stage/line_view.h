/*
 * Keeps the points and the look of a line, which Draw reads afresh each time, so that a change
 * shows at the next drawing.
 */
#pragma once

#include <vector>

#include "platform/stage/drawn.h"
#include "platform/tween.h"

namespace stage {

// Draws a line through points of its object's own space.
class LineView : public Drawn, public platform::Tinted {
public:
    void SetPoints(std::vector<Vector2> newPoints) { points = std::move(newPoints); }
    const std::vector<Vector2>& Points() const { return points; }
    void SetWidth(double newWidth) { width = newWidth; }
    double Width() const { return width; }
    void SetBlend(Blend newBlend) { blend = newBlend; }

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }

    void Draw(Painter& painter, const Affine& place) override;

private:
    std::vector<Vector2> points;
    // In the same units as the points; Draw scales it along with them.
    double width = 0.1;
    Blend blend = Blend::Normal;
    Color color;
};

}  // namespace stage
