/*
 * Brings the season's pictures into the shown room: each is loaded in a routine and put on its
 * slot's item only if the room and the wish are still those it was asked for.
 */
#include "meta/room/event_stage.h"

#include <utility>

#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/room_picture.h"

namespace meta {

// The script of the room before must not hear what happens in this one, and its zoom must not stay.
void EventStage::ShowPlayersRoom(std::function<void()> onShown) {
    parts.scene.hud.SetScreenshotButtonState(false);
    parts.tutorials.Config();
    parts.scene.cam.UnZoom();
    parts.building.SetupRoom(std::move(onShown), true);
}

void EventStage::ShowInSlot(game::RoomObjectType slot, const std::string& picture) {
    parts.scene.manager.Start(Show(slot, picture, {}));
}
void EventStage::ShowInTheMiddle(game::RoomObjectType slot, const std::string& picture) {
    parts.scene.manager.Start(Show(slot, picture, Vector2()));
}

platform::Routine EventStage::Show(game::RoomObjectType slot, std::string picture, std::optional<Vector2> place) {
    // Two calls for one slot get the numbers 1 and 2. If the first picture loads after the second
    // call, its 1 no longer equals 2 and it is dropped.
    const int wish = ++wishes[slot];
    const game::RoomSO* room = parts.shown.model;
    const RoomPicture loaded(picture);
    co_await loaded;
    // Looked up after the wait, since an item found before it could belong to a room that has
    // gone.
    RoomItemParams* item = parts.items.GetItemParamsByType(slot);
    if (!item || room != parts.shown.model || wish != wishes[slot]) co_return;
    item->Show(loaded.Sprite(), place.value_or(item->GetObject().Position()));
}

void EventStage::FollowIterationButtons() { parts.iterations.ShowInEventRoom(); }
bool EventStage::CanOpenDialog() const { return parts.tutorials.CanOpenDialog(); }

}  // namespace meta
