#pragma once

#include "platform/component.h"

namespace ui {

// Says whether interactable elements from its object down may answer fingers. If not, they still lie in the way.
class CanvasGroup : public platform::Component {
public:
    bool Interactable() const { return isInteractable; }
    void SetInteractable(bool interactable);
    void SetIgnoresParentGroups(bool ignores);

    static bool AllowsInteraction(const platform::Object& object);  // by all groups up to one that ignores its parents

private:
    void Tell() const;

    bool isInteractable = true;
    bool ignoresParents = false;
};

}  // namespace ui
