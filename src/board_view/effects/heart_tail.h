/*
 * Shows a streak that lengthens and brightens, then shrinks and fades, turned to match a direction
 * of movement. Show resets the effect, poses the sprite and starts one sequence, whose end calls
 * AnimationFinished. ResetEffect kills that sequence and hides the sprite.
 */
#pragma once

#include "board_view/effects/m3_effect.h"
#include "platform/tween.h"

namespace board_view {

// A streak behind a heart that moves on.
class M3HearthTailView : public M3Effect {
public:
    void Show(engine::M3Direction direction, double seconds) {
        ResetEffect();
        OnSpawned();
        platform::Object& streak = body->GetObject();
        streak.SetAngle(AngleOf(direction));
        streak.SetScale({1, 0.4});
        streak.SetActive(true);
        SetAlpha(0);
        const double half = seconds / 2;
        platform::Sequence stretching;
        // With seconds at 0.6 the streak grows from 0.4 to 0.75 and appears during the first 0.3,
        // then goes back to 0.4 and vanishes by 0.6.
        for (const auto& [start, length, alpha] : {std::tuple(0.0, 0.75, 1.0), {half, 0.4, 0.0}}) {
            stretching.Insert(start, platform::ScaleTo(streak, platform::Vector2{1, length}).Over(half));
            stretching.Insert(start, platform::Fade(*body, alpha).Over(half));
        }
        stretching.OnComplete([this] { AnimationFinished(); });
        showSeq = stretching.Play();
    }
    void SetSortOrder(int order) override { body->SetOrder(order); }
    void ResetEffect() override {
        M3Effect::ResetEffect();
        showSeq.Kill();
        body->GetObject().SetActive(false);
    }

private:
    using M3Effect::Show;
    static double AngleOf(engine::M3Direction direction) {  // its picture is the tail of what moves down
        switch (direction) {
            case engine::M3Direction::Up:
                return 180;
            case engine::M3Direction::Right:
                return 90;
            case engine::M3Direction::Left:
                return 270;
            // Down, and whatever else the enum holds, leaves the picture unturned.
            default:
                return 0;
        }
    }
    // Changes only the alpha, so the tint of the sprite stays.
    void SetAlpha(float alpha) {
        stage::Color color = body->GetColor();
        color.a = alpha;
        body->SetColor(color);
    }

    views::Part<stage::SpriteView> body{*this, "Body"};
    platform::Tween showSeq;
};

}  // namespace board_view
