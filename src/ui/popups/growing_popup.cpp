/*
 * Replaces the breathing of BasePopup with plain growth from zero and back, keeping its veil,
 * second-tap shield and sounds. Both directions run through Scale, which fades the blocker
 * alongside the body.
 */
#include "ui/popups/growing_popup.h"

#include <utility>

#include "ui/popups/second_tap.h"

namespace ui {

void GrowingPopup::BaseShowAnim(Callback onShow) {
    TakePresses(true);
    ShieldFromSecondTap(GetObject());
    bodyRect->SetScale(0);
    if (screenBlocker) screenBlocker->SetColor({0, 0, 0, 0});
    Scale(1, fadeVal, std::move(onShow));
    OnPopupOpened();
}

void GrowingPopup::BaseHideAnim(Callback onHide) {
    TakePresses(false);
    Scale(0, 0, std::move(onHide));
    OnPopupClosed();
}

void GrowingPopup::Scale(double scale, double dark, Callback onEnd) {
    constexpr double Time = 0.25;
    // Opening and closing share this tween, so a popup closed while still growing does not go on
    // growing.
    growing.Kill();
    platform::Sequence both;
    both.Insert(0, platform::ScaleTo(*bodyRect, scale).Over(Time));
    if (screenBlocker) both.Insert(0, platform::Fade(*screenBlocker, dark).Over(Time));
    growing = both.OnComplete(std::move(onEnd)).SetTarget(*this).Play();
}

}  // namespace ui
