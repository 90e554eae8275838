/*
 * Draws ice as a back, a frozen piece and a front, with sort orders that keep them in this
 * sequence. M3NativeIce chooses its pictures by lives, while SheetIceView plays a clip on the
 * front for each stage, and M3IceView adds the frozen piece to it. Setting an element picks the
 * frozen picture, and updating the lives picks the ice around it.
 */
#include "board_view/pieces/ice_views.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_view/config/m3_elements_config.h"
#include "board_view/view_sounds.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/special_elements.h"
#include "platform/log.h"

namespace board_view {
namespace {

// A frozen spring keeps its direction. No other picture is turned.
bool IsLying(const engine::M3Element& element) {
    // The cast gives null for any other element, which then counts as lying and gets angle 0.
    const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&element);
    return !spring || spring->isHor;
}

}  // namespace

void M3NativeIce::SetElement(const engine::M3Element& element) {
    const std::string sprite = PresentLook().SpriteMap.GetSprite(element);
    if (sprite.empty()) platform::LogWarning("Iced element sprite is null!");
    back->SetSprite("");
    frozen->SetSprite(sprite);
    TurnTo(IsLying(element));
}

void M3NativeIce::TurnTo(bool isHorizontal) { frozen->GetObject().SetAngle(isHorizontal ? 0 : 90); }

void M3NativeIce::SetTintColor(M3Color, Color tint) { frozen->SetColor(tint); }

void M3NativeIce::PreshowConfig() {
    IcyView::PreshowConfig();
    frozen->SetSprite("");
}

void M3NativeIce::SetSortOrder(int order) {
    IcyView::SetSortOrder(order);
    back->SetOrder(order);
    frozen->SetOrder(order + 1);
    front->SetOrder(order + 2);
}

void M3NativeIce::UpdateLives(int lives) {
    front->SetSprite(PictureOf(lives, FrontSprites));
    // Only empty ice has a back. SetElement clears it as well, so the element and the lives may be
    // set in either order.
    back->SetSprite(frozen->GetSprite() ? std::string() : PictureOf(lives, BackSprites));
}

void M3NativeIce::AnimateDamageTo(int) {
    // A hit during the shake is dropped together with its sound.
    if (damageSequence.IsPlaying()) return;
    Object& moved = ScaleContainer();
    // Starts from an empty sequence, as Append would otherwise add to the steps of the last shake.
    damageSequence = {};
    for (const auto& [height, duration] : {std::pair(0.16, 0.033), {0.0, 0.066}, {0.07, 0.033}, {0.0, 0.066}})
        damageSequence.Append(platform::MoveYTo(moved, height).Over(duration));
    damageSequence.Play();
    PlayViewSound("Blocker ice damaged"_sound);
}

void M3NativeIce::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*front, color).Over(duration));
}

void M3NativeIce::OnDespawned() {
    IcyView::OnDespawned();
    // The tint of the last frozen piece must not pass to the next one, and PreshowConfig doesn't
    // reset it.
    frozen->SetColor({});
}

template <typename Contract>
void SheetIceView<Contract>::SetSortOrder(int order) {
    IcyView<Contract>::SetSortOrder(order);
    back->SetOrder(order);
    front->SetOrder(order + 2);  // between them is room for what is frozen
}

template <typename Contract>
void SheetIceView<Contract>::UpdateLives(int lives) {
    IcyView<Contract>::UpdateLives(lives);
    this->ScaleContainer().SetActive(lives > 0);
    if (lives <= 0) return frontAnimator->Stop();
    constexpr int Strongest = 3;
    // More lives look like the strongest stage: 5 lives give stage 3 and the clip "ice_3_idle".
    const int stage = std::min(lives, Strongest);
    back->SetSprite(platform::Numbered("icecube_stage-0{1..3}_back_00"_picture, stage));
    frontAnimator->Play(fmt::format("ice_{}_idle", stage));
}

template <typename Contract>
void SheetIceView<Contract>::AnimateDamageTo(int) {
    if (!this->damageSequence.IsPlaying()) this->Play(this->damageSequence, Jolt);
}

template <typename Contract>
void SheetIceView<Contract>::OnSpawned() {
    IcyView<Contract>::OnSpawned();
    for (SpriteView* part : {&*back, &*front}) {
        // Tweens go first, or one still running would overwrite the scale set here.
        platform::KillTweensOf(part->GetObject());
        part->GetObject().SetScale(1);
    }
}

// The member templates are defined in this source, so each base in use needs its instantiation
// here.
template class SheetIceView<M3BaseView>;
template class SheetIceView<M3BaseIceView>;

// What was never drawn frozen is shown as it is.
void M3IceView::SetElement(const engine::M3Element& element) {
    const char* frozen = engine::M3DataHelper::FindIcedView(element);
    SetElemAnimName(frozen ? frozen : PresentLook().SpriteMap.GetSprite(element));
    constexpr double WithIceAround = 0.78;
    // Shrinks a plain picture to leave ice visible around it; PreshowConfig restores the full
    // size.
    if (!frozen) elem->GetObject().SetScale(WithIceAround);
}

// Changes the picture instead of turning it, and puts in a spring whatever was set before, so it
// suits springs alone.
void M3IceView::TurnTo(bool isHorizontal) {
    SetElemAnimName(isHorizontal ? "spring_iced_hor"_picture : "spring_iced_vert"_picture);
}

void M3IceView::PreshowConfig() {
    SheetIceView::PreshowConfig();
    platform::KillTweensOf(elem->GetObject());
    elem->SetColor({});
    elem->GetObject().SetScale(1);
}

void M3IceView::SetSortOrder(int order) {
    SheetIceView::SetSortOrder(order);
    // Takes the place that SheetIceView leaves free between order and order + 2.
    elem->SetOrder(order + 1);
}

void M3IceView::AnimateDarklight(Color color, double duration) { AddTintTween(*elem, duration, color); }

}  // namespace board_view
