/*
 * Picks the layer on which windows and popups are placed, and shows or hides the interface of the
 * room or the level. The room's layers go first for windows, the level's for popups. Where the
 * room has none, a canvas of its own is made on demand.
 */
#include "meta/windows/ui_layers.h"

#include "meta/ports/room_port.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"

namespace meta {

Object& UILayers::WindowsParent() {
    if (roomLayers.windowsParent) return *roomLayers.windowsParent;
    // The canvas may have been destroyed since the last call, and is then made anew.
    if (!ownLayer || ownLayer->IsDestroyed()) {
        ownLayer = Object::Make("Windows");
        ownLayer->Add<stage::Canvas>().SetOrder(AboveLoader);
    }
    return *ownLayer;
}

Object& UILayers::PopupContainer() {
    return levelLayers.popupContainer ? *levelLayers.popupContainer : WindowsParent();
}

void UILayers::SetUIVisibility(bool state) {
    const RoomPort* port = RoomPort::Current();
    // An entered room takes precedence over a level; with neither, nothing happens.
    if (port && port->IsRoomEntered())
        SetUIState(state);
    else if (levelLayers.popupContainer)
        levelLayers.setUIVisibility(state);
}

void UILayers::SetUIState(bool state) {
    if (roomLayers.uiRoomParent) roomLayers.uiRoomParent->SetActive(state);
}

bool UILayers::IsRoomUIHidden() const {
    const RoomPort* port = RoomPort::Current();
    // Outside an entered room the answer is false, even if the room's interface is off.
    return port && port->IsRoomEntered() && roomLayers.uiRoomParent && !roomLayers.uiRoomParent->IsActiveSelf();
}

void UILayers::SetInteractionState(bool state) { stage::Pointer::SetTargetsOn(state); }

}  // namespace meta
