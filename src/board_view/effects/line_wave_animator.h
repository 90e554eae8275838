#pragma once

#include "platform/stage/curve.h"
#include "platform/stage/line_view.h"

namespace board_view {

// Draws the line of its object as a smooth curve to a target, as far as its progress goes. The curve may wave.
class LineWaveAnimator : public platform::Component {
public:
    platform::Vector2 Target;  // in the world
    double Progress = 0;       // 0 to 1
    bool AnimateEnds = false;
    bool AnimateWaving = false;
    platform::Vector2 AnimationAxis{0, 1};
    stage::Curve WavePattern;
    double WaveStrenght = 1;
    double Offset = 0;
    double Speed = 0;
    bool RandomOffset = false;
    double Resolution = 0.1;  // how far apart two points are, as a part of the line
    int Segments = 1;

    void Refresh();
    void ResetPoints();
    platform::Vector2 GetPositionAt(double t) const;
    static platform::Vector2 CatmullRomPosition(double t, platform::Vector2 p0, platform::Vector2 p1,
                                                platform::Vector2 p2, platform::Vector2 p3);

protected:
    void Enabled() override;
    void Update() override { Refresh(); }

private:
    void LayControlPoints();

    platform::Ref<stage::LineView> line;
    std::vector<platform::Vector2> controlPoints;
    platform::Vector2 builtFor;
};

}  // namespace board_view
