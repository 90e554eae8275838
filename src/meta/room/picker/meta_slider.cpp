/*
 * Shows how far the room is decorated, as a bar with a second fill for the coming choice. Show
 * sets the starting state and slides the body in; OnAcceptHide then grows the solid fill to the
 * share kept in next, flashes the glow and goes on to Hide, which gives the object back to the
 * pool. All three use the one sequence called moving, and each kills what still plays before
 * filling it anew.
 */
#include "meta/room/picker/meta_slider.h"

#include "game/profile/room_progress.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "platform/clock.h"

namespace meta {
namespace {

constexpr double Hidden = -80;  // below its place

}  // namespace

void MetaSlider::FillTo(stage::SpriteView& fill, double part, double seconds) {
    platform::ChangeTo([&fill] { return fill.GetFill(); }, part, [&fill](double now) { fill.SetFill(now); })
        .Over(seconds)
        .SetTarget(fill)
        .Play();
}

void MetaSlider::Show(Progress progress, bool isEditMode, bool hasDoubleReward) {
    // With 3 chosen, 1 added and 12 slots, the solid fill stands at 0.25 and the other grows from
    // there to about 0.33.
    const double done = static_cast<double>(progress.chosen) / progress.slots;
    next = static_cast<double>(progress.chosen + progress.added) / progress.slots;
    moving.Kill();
    bodyRect->SetPosition({0, Hidden});
    giftRect->SetScale(0);
    giftBlinkImage->GetObject().SetScale(0);
    giftBlinkImage->SetColor({1, 1, 1, 0});
    fillRect->GetObject().SetActive(progress.chosen > 0);
    fillRect->SetFill(done);
    fillNextRect->GetObject().SetActive(!isEditMode);
    fillNextRect->SetFill(done);
    x2Holder->SetActive(hasDoubleReward);
    moving = {};
    moving.Insert(0, platform::MoveYTo(*bodyRect, 0).Over(0.5));
    moving.Insert(0.25, platform::ScaleTo(*giftRect, 1).Over(0.5));
    moving.Play();
    FillTo(*fillNextRect, next, 1);
}

// The player's room as it stands, without a next choice.
void MetaSlider::ShowRoom() {
    const game::RoomSO* room = PlayersRoom();
    if (!room) return;
    const int chosen = game::UserData::GetIterationCountForRoom(room->roomIndex, *room);
    Show({chosen, 0, static_cast<int>(room->GetAllInteractions().size())}, true, false);
}

void MetaSlider::OnAcceptHide(bool isEditMode) {
    if (isEditMode) return Hide();
    GetObject().SetPlaceAmongSiblings(Object::Last);
    fillRect->GetObject().SetActive(true);
    FillTo(*fillRect, next, 0.5);
    moving.Kill();
    moving = {};
    moving.Insert(0, platform::Fade(*giftBlinkImage, 1).Over(0.3));
    moving.Insert(0, platform::ScaleTo(giftBlinkImage->GetObject(), 1.3).Over(0.3));
    moving.Insert(0.3, platform::ScaleTo(giftBlinkImage->GetObject(), 0.5).Over(0.3));
    // The last tween ends at 0.3 + 0.3 = 0.6 seconds, and only then does the bar start to leave.
    moving.OnComplete([this] { Hide(); });
    moving.Play();
}

void MetaSlider::Hide() {
    moving.Kill();
    moving = {};
    moving.Insert(0.25, platform::MoveYTo(*bodyRect, Hidden).Over(0.5));
    moving.Insert(0, platform::ScaleTo(*giftRect, 0).Over(0.5));
    moving.OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); });
    moving.Play();
}

void MetaSlider::ShowX2Animation() {
    // Read before it is set to 0, as this is the size to grow back to.
    const platform::Vector2 scale = x2Holder->Scale();
    x2Holder->SetActive(true);
    x2Holder->SetScale(0);
    platform::ScaleTo(*x2Holder, scale).Over(0.3).Play();
}

void MetaSlider::Update() {
    Object& glow = giftBlinkImage->GetObject();
    // Multiplied by the frame's time, the turn keeps its speed at any frame rate.
    glow.SetAngle(glow.Angle() + rotationSpeed * platform::Clock::Delta());
}

}  // namespace meta
