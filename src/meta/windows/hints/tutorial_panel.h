#pragma once

#include "meta/windows/hints/tutorial_aids.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using views::Part;

// Darkens everything but one thing, around which the light pulses. Only that one can be pressed. It waits until a
// finger can reach this thing, and gives way while something else lies over it.
class TutorialPanel : public views::View {
public:
    void Show(Object& unmaskRect, TutorialMaskType type);
    void StartScaleSequence(double startScale, double endScale, double time);
    void Hide();

protected:
    void Made() override;
    void LateUpdate() override;

private:
    void LeadOn(bool leads);
    void FitHole();

    Part<stage::Mask> unmask{*this, "Hole"};
    Part<stage::SpriteView> screenBlocker{*this, "Blocker"};
    Part<stage::PointerTarget> presses{*this, "Blocker"};
    double blockerAlpha = 0;  // as its layout has it

    platform::Ref<Object> fitTarget;
    bool isLeading = false;
    double scaleFactor = 1;  // of the hole, to the size of what stands in it
    platform::Tween scaleSeq, shade;
};

}  // namespace meta
