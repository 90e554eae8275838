/*
 * Plays the opening and closing of a popup. Showing and hiding switch touch on the content, raise
 * the matching Will event and start an animation, whose end raises Shown or Hidden. The popup
 * manager waits for Hidden to give a popup back to the pool. Both animations go through Move and
 * share its two tweens.
 */
#include "framework/popups/base_popup.h"

#include "platform/asked_names.h"
#include "platform/stage/group.h"
#include "platform/stage/pointer_target.h"
#include "views/widget_sounds.h"

namespace framework {
namespace {

constexpr double Time = 0.25;
constexpr double Darkness = 0.3921;

}  // namespace

void BasePopup::Made() {
    Object& behind = background->GetObject();
    auto* taps = behind.Find<stage::PointerTarget>();
    if (!taps) taps = &behind.Add<stage::PointerTarget>();  // nobody reaches what lies behind
    // Hide is virtual, so a tap also runs what a derived popup does on closing.
    if (closeFromTapOnBack) onBackgroundTap = taps->Clicked.Subscribe([this] { Hide(); });
}

void BasePopup::DefaultShow() {
    TakePresses(true);
    WillShow.Raise();
    RunShowAnimation();
}

void BasePopup::DefaultHide() {
    TakePresses(false);
    WillHide.Raise();
    RunHideAnimation();
}

// While it goes, the buttons on its content are seen but can't be pressed again.
void BasePopup::TakePresses(bool takes) {
    auto* group = contentHolder->Find<stage::Group>();
    (group ? *group : contentHolder->Add<stage::Group>()).SetTakesTouch(takes);
}

void BasePopup::RunShowAnimation() {
    views::WidgetSounds()("Popup open"_sound);
    // A popup may come from the pool with the look of its last use, so both start values are set
    // before moving.
    background->SetColor({0, 0, 0, 0});
    contentHolder->SetScale(0);
    Move(1, Darkness, Shown);
}

void BasePopup::RunHideAnimation() {
    views::WidgetSounds()("Popup closed"_sound);
    Move(0, 0, Hidden);
}

void BasePopup::Move(double scale, double darkness, const platform::Event<>& whenDone) {
    // Two tweens on the same scale or color would work against each other, so those of the last
    // move end first.
    zoom.Kill();
    fade.Kill();
    zoom = platform::ScaleTo(*contentHolder, scale).Over(Time).OnComplete([&whenDone] { whenDone.Raise(); }).Play();
    fade = platform::Fade(*background, darkness).Over(Time).Play();
}

}  // namespace framework
