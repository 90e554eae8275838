#pragma once

#include "platform/stage/pointer_target.h"

namespace ui {

// The second tap of a hasty finger was meant for what stood there before: for a moment nothing there takes a tap.
void ShieldFromSecondTap(platform::Object& appeared, double time = 0.3);

// The same for what costs money, and for longer. It belongs on the label of the price: the button that has this label
// takes no tap where the finger was, however the button moves and grows.
class PriceShield : public stage::PointerTarget {
public:
    void Begin();
    bool Covers(platform::Vector2 place) const override;

private:
    platform::Vector2 finger;
    double end = 0;
};

}  // namespace ui
