/*
 * Compares the size of its object's Rect before each draw with the one remembered, and raises its
 * event when they differ. Disabling doesn't clear the remembered size, so a change made meanwhile
 * is told after enabling.
 */
#include "ui/widgets/utilities/rect_transform_listener.h"

#include <utility>

#include "platform/frame_loop.h"
#include "views/rect.h"

namespace ui {

void RectTransformListener::Enabled() {
    onLaidOut = platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] { Look(); });
}

void RectTransformListener::Look() {
    const auto* rect = GetObject().Find<views::Rect>();
    if (rect && std::exchange(last, rect->Size()) != rect->Size()) Invoke();
}

}  // namespace ui
