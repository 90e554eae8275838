#pragma once

#include "meta/windows/hints/tutorial_aids.h"
#include "platform/stage/mask.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using views::Part;

// Darkens everything but one thing, around which the light pulses. Only that one can be pressed.
class TutorialPanel : public views::View {
public:
    void Show(Object& unmaskRect, TutorialMaskType type);
    void StartScaleSequence(double startScale, double endScale, double time);
    void Hide();

protected:
    void Made() override;
    void LateUpdate() override;

private:
    void FitHole();

    Part<stage::Mask> unmask{*this, "Hole"};
    Part<stage::SpriteView> screenBlocker{*this, "Blocker"};
    double blockerAlpha = 0;  // as its layout has it

    platform::Ref<Object> fitTarget;
    double scaleFactor = 1;  // of the hole, to the size of what stands in it
    platform::Tween scaleSeq;
};

}  // namespace meta
