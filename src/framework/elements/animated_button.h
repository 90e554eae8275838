#pragma once

#include "framework/elements/ui_manager.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/pointer_target.h"
#include "views/caller.h"
#include "views/view.h"

namespace framework {

using platform::Object;

// A button that moves by the clips of its layout: "press" begins a moment after the finger came down, as that may be on
// its way to scroll a list, and "released" ends it. It also tells of clicks while it isn't interactable.
class AnimatedButton : public views::View, public views::Caller {
public:
    double clickDelay = 0.1;
    DraggableButtonType draggableType = DraggableButtonType::Zero;

    platform::Event<> Clicked, DisabledClicked;

    // Without this the button takes the UiManager of its scene.
    void Construct(const UiManager& injectedUiManager) { uiManager = injectedUiManager; }
    void SetupInteractable(bool isInteractable, bool changeVisual);
    void UpdateVisual();
    void StopDelayedClickAnimation();

protected:
    void Made() override;
    void Started() override;
    void Disabled() override;

private:
    void Hear(const stage::PointerEvent& event);
    void Press();
    void Release(bool isClick);
    void TellClick();
    void SpringBack();
    platform::Routine PlayDelayed();

    views::Part<stage::ClipPlayer> animator{*this};
    views::Part<> interactableVisualGroup{*this, "Enabled", views::Missing::IsAllowed};
    views::Part<> nonInteractableVisualGroup{*this, "Disabled", views::Missing::IsAllowed};

    bool interactable = true;
    bool released = true;
    platform::Running startClickAnimationTask;
    platform::Ref<const UiManager> uiManager;
    platform::Subscription onTouch, onPressed;
};

}  // namespace framework
