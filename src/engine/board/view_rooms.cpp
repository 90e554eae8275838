/*
 * Gives the views a narrow way into the engine's rooms. Animations, callbacks and separate
 * sequences go to the main flow, while sounds, vibration, the room object and the step counter go
 * to their own services. Nothing is kept here but references, so the rooms must outlive this
 * object.
 */
#include "engine/board/view_rooms.h"

#include <utility>

#include "engine/board/board_rooms.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/player_progress.h"

namespace engine {

// Members are bound in the order of their declaration, which puts rooms last; the others therefore
// read from allRooms and not from rooms.
ViewRooms::ViewRooms(BoardRooms& allRooms)
    : board(allRooms.board),
      tiles(allRooms.tiles),
      camera(allRooms.camera),
      container(allRooms.match3ContainerOffset),
      reports(allRooms.viewReports),
      rooms(allRooms) {}

double ViewRooms::Insert(double at, platform::Tween tween) const { return rooms.mainFlow.Insert(at, std::move(tween)); }

void ViewRooms::InsertCallback(double at, std::function<void()> callback) const {
    rooms.mainFlow.InsertCallback(at, std::move(callback));
}

platform::Sequence ViewRooms::NewSequenceBeside() const { return rooms.mainFlow.NewSequenceBeside(); }

void ViewRooms::PlaySound(std::string_view clip, const BoardSound& how) const {
    rooms.soundManager.PlaySound(clip, how);
}

void ViewRooms::Vibrate() const { rooms.manager.Vibrate(); }

std::string ViewRooms::RoomObject() const { return rooms.progress.GetM3RoomObject(); }

bool ViewRooms::CheckCoroutineCounter() const { return rooms.CheckCoroutineCounter(); }

}  // namespace engine
