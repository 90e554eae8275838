/*
 * Plays the opening and closing of pooled popups: the body is scaled, an optional blocker is
 * faded, and a veil takes the presses while one closes. Close runs the hiding animation, whose end
 * leads to ReturnToPool, which despawns the object, calls `then` and raises Gone. The flag
 * isClosing, switched by TakePresses, ties these steps together.
 */
#include "ui/popups/base_popup.h"

#include <utility>

#include "platform/guarded.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/screen.h"
#include "ui/popups/second_tap.h"
#include "ui/ports/home_screen.h"
#include "ui/sounds/sound_manager.h"
#include "views/rect.h"

namespace ui {

using platform::Ease;
using platform::Fade;

BasePopup::BasePopup(Missing whenBodyIsMissing) : bodyRect(*this, "Body", whenBodyIsMissing) {}

void BasePopup::OnPopupOpened() { SoundManager::Instance().PlaySound(openSoundName); }
void BasePopup::OnPopupClosed() { SoundManager::Instance().PlaySound(closeSoundName); }

void BasePopup::BaseShowAnim(Callback onShow) {
    TakePresses(true);
    ShieldFromSecondTap(GetObject());
    bodyAnim.Kill();
    blockerAnim.Kill();
    bodyRect->SetScale(0.8);
    // At 0.8 the body lies a fifth of the way towards the opening point: with the point at 0 and
    // the full-size place at 100, it starts at 80.
    if (pivot) bodyRect->SetPosition(pivot->PlaceAt(0.8));
    platform::Sequence breath;
    // It overshoots to 1.03 by 0.2 s and settles at 1 by 0.4 s, just as the blocker's fade ends.
    breath.Insert(0, ScaleBody(1.03).Over(0.2));
    breath.Insert(0.2, ScaleBody(1).Over(0.2));
    bodyAnim = breath.OnComplete(std::move(onShow)).Play();
    if (screenBlocker) {
        screenBlocker->SetColor({0, 0, 0, 0});
        blockerAnim = Fade(*screenBlocker, fadeVal).Over(0.4).Play();
    }
    OnPopupOpened();
}

void BasePopup::BaseHideAnim(Callback onHide) {
    TakePresses(false);
    bodyAnim.Kill();
    blockerAnim.Kill();
    bodyAnim = ScaleBody(0.8).Over(0.1).With(Ease::InQuad).OnComplete(std::move(onHide)).Play();
    if (screenBlocker) blockerAnim = Fade(*screenBlocker, 0).Over(0.1).With(Ease::InQuad).Play();
    OnPopupClosed();
}

void BasePopup::Close(Callback then) {
    // BaseHideAnim sets isClosing through TakePresses(false), so a second call does nothing and
    // its `then` is dropped.
    if (!isClosing) BaseHideAnim([this, then = std::move(then)] { ReturnToPool(then); });
}

void BasePopup::ReturnToPool(const Callback& then) {
    isClosing = true;
    platform::Pool::Named("UIPool").Despawn(GetObject());
    // A count and not a flag, since `then` may send another popup back before this one is done. It
    // drops before Gone is raised, so that listeners no longer find this one leaving.
    ++leaving;
    if (then) platform::Guarded(then);
    --leaving;
    Gone.Raise();
}

// One that goes is still seen for a moment. A veil catches what its buttons would get.
void BasePopup::TakePresses(bool takes) {
    isClosing = !takes;
    // The veil is made on the first call and then reused each time the popup opens or closes.
    auto* veil = GetObject().Find<stage::PointerTarget>();
    if (!veil) veil = &GetObject().Add<stage::PointerTarget>();
    veil->SetOn(!takes);
    veil->SetTakesPresses(!takes);
}

void BasePopup::CalculatePivot() {
    const HomeScreen* home = HomeScreen::Current();
    // Zero means that none was set. What is filled in here stays for later calls until
    // SetOpenPosition changes it.
    if (openPosition == Vector2{})
        openPosition = home ? home->CenterPoint().WorldPosition() : stage::Screen::Size() / 2;
    if (pivot) bodyRect->SetPosition(pivot->place);  // it shrank to another place when it closed
    views::LayOut();
    // Both are in the space of the body's parent, so PlaceAt can mix them; the layout above has to
    // be done before they are read.
    pivot = {bodyRect->Parent()->ToLocal(openPosition), bodyRect->Position()};
}

platform::Tween BasePopup::ScaleBody(double scale) const {
    Object& body = *bodyRect;
    if (!pivot) return platform::ScaleTo(body, scale);
    // Size and position change in the same step, which keeps the opening point still. The pivot is
    // copied, so a later CalculatePivot does not disturb a tween under way.
    return platform::ChangeTo([&body] { return body.Scale().x; }, scale,
                              [&body, pivot = *pivot](double now) {
                                  body.SetScale(now);
                                  body.SetPosition(pivot.PlaceAt(now));
                              })
        .SetTarget(body);
}

}  // namespace ui
