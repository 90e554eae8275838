/*
 * Runs effects that end when animationsCount has fallen to zero. A clip's last marker comes in
 * through AnimatorFinished, which counts down and then checks; the finger has no clip to wait for
 * and checks at the end of its tweens. The root stays hidden from spawning until Show.
 */
#include "board_view/effects/animator_effects.h"

#include "platform/log.h"

namespace board_view {

void M3AnimatorEffect::Made() {
    M3Effect::Made();
    for (const std::string& name : reverseRootScaled) {
        // Dividing by the root's scale cancels it out: under a root of 2, a part of 1 becomes 0.5.
        // The x scale serves for both axes.
        if (platform::Object* part = rootGO->Child(name))
            part->SetScale(part->Scale().x / rootGO->Scale().x);
        else
            platform::LogError("{}: there is no part called {}", rootGO->Way(), name);
    }
}

void M3AnimatorEffect::OnSpawned() {
    M3Effect::OnSpawned();
    rootGO->SetActive(false);
}

void M3AnimatorEffect::OnDespawned() {
    if (animator) animator->StopPlayback();
    M3Effect::OnDespawned();
}

void M3AnimatorEffect::AnimatorFinished() {
    --animationsCount;
    CheckAnimationsFinished();
}

void M3AnimatorEffect::CheckAnimationsFinished() {
    if (animationsCount <= 0) AnimationFinished();
}

void M3FingerEffect::Setup(std::vector<platform::Vector2> way, double seconds) {
    positions = std::move(way);
    duration = seconds;
}

void M3FingerEffect::Show() {
    constexpr double FadeDuration = 0.5;
    M3AnimatorEffect::Show();
    // Nothing is left to count down, so the check at the end of the sequence passes at once.
    animationsCount = 0;
    platform::Sequence pointing;
    pointing.Insert(0, platform::Fade(*group, 1).Over(FadeDuration));
    // Insert returns the time at which the move ends, and the fade out starts there: a way of 2
    // seconds is over at 2.5. Setup must have set the way before.
    const double there = pointing.Insert(0, platform::Follow(GetObject(), positions).Over(duration));
    pointing.Insert(there, platform::Fade(*group, 0).Over(FadeDuration));
    pointing.OnComplete([this] { CheckAnimationsFinished(); });
    running = pointing.Play();
}

void M3FingerEffect::ResetEffect() {
    M3AnimatorEffect::ResetEffect();
    running.Kill();
}

void M3UIEffect::Show() {
    M3AnimatorEffect::Show();
    animationsCount = 1;
    if (animator) animator->Play(AnimatorTriggerName);
}

}  // namespace board_view
