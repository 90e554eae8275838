#pragma once

#include "platform/stage/pointer_target.h"

namespace ui {

// The second tap of a hasty finger was meant for what stood there before: for a moment nothing below it takes one.
void ShieldFromSecondTap(platform::Object& appeared, double time = 0.3);

// The same for what costs money, on the label of its price: where the finger was, the button below it takes no tap for
// longer. It stays there however the button moves and grows.
class PriceShield : public stage::PointerTarget {
public:
    void Begin();
    bool Covers(platform::Vector2 place) const override;

private:
    platform::Vector2 finger;
    double end = 0;
};

}  // namespace ui
