#include "ui/widgets/texts/animated_progressbar.h"

#include <algorithm>
#include <cmath>

#include "platform/clock.h"

namespace ui {

void AnimatedProgressbar::SetFillAmount(double amount) { fillAmount = std::clamp(amount, 0.0, 1.0); }

// The opening is cut, so that the pattern keeps its shape.
void AnimatedProgressbar::Update() {
    views::Box box = bar->Inside();
    box.right = box.left + fillAmount * box.Width();
    opening->SetBox(box);
    opening->GetObject().SetActive(fillAmount > 0);
    way = std::fmod(way + speed * platform::Clock::Delta(), period);
    pattern->SetPosition({place + way, pattern->Position().y});
}

}  // namespace ui
