/*
 * Creates the room's parts one after another and takes them down again. The references in
 * RoomParts point at objects that `owned` keeps alive.
 */
#include "meta/room/room_parts.h"

#include "meta/room/event_stage.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/finish/room_screenshots.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_rewards.h"
#include "meta/room/room_story.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"

namespace meta {

template <typename Made>
Made& RoomParts::Make() {
    // The new part gets a RoomParts whose later references are not bound yet, so its constructor
    // may keep it but must not use parts declared after its own.
    auto made = std::make_shared<Made>(*this);
    owned.push_back(made);
    return *made;
}

RoomParts::RoomParts(const RoomScene& itsScene) : scene(itsScene) {}

// Taken from the back, so the part made last goes first; the vector's own destructor promises no
// such order.
RoomParts::~RoomParts() {
    while (!owned.empty()) owned.pop_back();
}

}  // namespace meta
