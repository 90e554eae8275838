/*
 * Keeps the objects of the shown room: takes one view from the pool for each slot, layers it, and
 * listens to its touches. RoomItemsFromPool has to run after the model is set; pictures are put on
 * the views later. A press makes an object hop, a hold opens the choice of looks, and the tint
 * methods darken or brighten walls and objects together.
 */
#include "meta/room/room_items.h"

#include <algorithm>

#include "meta/room/items/room_item_animations.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

using game::RoomObjectSO;
using Slot = game::RoomObjectType;

struct Layer {
    int order;
    double depth;
};

// Slots below DefaultRoom rank by their own number, while those from it on count down: DefaultRoom
// gets 24, the next 23. Rank 3 gives order 3 and depth -4. An override above 0 replaces the order
// but leaves the depth alone.
Layer LayerOf(const RoomObjectSO& slot) {
    const int rank = slot.type < Slot::DefaultRoom
                         ? static_cast<int>(slot.type)
                         : 24 - (static_cast<int>(slot.type) - static_cast<int>(Slot::DefaultRoom));
    return {slot.overrideSortingOrder > 0 ? slot.overrideSortingOrder : rank, -(rank + 1.0)};
}

}  // namespace

void RoomItems::Clear() {
    // The views go back to the pool before the list is emptied. Dropping the items also drops
    // their subscriptions, so a view that is reused doesn't answer for its former slot.
    for (const Item& item : items)
        if (item.view) UIManager::UIPool().Despawn(item.view->GetObject());
    items.clear();
}

void RoomItems::RoomItemsFromPool() {
    Clear();
    for (const RoomObjectSO& slot : parts.shown.model->roomObjects) {
        const auto view = UIManager::UIPool().Spawn<RoomItemParams>("Room Item"_template, &parts.scene.itemsParent);
        const Layer layer = LayerOf(slot);
        view->type = slot.type;
        // A view from the pool may still have the outline of the object it showed before.
        view->spriteDetector->UpdatePolygonCollider2D(nullptr);
        view->itemSpriteRenderer->SetOrder(layer.order);
        view->GetObject().SetDepth(layer.depth);
        SpriteDetector& finger = *view->spriteDetector;
        // The handlers point to the view and not to the list entry, which may move in memory as
        // the vector grows.
        items.push_back({view,
                         finger.Happened.Subscribe([this, item = &*view](const stage::PointerEvent& event) {
                             if (event.phase == stage::PointerPhase::Down) OnItemPressed(*item);
                         }),
                         finger.onHold.Subscribe([this, item = &*view] { OnItemHold(*item); }),
                         {}});
    }
}

RoomItemParams* RoomItems::GetItemParamsByType(Slot type) const {
    const auto found = std::ranges::find_if(items, [type](const Item& item) { return item.view->type == type; });
    return found == items.end() ? nullptr : &*found->view;
}

std::vector<RoomItemParams*> RoomItems::All() const {
    std::vector<RoomItemParams*> all;
    for (const Item& item : items) all.push_back(&*item.view);
    return all;
}

// Walls darken with the things before them: the darkened light of a lamp would look like soot on a bright wall.
void RoomItems::TintWalls(platform::Color to, double time) const {
    for (stage::SpriteView* wall : parts.scene.bgItems) {
        // An earlier tint that is still running would pull the wall towards its own colour.
        platform::KillTweensOf(*wall);
        platform::ColorTo(*wall, to).Over(time).SetTarget(*wall).Play();
    }
}

void RoomItems::SetMetaBlurState(bool state) {
    TintWalls(state ? FadeInColor : FadeOutColor, 0.5);
    // Objects without a picture are passed over, as there is nothing to tint.
    for (Item& item : items)
        if (item.view->itemSpriteRenderer->GetSprite()) item.Tint(state ? FadeInColor : FadeOutColor, 0.5);
}

void RoomItems::FadeObjectsExcept(platform::Color to, Slot type, double time) {
    TintWalls(to, time);
    for (Item& item : items)
        if (item.view->type != type && item.view->type < Slot::DefaultRoom) item.Tint(to, time);
}

void RoomItems::Item::Tint(platform::Color to, double time) {
    // The handle is kept so that the next tint can stop this one; two at once would fight over the
    // colour.
    tinting.Kill();
    tinting = platform::ColorTo(*view->itemSpriteRenderer, to).Over(time).Play();
}

RoomChangeItem& RoomItems::CreateMetaChangeItem(bool checkLastSpawnedItem, bool ignoreCache) {
    if (checkLastSpawnedItem && lastChange) UIManager::UIPool().Despawn(lastChange->GetObject());
    const auto change =
        UIManager::UIPool().Spawn<RoomChangeItem>("Room Change Item"_template, &parts.scene.itemsParent);
    // One made with ignoreCache isn't remembered, so a later call with checkLastSpawnedItem
    // doesn't take it away.
    if (!ignoreCache) lastChange = change;
    return *change;
}

// Furniture hops under the finger; walls and floors would show what is behind them.
void RoomItems::OnItemPressed(const RoomItemParams& item) const {
    const RoomObjectSO* slot = parts.shown.model->Find(item.type);
    if (!slot || slot->animationType != game::RoomItemAnimationType::Bounce) return;
    RoomItemAnimations::AnimateShake(*item.itemSpriteRenderer);
    ui::SoundManager::Instance().PlaySound("button-press"_sound);
}

// An object that belongs to another one opens the choice of that one. What was never chosen can't be changed.
void RoomItems::OnItemHold(const RoomItemParams& item) {
    if (UIManager::CreateRoomItemVariantsPanel.Current()) return;
    const RoomObjectSO* slot = parts.shown.model->FindParent(item.type);
    // When the parent has no choice yet, the object's own slot is tried. Index 0 is a choice too,
    // and what is below 0 is none.
    if (!slot || parts.shown.ChoiceFor(slot->type) < 0) slot = parts.shown.model->Find(item.type);
    if (slot && parts.shown.ChoiceFor(slot->type) >= 0)
        UIManager::CreateRoomItemVariantsPanel(*slot, GetItemParamsByType(slot->type)->GetObject(), nullptr, {}, true);
}

}  // namespace meta
