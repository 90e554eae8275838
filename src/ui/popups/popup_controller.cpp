/*
 * Leads a popup through its states, from Showing to Shown and from Closing to Closed, calling the
 * hooks of subclasses on the way. Show and Close restart the clips and fade the shade, while
 * routines wait out the length and then take the next step. RaiseClosed is where each way of
 * closing ends, and it destroys the object.
 */
#include "ui/popups/popup_controller.h"

#include <utility>

namespace ui {

void PopupController::Made() {
    MakeShade(GetObject(), [this] { OnBackgroundClick(); });
}

void PopupController::Show() {
    state = PopupState::Showing;
    OnShowing();
    if (state != PopupState::Showing) return;  // it has found a reason to close
    const double length = Length("show");
    if (Restart("show"))
        setShownStateRoutine = Start(SetShownAfter(length));
    else
        SetShown();
    FadeShadeIn(BgTimingsFromAnimation ? length : BgFadeInTime);
}

platform::Routine PopupController::SetShownAfter(double seconds) {
    co_await platform::Seconds(seconds);
    SetShown();
}

void PopupController::SetShown() {
    state = PopupState::Shown;
    OnShown();
}

void PopupController::Close(CloseWay way) {
    // A SetShown still waiting would turn a closing popup back to Shown.
    setShownStateRoutine.Stop();
    if (isClosed) return;
    if (state == PopupState::Closing && way == CloseWay::Animated) return;
    // Hooks and Closing come with the first call only. An immediate Close during an animated one
    // skips them and goes straight to RaiseClosed.
    if (std::exchange(state, PopupState::Closing) != PopupState::Closing) {
        StopTakingPresses(GetObject());
        OnClosing();
        Closing.Raise();
    }
    if (way == CloseWay::Immediately || !IsActive()) return RaiseClosed();

    const double length = Length("hide");
    Restart("hide");
    const bool shadeDecides = BackgroundEnabled && BackgroundVisible && !BgTimingsFromAnimation;
    // With a visible shade that fades in 0.3 s and a clip of 0.5 s, the popup goes after 0.3 s,
    // unless the timings come from the animation.
    const double wait = shadeDecides ? BgFadeOutTime : length;
    FadeShadeOut(wait);
    Start(DestroyAfter(wait));
}

platform::Routine PopupController::DestroyAfter(double seconds) {
    if (seconds > 0) co_await platform::Seconds(seconds);
    state = PopupState::Closed;
    OnClosed();
    RaiseClosed();
}

void PopupController::RaiseClosed() {
    // Set before the event, so a listener that calls Close again gets nothing.
    if (std::exchange(isClosed, true)) return;
    Closed.Raise();
    GetObject().Destroy();
}

void PopupController::OnBackgroundClick() {
    if (CloseOnBgClick) Close();
}

platform::Routine PopupController::WaitTillClosing() { return WaitFor(*this); }

// Static and with a reference of its own, so it ends quietly when the popup is destroyed. The
// comparison relies on the order of PopupState.
platform::Routine PopupController::WaitFor(platform::Ref<PopupController> popup) {
    while (popup && popup->state < PopupState::Closing) co_await platform::NextStep();
}

}  // namespace ui
