/*
 * Keeps track of which dialog has which pooled bubble, and which bubble is selected. A bubble may
 * vanish while its entry stays, so every lookup also checks that the bubble still exists. Entries
 * are only dropped by DespanwRoomMessages, all at once.
 */
#include "meta/windows/room_messages.h"

#include <algorithm>

#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"

namespace meta {

Spawned<> RoomMessages::CreateUIRoomMessage(int dialog, bool setFirst) {
    // A dialog whose bubble is gone counts as not found and gets a new entry behind the old one.
    auto shown =
        std::ranges::find_if(spawnedDialogs, [&](const auto& one) { return one.dialog == dialog && one.bubble; });
    if (shown == spawnedDialogs.end()) {
        UIManager& ui = UIManager::Instance();
        const Spawned<> bubble = UIManager::UIPool().Spawn("Room Message"_template, ui.UIRoomMessagesParent());
        // Nothing is recorded when the pool gives no bubble.
        if (!bubble) return {};
        shown = spawnedDialogs.insert(spawnedDialogs.end(), {dialog, bubble});
    }
    // Also moves a bubble that was there before.
    if (setFirst) shown->bubble->SetPlaceAmongSiblings(0);
    return shown->bubble;
}

void RoomMessages::DespanwRoomMessages() {
    for (const SpawnedDialog& one : spawnedDialogs)
        if (one.bubble) UIManager::UIPool().Despawn(*one.bubble);
    spawnedDialogs.clear();
}

Object* RoomMessages::GetRoomMessageByDialog(int dialog) const {
    for (const SpawnedDialog& one : spawnedDialogs)
        if (one.dialog == dialog && one.bubble) return &*one.bubble;
    return nullptr;
}

Object* RoomMessages::GetRoomMessageByDialogNotNull(int dialog) const {
    if (Object* bubble = GetRoomMessageByDialog(dialog)) return bubble;
    const auto any = std::ranges::find_if(spawnedDialogs, [](const auto& one) { return bool(one.bubble); });
    return any == spawnedDialogs.end() ? nullptr : &*any->bubble;
}

void RoomMessages::SelectDialog(Bubble& msg) {
    // Deselecting comes first, so that choosing the same bubble again leaves it selected.
    if (selected && selected->IsActive()) selected->SetSelectedState(false);
    selected = msg;
    msg.SetSelectedState(true);
}

}  // namespace meta
