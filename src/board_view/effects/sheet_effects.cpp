/*
 * Runs effects made of sheet clips and tells their end when the last clip is over. A subclass
 * hands its animators to Watch() while it is made. Show() sets animCount, through Begin() or by
 * hand, and starts the clips; AnimCompleted() takes one off for each clip that ends and calls
 * AnimationFinished() at zero. ResetEffect() stops and hides the watched parts.
 */
#include "board_view/effects/sheet_effects.h"

#include <stdexcept>

#include "platform/random.h"
#include "platform/stage/hex_color.h"

namespace board_view {

void SheetEffect::Watch(const Animated& animator) {
    watched.push_back(&*animator);
    ends.push_back(animator->Completed.Subscribe(
        [this](stage::SheetAnimator& over, const stage::SheetClip&) { AnimCompleted(over); }));
}

void SheetEffect::AnimCompleted(stage::SheetAnimator& animator) {
    if (HidesWhatIsOver()) animator.GetObject().SetActive(false);
    // Comes last, because a listener may put the effect back into the pool. With three clips the
    // count goes 2, 1, 0, and the third end is told.
    if (--animCount <= 0) AnimationFinished();
}

void SheetEffect::Begin(std::initializer_list<const Animated*> animators) {
    animCount = static_cast<int>(animators.size());
    for (const Animated* animator : animators) {
        (*animator)->GetObject().SetActive(true);
        (*animator)->Play();
    }
}

void SheetEffect::Begin(stage::SheetAnimator& animator, std::string_view clip) {
    // animCount is left alone here, so the caller has to set it first.
    animator.GetObject().SetActive(true);
    animator.Play(clip);
}

void SheetEffect::OnSpawned() {
    // Must come before the base call: a reset after it would mark the effect as reset again, and
    // its end would not be told.
    ResetEffect();
    M3Effect::OnSpawned();
}

void SheetEffect::ResetEffect() {
    M3Effect::ResetEffect();
    for (stage::SheetAnimator* animator : watched) {
        animator->Stop();
        animator->GetObject().SetActive(false);
    }
}

void M3LeafEffect::Made() {
    // Watched before the base's Made(), whose ResetEffect() hides only what is already in the
    // list.
    Watch(leaf1Anim);
    Watch(leaf2Anim);
    SheetEffect::Made();
}

void M3LeafEffect::UseImmo(bool isImmo) {
    const stage::Color color = stage::ColorFromHex(isImmo ? immoColor : simpleColor).value_or(stage::Color());
    leaf1->SetColor(color);
    leaf2->SetColor(color);
}

void M3BushAppearEffect::Made() {
    for (const Animated* animator : {&backAnim, &frontAnim, &shadowAnim}) Watch(*animator);
    SheetEffect::Made();
}

void M3BushConnectorAppearEffect::Made() {
    Watch(connector);
    SheetEffect::Made();
}

double M3BushConnectorAppearEffect::Duration() const {
    const stage::SheetClip* clip = connector->GetSheet()->Clip("bush_connector_appear_top");
    return clip ? clip->Length() : 0;
}

void M3BushConnectorAppearEffect::SetDuration(double) { throw std::logic_error("The length of a clip can't be set."); }

void M3BushConnectorAppearEffect::Show(bool isLeft) {
    animCount = 1;
    Begin(*connector, isLeft ? "bush_connector_appear_left" : "bush_connector_appear_top");
}

void M3LightningEffect::Made() {
    for (const Animated& wave : waves) Watch(wave);
    SheetEffect::Made();
}

void M3LightningEffect::Show() {
    // A duration of 0.5 plays lightning_wave-a to lightning_wave-d, while 0.3 still plays the
    // _mini clips.
    const std::string size = animDuration <= 0.3 ? "_mini" : animDuration > 0.8 ? "_big" : "";
    animCount = static_cast<int>(waves.size());
    char letter = 'a';
    for (const Animated& wave : waves) Begin(*wave, "lightning_wave" + size + "-" + letter++);

    const auto scatter = [this](const platform::Object& arcs, double first) {
        double angle = first;
        for (platform::Object* arc : arcs.Children()) {
            // Arcs stand 90 degrees apart. In the group that begins at 45, with halfDelta 15, the
            // second arc lands between 120 and 150.
            arc->SetAngle(angle + platform::Random::ForLooks().Real(-halfDelta, halfDelta));
            angle += 90;
        }
    };
    scatter(*arcsA, 0);
    scatter(*arcsB, 45);
    showSeq = platform::ScaleTo(*waveContainer, 1 + animDuration * waveScaleStep).Over(animDuration).Play();
}

void M3LightningEffect::ResetEffect() {
    // Killed first, or a running tween could overwrite the scale of 1.
    showSeq.Kill();
    waveContainer->SetScale(1);
    SheetEffect::ResetEffect();
}

}  // namespace board_view
