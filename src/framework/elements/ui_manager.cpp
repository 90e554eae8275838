/*
 * Hands the pointer the pixel threshold found for a kind of button; a kind without an entry leaves
 * the current setting as it was.
 */
#include "framework/elements/ui_manager.h"

#include <algorithm>

#include "platform/stage/pointer.h"

namespace framework {

void UiManager::UpdateDragThreshold(DraggableButtonType type) const {
    const auto found = std::ranges::find(thresholds, type, &DragThresholdKind::Type);
    if (found != thresholds.end()) stage::Pointer::SetDragThreshold(found->Threshold);
}

void UiManager::ResetDragThreshold() const { stage::Pointer::SetDragThreshold({}); }

}  // namespace framework
