/*
 * Decides by chance which marbles carry a room object and counts those collected. GiveToMarble
 * asks GenerateRoomObject, which keeps one limit for the board and a tighter one for its start.
 */
#include "engine/rules/pieces/room_objects.h"

#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

constexpr int MostPerTier = 10;
constexpr int MostAtTierStart = 5;
constexpr int OneIn = 3;

}  // namespace

bool RoomObjects::NeedToGenerateRoomObjects() const {
    return roomObjectsGenerated < MostPerTier && rooms.progress.NeedsRoomObjects();
}

bool RoomObjects::GenerateRoomObject(bool atTierStart) {
    if (atTierStart && roomObjectsOnParseTier >= MostAtTierStart) return false;
    // The random number is drawn only when an object is still needed, so refused requests don't
    // advance the random sequence.
    if (!NeedToGenerateRoomObjects() || rooms.random.Below(OneIn) != 0) return false;
    ++roomObjectsGenerated;
    // Objects from the start count towards both limits: after 5 there, at most 5 more can follow.
    if (atTierStart) ++roomObjectsOnParseTier;
    return true;
}

void RoomObjects::GiveToMarble(M3Element& marble) {
    if (marble.kind != M3ElementKind::Marble || marble.isHaveRoomObject) return;
    marble.isHaveRoomObject = GenerateRoomObject(rooms.turn.turnsMaked == 0);
    if (marble.isHaveRoomObject) rooms.visualizer.ShowRoomObjectIcon(marble);
}

void RoomObjects::Collect() {
    ++_roomObjectsCollected;
    rooms.soundManager.PlaySound("sfx_mini_element"_sound);
}

void RoomObjects::Reset(bool fullReset) {
    // The collected total survives a partial reset, while the limits start afresh each time.
    if (fullReset) ForgetCollected();
    roomObjectsGenerated = 0;
    roomObjectsOnParseTier = 0;
}

}  // namespace engine
