/*
 * Runs an overlay from its sound and "show" clip to its destruction. A tap on the shade leads to
 * Close, which stops presses, fades or removes the shade and waits for "hide".
 */
#include "ui/popups/light_overlay.h"

#include <utility>

#include "ui/sounds/sound_manager.h"

namespace ui {

void LightOverlay::Made() {
    MakeShade(GetObject(), [this] { Close(); });
}

void LightOverlay::Show() {
    SoundManager::Instance().PlaySound(showSoundName);
    Restart("show");
    FadeShadeIn(BgTimingsFromAnimation ? Length("show") : BgFadeInTime);
}

void LightOverlay::Close(CloseWay way) {
    // Never set back, so even an immediate Close is ignored once an animated one has begun.
    if (std::exchange(closing, true)) return;
    StopTakingPresses(GetObject());
    if (way == CloseWay::Immediately || !IsActive()) return GetObject().Destroy();
    if (BackgroundVisible)
        FadeShadeOut(BgTimingsFromAnimation ? Length("hide") : BgFadeOutTime);
    else
        RemoveShade();
    Start(HideAndDestroy());
}

platform::Routine LightOverlay::HideAndDestroy() {
    // When the clip does not start there is nothing to wait for, and the object is destroyed
    // straight away.
    if (Restart("hide")) {
        const auto isOver = [this] { return !Animator->IsPlaying("hide"); };
        co_await platform::Until(isOver);
    }
    GetObject().Destroy();
}

}  // namespace ui
