/*
 * Plays one state of a clip player together with the view's clouds and tells when it is over.
 * Made() gathers the sprites, their own colors and the clouds. Show() waits out StartDelay and
 * calls Play(); Update() then watches for the end of the state and, after EndDelay, calls
 * AnimationFinished() and OnEffectPlayed(). ResetEffect() gives the sprites their own colors back
 * and hides them for the next use.
 */
#include "board_view/effects/m3_effect_view.h"

#include <stdexcept>

namespace board_view {

void M3EffectView::Made() {
    if (animator) {
        animator->playAutomatically = false;
        animator->neededStates.push_back(AnimationName);
    }
    RenderersToOrder.Collect(GetObject());
    for (const stage::SpriteView* sprite : RenderersToOrder) ownColors.push_back(sprite->GetColor());
    clouds.Collect(GetObject());
    // Comes last, as the base calls ResetEffect(), which reads one entry of ownColors for each
    // sprite.
    M3Effect::Made();
}

void M3EffectView::SetDuration(double) { throw std::logic_error("The length of a clip can't be set."); }

void M3EffectView::SetActive(bool active) {
    if (body) body->SetActive(active);
}

void M3EffectView::SetSortOrder(int order) {
    clouds.SetOrder(order);
    RenderersToOrder.SetOrder(order);
}

// A sprite that is half transparent stays so.
void M3EffectView::SetTintColor(engine::M3Color, stage::Color tint) {
    clouds.SetColor(tint);
    for (stage::SpriteView* sprite : RenderersToOrder) {
        stage::Color color = tint;
        // The alpha in force is multiplied, so a sprite at 0.5 under a tint at 0.8 goes to 0.4.
        color.a *= sprite->GetColor().a;
        sprite->SetColor(color);
    }
}

void M3EffectView::ResetEffect() {
    M3Effect::ResetEffect();
    clouds.Clear();
    clouds.SetColor({});
    auto own = ownColors.begin();
    for (stage::SpriteView* sprite : RenderersToOrder) {
        sprite->SetColor(*own++);
        sprite->SetVisible(false);
    }
}

void M3EffectView::OnSpawned() {
    M3Effect::OnSpawned();
    if (playsWhenSpawned) Show();
}

void M3EffectView::Show() {
    if (StartDelay > 0)
        Start(RunWithDelay([this] { Play(); }, StartDelay));
    else
        Play();
}

platform::Routine M3EffectView::RunWithDelay(std::function<void()> action, double delay) {
    co_await platform::Seconds(delay);
    if (action) action();
}

void M3EffectView::Play() {
    for (stage::SpriteView* sprite : RenderersToOrder) sprite->SetVisible(true);
    clouds.Play();
    if (!animator) return;
    animator->Replay(AnimationName);
    animator->Sample(AnimationName, 0);  // the frame may be drawn before the next step
}

void M3EffectView::Update() {
    if (!animator || !animator->IsStatePlaying(AnimationName) || !animator->IsStateFinished(AnimationName)) return;
    // Once stopped, the state no longer counts as playing, so the next Update() doesn't start a
    // second end.
    animator->Stop(AnimationName);
    const auto end = [this] {
        AnimationFinished();
        OnEffectPlayed();
    };
    Start(RunWithDelay(end, EndDelay));
}

}  // namespace board_view
