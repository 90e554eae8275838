#pragma once

#include <vector>

#include "platform/component.h"
#include "platform/named_enum.h"

namespace framework {

// How hard it is to begin a drag on a button: one in a list gives way to the list sooner.
NAMED_ENUM(DraggableButtonType, Zero = 0, HardButton = 1, SoftButton = 2, ScrollSoftItem = 3, ScrollHardItem = 4,
           SuperHardButton = 5);

struct DragThresholdKind {
    DraggableButtonType Type = DraggableButtonType::Zero;
    int Threshold = 0;  // in pixels
};

// Sets how far a finger may move before its press becomes a drag, as long as it is on a button.
class UiManager : public platform::Component {
public:
    std::vector<DragThresholdKind> thresholds;  // the first of a kind counts

    void UpdateDragThreshold(DraggableButtonType type) const;
    void ResetDragThreshold() const;  // to that of the screen
};

}  // namespace framework
