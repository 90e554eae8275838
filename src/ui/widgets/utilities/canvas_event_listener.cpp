/*
 * Takes a snapshot of a rectangle's surroundings before each draw, compares it with the one before
 * and raises an event for each part that differs. Enabling takes a fresh snapshot, so what changed
 * while the component was disabled is not told. A coming change of parent takes another way: it is
 * passed on at once from the platform's own event, and only when this very object moves, not one
 * above it.
 */
#include "ui/widgets/utilities/canvas_event_listener.h"

#include <utility>

#include "platform/frame_loop.h"
#include "platform/parent_changes.h"
#include "platform/stage/clip_player.h"
#include "ui/widgets/input/canvas_group.h"
#include "views/rect.h"

namespace ui {

const views::Rect* CanvasEventListener::SelfRectTransform() const { return GetObject().Find<views::Rect>(); }

void CanvasEventListener::Enabled() {
    seen = Look();
    onLaidOut = platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] { Compare(); });
    onMoving = platform::ParentChangesAhead().Subscribe([this](const platform::Object& moving) {
        if (&moving == &GetObject()) BeforeTransformParentChanged.Raise(*this);
    });
}

void CanvasEventListener::Disabled() {
    onLaidOut.End();
    onMoving.End();
}

bool CanvasEventListener::IsPosed() const {
    for (const platform::Object* at = &GetObject(); at; at = at->Parent())
        if (const auto* clips = at->Find<stage::ClipPlayer>(); clips && clips->IsPlaying(clips->CurrentState()))
            return true;
    return false;
}

CanvasEventListener::Surroundings CanvasEventListener::Look() const {
    const platform::Object* top = &GetObject();
    while (top->Parent()) top = top->Parent();
    const views::Rect* rect = SelfRectTransform();
    return {rect ? rect->Size() : platform::Vector2{}, GetObject().Parent(), top,
            CanvasGroup::AllowsInteraction(GetObject())};
}

void CanvasEventListener::Compare() {
    // The new snapshot is stored before the events are raised, so what a handler changes is found
    // at the next comparison. The copy in `now` keeps the checks below on one state, even if a
    // handler disables and enables the component and `seen` is written anew.
    const Surroundings before = std::exchange(seen, Look());
    const Surroundings now = seen;
    if (now.size != before.size) RectTransformDimensionsChange.Raise(*this);
    if (now.parent != before.parent) TransformParentChanged.Raise(*this);
    if (now.canvas != before.canvas) CanvasHierarchyChanged.Raise(*this);
    if (now.allowsInteraction != before.allowsInteraction) CanvasGroupChanged.Raise(*this);
    // Raised at each comparison for as long as a clip plays, not just when one starts.
    if (IsPosed()) DidApplyAnimationProperties.Raise(*this);
}

}  // namespace ui
