/*
 * Queues the right button's changes and plays them in the input phase, as Pointer does, but for
 * one button and without targets. A press and its release raise Clicked when the two places lie
 * close together.
 */
#include "platform/stage/right_button.h"

#include <utility>
#include <vector>

#include "platform/frame_loop.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"

namespace stage {
namespace {

using platform::FrameLoop;
using platform::FramePhase;

struct Change {
    bool isDown;
    Vector2 position;
};
std::vector<Change> waiting;
bool isHeld = false;
bool wentDown = false;
bool wentUp = false;
Vector2 start;

// Forgets the hold without WentUp or a click; a release that comes later changes nothing and is
// skipped.
const platform::Subscription onPaused = Screen::Paused().Subscribe([] { isHeld = false; });
const platform::Subscription onInput = FrameLoop::At(FramePhase::Input).Subscribe(RightButton::Dispatch);
const platform::Subscription onStep = FrameLoop::At(FramePhase::StepDone).Subscribe(RightButton::ForgetPresses);

}  // namespace

bool RightButton::IsDown() { return isHeld; }
bool RightButton::WentDown() { return wentDown; }
bool RightButton::WentUp() { return wentUp; }

platform::Event<Vector2>& RightButton::Clicked() {
    static platform::Event<Vector2> clicked;
    return clicked;
}

void RightButton::FeedDown(Vector2 position) { waiting.push_back({true, position}); }
void RightButton::FeedUp(Vector2 position) { waiting.push_back({false, position}); }

void RightButton::Dispatch() {
    ForgetPresses();
    for (const Change& change : std::exchange(waiting, {})) {
        // A repeated down or up is passed over, so start stays that of the first press.
        if (std::exchange(isHeld, change.isDown) == change.isDown) continue;
        (change.isDown ? wentDown : wentUp) = true;
        // Only the two ends are compared, so a pointer that went far and came back still clicks.
        if (change.isDown)
            start = change.position;
        else if ((change.position - start).Length() <= Pointer::DragThreshold())
            Clicked().Raise(change.position);
    }
}

void RightButton::ForgetPresses() { wentDown = wentUp = false; }

void RightButton::Reset() {
    ForgetPresses();
    waiting.clear();
    isHeld = false;
}

}  // namespace stage
