/*
 * Keeps two permissions, its own and that of the canvas groups, and calls OnInteractionChanged
 * when either flips. Touches reach Hear whatever the permissions say, so a subclass has to ask
 * Interactable itself.
 */
#include "ui/widgets/input/interactable_element.h"

#include <utility>

#include "ui/widgets/input/canvas_group.h"

namespace ui {

void InteractableElement::Created() {
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
}

void InteractableElement::Enabled() {
    PointerTarget::Enabled();
    OnCanvasGroupChanged();
}

void InteractableElement::SetInteractableSelf(bool interactable) {
    // The new value is stored before the call, so OnInteractionChanged already sees it.
    if (std::exchange(interactableSelf, interactable) != interactable) OnInteractionChanged();
}

void InteractableElement::OnCanvasGroupChanged() {
    const bool allowed = CanvasGroup::AllowsInteraction(GetObject());
    if (std::exchange(groupsAllowInteraction, allowed) != allowed) OnInteractionChanged();
}

Vector2 InteractableElement::ScreenToAnchor(Vector2 screen) const {
    const Object* above = GetObject().Parent();
    return above ? above->ToLocal(screen) : screen;
}

}  // namespace ui
