#include "meta/economy/room_objects/room_objects.h"

#include "game/profile/room_progress.h"
#include "game/settings/game_settings.h"
#include "meta/ports/room_buttons.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

const game::RoomModel& Room() { return UserData::GetRoomByIndex(UserData::CurrentRoomIndex()); }

bool IsOn() {
    return game::GameSettings::Timestamp() < Room().roomObjectsEventTime &&
           !UserData::IsHaveRoomCompleteDoubleRewards() && !Room().isFinished;
}

// Each object can count twice, for who has lost.
bool IsDoubleOffered() { return IsOn() && Room().isCanShowClever && Room().doubleObjectsEndTimestamp <= 0; }

}  // namespace

void AddRoomObjects() {
    const std::vector<RoomMoment> looked{RoomMoment::Refresh, RoomMoment::ChoiceMade};
    RoomButtons::Add({.view = "Room Objects Button",
                      .operation = "OnM3RoomObjectsEventClicked",
                      .isOn = IsOn,
                      .open = [] { UIManager::CreateM3RoomObjectEventPopup(); },
                      .side = RoomButton::Side::Left,
                      .looked = looked});
    RoomButtons::Add({.view = "Double Objects",
                      .operation = "OnM3CleverClicked",
                      .isOn = IsDoubleOffered,
                      .open = [] { WindowQueueManager::Open(OfferPopupModel(game::OfferType::Clever)); },
                      .side = RoomButton::Side::Left,
                      .looked = looked});
}

}  // namespace meta
