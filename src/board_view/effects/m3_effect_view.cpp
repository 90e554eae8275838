#include "board_view/effects/m3_effect_view.h"

#include <stdexcept>

namespace board_view {

void M3EffectView::Made() {
    if (animator) animator->playAutomatically = false;
    RenderersToOrder.Collect(GetObject());
    for (const stage::SpriteView* sprite : RenderersToOrder) ownColors.push_back(sprite->GetColor());
    clouds.Collect(GetObject());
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

// What is half seen stays half seen.
void M3EffectView::SetTintColor(engine::M3Color, stage::Color tint) {
    clouds.SetColor(tint);
    for (stage::SpriteView* sprite : RenderersToOrder) {
        stage::Color color = tint;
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

void M3EffectView::Show() { Start(Play()); }

platform::Routine M3EffectView::Play() {
    if (StartDelay > 0) co_await platform::Seconds(StartDelay);
    for (stage::SpriteView* sprite : RenderersToOrder) sprite->SetVisible(true);
    clouds.Play();
    if (animator) animator->Replay(AnimationName);
}

void M3EffectView::Update() {
    if (!animator || !animator->IsStatePlaying(AnimationName) || !animator->IsStateFinished(AnimationName)) return;
    animator->Stop(AnimationName);
    Start(End());
}

platform::Routine M3EffectView::End() {
    co_await platform::Seconds(EndDelay);
    AnimationFinished();
}

}  // namespace board_view
