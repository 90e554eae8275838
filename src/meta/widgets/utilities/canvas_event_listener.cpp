/*
 * Finds changes around an object by comparison: before each draw, Compare takes a new Look, sets
 * it against the last one and raises an event for each difference.
 */
#include "meta/widgets/utilities/canvas_event_listener.h"

#include <utility>

#include "meta/widgets/input/canvas_group.h"
#include "platform/frame_loop.h"
#include "views/rect.h"

namespace meta {

const views::Rect* CanvasEventListener::SelfRectTransform() const { return GetObject().Find<views::Rect>(); }

void CanvasEventListener::Enabled() {
    // The starting point is taken anew, so what changed while this was disabled raises nothing.
    seen = Look();
    onLaidOut = platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] { Compare(); });
}

CanvasEventListener::Surroundings CanvasEventListener::Look() const {
    const platform::Object* top = &GetObject();
    while (top->Parent()) top = top->Parent();
    const views::Rect* rect = SelfRectTransform();
    return {rect ? rect->Size() : platform::Vector2{}, GetObject().Parent(), top,
            CanvasGroup::AllowsInteraction(GetObject())};
}

void CanvasEventListener::Compare() {
    // The new state is stored before any event is raised, and handlers can't alter the copies
    // compared below.
    const Surroundings before = std::exchange(seen, Look());
    const Surroundings now = seen;
    if (now.size != before.size) RectTransformDimensionsChange.Raise(*this);
    if (now.parent != before.parent) TransformParentChanged.Raise(*this);
    if (now.canvas != before.canvas) CanvasHierarchyChanged.Raise(*this);
    if (now.allowsInteraction != before.allowsInteraction) CanvasGroupChanged.Raise(*this);
}

}  // namespace meta
