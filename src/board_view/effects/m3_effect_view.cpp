#include "board_view/effects/m3_effect_view.h"

#include <stdexcept>

namespace board_view {
namespace {

void Collect(platform::Object& object, std::vector<stage::SpriteView*>& sprites) {
    if (auto* sprite = object.Find<stage::SpriteView>()) sprites.push_back(sprite);
    for (platform::Object* child : object.Children()) Collect(*child, sprites);
}

}  // namespace

void M3EffectView::Made() {
    Collect(GetObject(), RenderersToOrder);
    M3Effect::Made();
}

void M3EffectView::SetDuration(double) { throw std::logic_error("The length of a clip can't be set."); }

void M3EffectView::SetActive(bool active) {
    if (body) body->SetActive(active);
}

void M3EffectView::SetSortOrder(int order) {
    for (stage::SpriteView* sprite : RenderersToOrder) sprite->SetOrder(order++);
}

// What is half seen stays half seen.
void M3EffectView::SetTintColor(engine::M3Color, stage::Color tint) {
    for (stage::SpriteView* sprite : RenderersToOrder) {
        stage::Color color = tint;
        color.a *= sprite->GetColor().a;
        sprite->SetColor(color);
    }
}

void M3EffectView::ResetEffect() {
    M3Effect::ResetEffect();
    SetTintColor(engine::M3Color::None, {});
}

void M3EffectView::Show() {
    for (stage::SpriteView* sprite : RenderersToOrder) sprite->GetObject().SetActive(true);
    Start(Play());
}

platform::Routine M3EffectView::Play() {
    co_await platform::Seconds(StartDelay);
    if (animator) animator->Play(AnimationName);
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
