#pragma once

#include <string>

#include "ui/widgets/input/clickable_element.h"
#include "views/caller.h"
#include "views/squash.h"

namespace ui {

// The game's button: it gives way under the finger, springs back with a sound, and may breathe while it waits. Its
// layout names an operation, or code listens to OnClick. Switched off, it feels no finger; one that only isn't
// interactable moves and sounds, but does nothing.
class AnimatedButton : public ClickableElement, public views::Caller {
public:
    std::string onClickSoundName = "button-press"_sound;  // where there is no clip named clickSoundName
    bool needToPlayClickSound = true;
    bool playIdleAnimation = false;
    platform::Ref<Object> idleTransform;  // what breathes; a part that is named in the layout
    std::string idlePart;

    const std::string& GetClickSoundName() const;
    virtual void InitButton();

    bool Covers(Vector2 world) const override { return PointerTarget::Covers(squash.AtRest(world)); }

protected:
    void Created() override;
    void Started() override { InitButton(); }
    void Disabled() override;
    void OnElementPress(const stage::PointerEvent& event) override;
    void OnElementRelease(const stage::PointerEvent& event) override;
    void OnElementClick(const stage::PointerEvent& event) override;

private:
    void Idle();

    views::Squash squash;
    platform::Tween idleSequence;
};

}  // namespace ui
