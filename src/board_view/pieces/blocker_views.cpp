#include "board_view/pieces/blocker_views.h"

#include "board_view/config/m3_elements_config.h"
#include "board_view/view_sounds.h"
#include "engine/model/special_elements.h"
#include "platform/log.h"
#include "platform/random.h"

namespace board_view {
namespace {

const std::string& Tagged(const platform::OrderedMap<int, std::string>& sprites, int lives) {
    static const std::string none;
    if (const std::string* own = sprites.Find(lives)) return *own;
    return sprites.empty() ? none : sprites.begin()->second;
}

}  // namespace

const std::string& M3BlockerPieceView::SpriteFor(int lives) const { return Tagged(Sprites, lives); }

void M3BlockerPieceView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3BlockerPieceView::ChangeSortLayerToBoosterDamaged() {
    ChangeSpriteLayerTo(*body, BoosterDamagedSortingLayerName);
}

void M3BlockerPieceView::UpdateLives(int lives) {
    body->GetObject().SetActive(lives > 0);
    body->SetSprite(SpriteFor(lives));
}

// Up, down and once more, lower, with a tilt to a side by chance.
void M3BlockerPieceView::PlayHop(const Hop& hop, platform::Sequence& slot, double pulse) {
    platform::Random& random = platform::Random::ForLooks();
    Object& moved = ScaleContainer();
    const double height = random.Real(hop.least, hop.most);
    const double side = random.Coin() ? 1 : -1;
    moved.SetPosition({});
    platform::Sequence motion;
    double at = 0;
    const auto step = [&](double up, double tilt, double duration) {
        motion.Insert(at, platform::MoveYTo(moved, up).Over(duration));
        if (hop.tilt != 0) motion.Insert(at, platform::TurnTo(moved, tilt * side).Over(duration));
        at += duration;
    };
    step(height, hop.tilt, 0.06);
    step(0, hop.tilt * 0.4, 0.1);
    if (hop.isDouble) {
        step(0.375 * height, hop.tilt * -0.6, 0.03);
        step(0, 0, 0.1);
    }
    if (pulse > 0) {
        moved.SetScale(1);
        motion.Insert(0, platform::ScaleTo(moved, 1 + pulse).Over(0.06));
        motion.Insert(0.06, platform::ScaleTo(moved, 1).Over(0.1));
    }
    slot.Kill();
    slot = motion;
    slot.Play();
}

void M3BlockerPieceView::AnimateDamageTo(int lives) {
    M3BaseView::AnimateDamageTo(lives);
    if (!damageSequence.IsPlaying())
        PlayHop({.least = 0.35, .most = 0.45, .tilt = 3.5}, damageSequence, PulsesWhenHurt() ? 0.1 : 0);
}

void M3BlockerPieceView::AnimateInteractiveAction() {
    if (!bounceSequence.IsPlaying()) PlayHop(FallHop(), bounceSequence);
}

void M3BlockerPieceView::AnimateFallBounce(Vector2, double) { PlayHop(FallHop(), bounceSequence); }

void M3BlockerPieceView::AnimateFall() {
    M3BaseView::AnimateFall();
    ScaleContainer().SetPosition({});
    ScaleContainer().SetScale(1);
}

void M3BlockerPieceView::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*body, color).Over(duration));
}

void M3BlockerPieceView::OnDespawned() {
    M3BaseView::OnDespawned();
    damageSequence.Kill();
    bounceSequence.Kill();
}

void M3BlockerPieceView::Destroyed() {
    M3BaseView::Destroyed();
    damageSequence.Kill();
    bounceSequence.Kill();
}

void M3NativeBoxWithBolts::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    boxRenderer->SetOrder(order);
}

void M3NativeBoxWithBolts::AnimatePseudoDamage() {
    shake.Complete();
    shake = platform::PunchAngle(ScaleContainer(), 6).Over(0.3).Play();
}

void M3NativeIce::SetElement(const engine::M3Element& element) {
    const std::string sprite = PresentLook().SpriteMap.GetSprite(element);
    if (sprite.empty()) platform::LogWarning("Iced element sprite is null!");
    back->SetSprite("");
    frozen->SetSprite(sprite);
    const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&element);
    TurnTo(!spring || spring->isHor);
}

void M3NativeIce::TurnTo(bool isHorizontal) { frozen->GetObject().SetAngle(isHorizontal ? 0 : 90); }

void M3NativeIce::SetTintColor(M3Color, Color tint) { frozen->SetColor(tint); }

void M3NativeIce::PreshowConfig() {
    M3BaseView::PreshowConfig();
    frozen->SetSprite("");
}

void M3NativeIce::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    back->SetOrder(order);
    frozen->SetOrder(order + 1);
    front->SetOrder(order + 2);
}

void M3NativeIce::UpdateLives(int lives) {
    front->SetSprite(lives == 0 ? std::string() : Tagged(FrontSprites, lives));
    back->SetSprite(lives == 0 || frozen->GetSprite() ? std::string() : Tagged(BackSprites, lives));
}

void M3NativeIce::AnimateDamageTo(int) {
    if (damageSequence.IsPlaying()) return;
    Object& moved = ScaleContainer();
    damageSequence = {};
    for (const auto& [height, duration] : {std::pair(0.16, 0.033), {0.0, 0.066}, {0.07, 0.033}, {0.0, 0.066}})
        damageSequence.Append(platform::MoveYTo(moved, height).Over(duration));
    damageSequence.Play();
    PlayViewSound("Blocker ice damaged");
}

void M3NativeIce::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*front, color).Over(duration));
}

void M3NativeIce::OnDespawned() {
    M3BaseView::OnDespawned();
    frozen->SetColor({});
    PlayViewSound("Blocker ice broken");
}

}  // namespace board_view
