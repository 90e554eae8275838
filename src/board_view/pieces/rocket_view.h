/*
 * Declares the rocket's view, which combines commands from outside, such as colour, direction and
 * count, with movement tied to being enabled. The count and the colour are remembered, since
 * delayed updates and pulses need them later.
 */
#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/stage/text_view.h"

namespace board_view {

// A little cleaning machine, seen from above. It counts what is left of its task, and then drives off.
class M3RocketView : public LayeredView<M3BaseRocketView> {
public:
    Sounds SoundsOfIt() const override;
    void SetSortOrder(int order) override;
    void SetTintColor(M3Color newColor, Color tint) override;
    void AnimateDarklight(Color color, double duration) override;
    void SetDirection(engine::M3Direction direction) override;
    void SetTaskAmount(int amount) override;
    void SetTaskAmountWithDelay(int amount, double delay) override;
    void SetBushesFlying(bool areFlying) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void PulseAmount();

    views::Part<stage::TextView> taskAmountLabel{*this, "Amount"};
    views::Part<SpriteView> machine{*this, "Machine"};
    views::Part<SpriteView> colorizePanel{*this, "Panel"};
    views::Part<SpriteView> circleToColorize{*this, "Circle"};
    views::Part<Object> way{*this, "Way"};
    views::Part<Object> brushes{*this, "Brushes"};
    views::Part<Object> engineParts{*this, "Engine"};
    views::Part<Object> bushDestroyEffectObject{*this, "Bush Effect"};
    // Endless tweens of brushes and engine parts, filled by Enabled and killed by Disabled.
    std::vector<platform::Tween> motors;
    // At most one pulse runs; a new one kills the old.
    platform::Sequence pulse;
    Color currentColor;
    // The count now shown. Delayed values must be below it, so SetTaskAmount has to set a start
    // value first.
    int taskAmount = 0;
};

}  // namespace board_view
