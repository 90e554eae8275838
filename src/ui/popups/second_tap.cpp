#include "ui/popups/second_tap.h"

#include "platform/stage/pointer.h"
#include "platform/stage/pointer_target.h"
#include "platform/tween.h"

namespace ui {

void ShieldFromSecondTap(platform::Object& appeared) {
    constexpr double Time = 0.3, Reach = 24;
    platform::Object& shield = platform::Object::Make("Shield", &appeared);
    shield.SetWorldPosition(stage::Pointer::Position());
    shield.Add<stage::PointerTarget>().SetBox({-Reach, -Reach, Reach, Reach});
    platform::After(Time, [shield = platform::Ref(shield)] {  // what appeared may be back in its pool by then
        if (shield) shield->Destroy();
    });
}

}  // namespace ui
