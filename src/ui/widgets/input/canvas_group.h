#pragma once

#include "platform/component.h"

namespace ui {

// Says for everything below its object whether it answers fingers. What doesn't still lies in their way.
class CanvasGroup : public platform::Component {
public:
    bool Interactable() const { return isInteractable; }
    void SetInteractable(bool interactable);
    void SetIgnoresParentGroups(bool ignores);

    static bool AllowsInteraction(const platform::Object& object);  // all groups above it together

private:
    void Tell() const;

    bool isInteractable = true;
    bool ignoresParents = false;
};

}  // namespace ui
