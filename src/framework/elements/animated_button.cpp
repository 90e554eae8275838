/*
 * Turns touches into clicks and into the "press" and "released" movements. Press starts a delayed
 * animation and Release decides whether it is cut short, played at once or reversed. The flag
 * released links Release with the animator's Finished event, so that the button springs back only
 * when the finger is up and the press has been shown.
 */
#include "framework/elements/animated_button.h"

#include "framework/scene_component_extensions.h"
#include "platform/asked_names.h"

namespace framework {

void AnimatedButton::Made() {
    auto* target = GetObject().Find<stage::PointerTarget>();
    if (!target) target = &GetObject().Add<stage::PointerTarget>();
    onTouch = target->Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
    onPressed = animator->Finished.Subscribe([this](const std::string& state) {
        // While the finger is still down the button stays pressed, and Release springs it back
        // later.
        if (state == "press" && released) SpringBack();
    });
    UpdateVisual();
}

void AnimatedButton::Started() {
    if (!uiManager) uiManager = SceneComponentExtensions::FindObjectOfTypeInMyScene<UiManager>(*this);
}

// A button that is switched off lets go of a finger that is still on it.
void AnimatedButton::Disabled() {
    if (!released && uiManager) uiManager->ResetDragThreshold();
    released = true;
}

void AnimatedButton::SetupInteractable(bool isInteractable, bool changeVisual) {
    interactable = isInteractable;
    if (changeVisual) UpdateVisual();
}

void AnimatedButton::UpdateVisual() {
    if (interactableVisualGroup) interactableVisualGroup->SetActive(interactable);
    if (nonInteractableVisualGroup) nonInteractableVisualGroup->SetActive(!interactable);
}

void AnimatedButton::Hear(const stage::PointerEvent& event) {
    if (!IsActive()) return;
    if (event.phase == stage::PointerPhase::Down) Press();
    if (event.phase == stage::PointerPhase::Up) Release(event.pointer == 0 && stage::Pointer::WentUp());
}

void AnimatedButton::Press() {
    released = false;
    // A button that is not interactable shows no press, yet still tracks the finger and the drag
    // threshold.
    if (interactable) startClickAnimationTask = Start(PlayDelayed());
    if (uiManager) uiManager->UpdateDragThreshold(draggableType);
}

platform::Routine AnimatedButton::PlayDelayed() {
    // Release within this delay stops the routine before anything is played.
    co_await platform::Seconds(clickDelay);
    animator->Play("press"_movement);
}

void AnimatedButton::StopDelayedClickAnimation() { startClickAnimationTask.Stop(); }

// Only the first finger clicks, and only when it was lifted: a list may have taken it away to be scrolled.
void AnimatedButton::Release(bool isClick) {
    released = true;
    // Has to be asked before the task is stopped, as it tells a quick tap from a longer press. A
    // quick tap plays the press now, and Finished springs it back because released is already set.
    // A press that is still playing is left to Finished as well; otherwise the button springs back
    // here.
    const bool wasWaiting = startClickAnimationTask.IsRunning();
    StopDelayedClickAnimation();
    if (wasWaiting && isClick)
        animator->Play("press"_movement);
    else if (!animator->IsPlaying("press"))
        SpringBack();
    if (isClick) TellClick();
    if (uiManager) uiManager->ResetDragThreshold();
}

void AnimatedButton::TellClick() {
    if (!interactable) return DisabledClicked.Raise();
    Clicked.Raise();
    Call(GetObject());
}

void AnimatedButton::SpringBack() {
    // Without this check, a touch that never showed a press would still play "released".
    if (animator->CurrentState() == "press") animator->Play("released"_movement);
}

}  // namespace framework
