#pragma once

#include "platform/stage/mask.h"
#include "views/rect.h"
#include "views/view.h"

namespace ui {

// A bar whose pattern wanders along. The part "Pattern" repeats itself after `period` and is at least so much longer
// than the bar.
class AnimatedProgressbar : public views::View {
public:
    double speed = 60;   // units a second, to the right
    double period = 80;  // units

    double FillAmount() const { return fillAmount; }
    void SetFillAmount(double amount);  // 0 to 1

protected:
    void Made() override { place = pattern->Position().x; }
    void Update() override;

private:
    views::Part<views::Rect> bar{*this, "Bar"};
    views::Part<stage::Mask> opening{*this, "Opening"};
    views::Part<> pattern{*this, "Pattern"};
    double fillAmount = 0;
    double place = 0;
    double way = 0;
};

}  // namespace ui
