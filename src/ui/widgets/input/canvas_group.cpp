/*
 * Decides whether an object may take input by walking up through the groups above it, and lets the
 * elements below know when a group changes. Both setters store their value before Tell, so an
 * element that asks again gets the new answer.
 */
#include "ui/widgets/input/canvas_group.h"

#include "ui/widgets/input/interactable_element.h"

namespace ui {

void CanvasGroup::SetInteractable(bool interactable) {
    isInteractable = interactable;
    Tell();
}

void CanvasGroup::SetIgnoresParentGroups(bool ignores) {
    ignoresParents = ignores;
    Tell();
}

bool CanvasGroup::AllowsInteraction(const platform::Object& object) {
    for (const platform::Object* at = &object; at; at = at->Parent()) {
        const auto* group = at->Find<CanvasGroup>();
        if (!group) continue;
        // This test comes before ignoresParents: a group that is switched off blocks even if it
        // ignores its parents.
        if (!group->isInteractable) return false;
        if (group->ignoresParents) return true;
    }
    return true;
}

void CanvasGroup::Tell() const {
    const auto tell = [](const auto& self, const platform::Object& object) -> void {
        if (auto* element = object.Find<InteractableElement>()) element->OnCanvasGroupChanged();
        for (const platform::Object* child : object.Children()) self(self, *child);
    };
    tell(tell, GetObject());
}

}  // namespace ui
