/*
 * Runs the button of one slot, from its entrance to the moment the slot is decorated. SetUp ties
 * it to a slot, SetState then shows or hides it, and CheckAvailable picks its background by price.
 * Both kinds of click go through OpenPicker and differ in the callback they leave with the panel:
 * one checks whether the room is complete, the other pays and fades the object away. The
 * animations share one sequence, so a new one has to end the one before it.
 */
#include "meta/room/picker/ui_iteration_button.h"

#include "game/profile/cached_rewards.h"
#include "game/profile/room_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/room/decorating.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/items/finish_room_particles.h"
#include "meta/room/items/room_item_animations.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_prices.h"
#include "meta/room/room_story.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::RoomObjectSO;
using platform::Ease;
namespace UserData = game::UserData;

void UIIterationButton::SetUp(RoomParts& allParts, game::RoomObjectType slot) {
    parts = &allParts;
    type = slot;
    CheckAvailable();
}

// Puts back what the animations change, so that a button from the pool doesn't appear in the
// middle of a movement. PlayBounceAnim relies on it too.
void UIIterationButton::OnDespawned() {
    moving.Kill();
    bodyRect->SetScale(1);
    bodyRect->SetPosition({});
    scaleTransRect->SetScale(1);
}

void UIIterationButton::SetState(bool state) {
    // Has to be read before SetActive, or a hidden button would seem to be on already and bounce
    // instead of making its entrance.
    const bool wasOn = GetObject().IsActiveSelf();
    GetObject().SetActive(state);
    if (!state) return;
    wasOn ? PlayBounceAnim() : Show();
    CheckAvailable();
}

void UIIterationButton::Show() {
    struct Pose {
        double at;
        platform::Vector2 scale;
        double y;
        double seconds;
    };
    // Every pose starts when the one before it ends: 0 + 0.06 = 0.06, then 0.19, then 0.29. The
    // last ends at 0.32, which takes 0.64 seconds at the time scale of 0.5.
    constexpr Pose Poses[]{{0, {0.7, 0.92}, -6, 0.06},
                           {0.06, {1.05, 1.07}, 7, 0.13},
                           {0.19, {1.02, 0.98}, 2, 0.1},
                           {0.29, {1, 1}, 0, 0.03}};
    moving.Kill();
    bodyRect->SetScale({0.13, 0.11});
    bodyRect->SetPosition({0, -75});
    moving = {};
    for (const Pose& pose : Poses) {
        moving.Insert(pose.at, platform::ScaleTo(*bodyRect, pose.scale).Over(pose.seconds));
        moving.Insert(pose.at, platform::MoveYTo(*bodyRect, pose.y).Over(pose.seconds));
    }
    moving.SetTimeScale(0.5).Play();
}

void UIIterationButton::PlayBounceAnim() {
    // A bounce may interrupt the entrance, and without this reset the body would stay as small and
    // as low as it was then.
    OnDespawned();
    moving = {};
    const auto scale = [this](double to, double seconds, Ease ease) {
        moving.Append(platform::ScaleTo(*scaleTransRect, to).Over(seconds).With(ease));
    };
    scale(0.96, 0.2, Ease::OutQuad);
    moving.AppendPause(0.06);
    scale(1.04, 0.16, Ease::OutCubic);
    scale(0.98, 0.16, Ease::InCubic);
    scale(1, 0.06, Ease::OutQuad);
    moving.Play();
}

void UIIterationButton::CheckAvailable() {
    const game::RoomSO* room = PlayersRoom();
    const RoomObjectSO* slot = room ? room->Find(type) : nullptr;
    // A price equal to the coins is still affordable. Without a room or a slot the button looks
    // available.
    const bool isDear = slot && FirstPriceOf(*slot) > UserData::CoinsWithFlying();
    bgImg->SetSprite(isDear ? "choice_blocked"_picture : "choice_available"_picture);
}

void UIIterationButton::OnClick() {
    OpenPicker([this] { parts->completion.CheckRoomIsCompleted(); });
}

void UIIterationButton::OpenPicker(const std::function<void()>& onComplete) {
    if (parts->story.HasNextWord()) return;
    const game::RoomSO* room = PlayersRoom();
    const RoomObjectSO* slot = room ? room->Find(type) : nullptr;
    RoomItemParams* item = parts->items.GetItemParamsByType(type);
    if (slot && item)
        UIManager::CreateRoomItemVariantsPanel(*slot, item->GetObject(), &*scaleTransRect, onComplete, false);
}

// What stands in the way goes for good, and its slot counts as decorated.
void UIIterationButton::BuyRemoval() {
    const int price = parts->shown.model->Find(type)->defaultParams.price;
    // When the choice is refused, nothing of the object has changed yet, so it's enough to bring
    // the play button back and tell the player.
    if (!Choose(*parts, {.slot = type, .price = price, .isToldAtOnce = false})) {
        parts->iterations.HardShowPlayBtn();
        parts->scene.hud.playBtn->SetActive(true);
        UIManager::CreateNotEnoughtMoneyPopup(GetObject().WorldPosition());
        return;
    }
    RoomItemParams& item = *parts->items.GetItemParamsByType(type);
    platform::Fade(*item.itemSpriteRenderer, 0).Over(0.5).OnComplete([this, &item] { FinishRemoval(item); }).Play();
    // The particles are given the object's renderer while it still has its picture; FinishRemoval
    // takes that away half a second later.
    platform::Templates::Make<FinishRoomParticles>("Cleared Away"_template, &parts->scene.effectsParent)
        .Show(*item.itemSpriteRenderer);
    ui::SoundManager::Instance().PlaySound("meta_object_change"_sound);
    ui::SoundManager::Instance().PlaySound("alarm_clocks"_sound);
}

void UIIterationButton::FinishRemoval(RoomItemParams& item) {
    ActionBus::OnAction("onIterationMaked"_action, {UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex())});
    item.itemSpriteRenderer->SetSprite(nullptr);
    const RoomObjectSO* slot = PlayersRoom()->Find(type);
    if (slot && !slot->defaultParams.locKey.empty())
        UIManager::Instance().CreateTooltipDialog(slot->defaultParams.locKey, false, true, 0);
    SetState(false);
}

}  // namespace meta
