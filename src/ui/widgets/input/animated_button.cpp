/*
 * Adds movement, sound and an operation to ClickableElement. The pointer handlers start the squash
 * first and then hand the event to the base class, which raises the public events; release and
 * click also give the squash a callback to Idle, which starts the breathing afresh.
 */
#include "ui/widgets/input/animated_button.h"

#include "ui/sounds/sound_manager.h"

namespace ui {
namespace {

constexpr Vector2 Breath[]{{1.02, 0.98}, {1, 1}, {0.98, 1.02}, {1, 1}};
constexpr double BreathStep = 0.25;

}  // namespace

void AnimatedButton::Created() {
    ClickableElement::Created();
    squash.Begin(GetObject());
    if (!idlePart.empty()) idleTransform = GetObject().Child(idlePart);
}

void AnimatedButton::InitButton() { Idle(); }

void AnimatedButton::Disabled() {
    ClickableElement::Disabled();
    squash.Stop();
}

void AnimatedButton::Idle() {
    // The old sequence has to go first, since Idle runs repeatedly and two endless loops would
    // scale the same object.
    idleSequence.Kill();
    if (!playIdleAnimation || !idleTransform) return;
    platform::Sequence breath;
    for (const Vector2 scale : Breath) breath.Append(platform::ScaleTo(*idleTransform, scale).Over(BreathStep));
    idleSequence = breath.Loop(platform::Endless).Play();
}

const std::string& AnimatedButton::GetClickSoundName() const {
    return SoundManager::IsClipWithNameExist(clickSoundName) ? clickSoundName : onClickSoundName;
}

void AnimatedButton::OnElementPress(const stage::PointerEvent& event) {
    squash.Press();
    ClickableElement::OnElementPress(event);
}

void AnimatedButton::OnElementRelease(const stage::PointerEvent& event) {
    squash.Release([this] { Idle(); });
    ClickableElement::OnElementRelease(event);
}

void AnimatedButton::OnElementClick(const stage::PointerEvent& event) {
    squash.Click([this] { Idle(); });
    if (needToPlayClickSound) SoundManager::Instance().PlaySound(GetClickSoundName());
    ClickableElement::OnElementClick(event);
    // Asked only after the base class has raised OnClick, so a listener that makes the button not
    // interactable also keeps the operation from being called.
    if (Interactable()) Call(GetObject());
}

}  // namespace ui
