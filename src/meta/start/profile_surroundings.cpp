#include "meta/start/profile_surroundings.h"

#include "game/boot/analytics_calls.h"
#include "game/boot/deeplinks_handler.h"
#include "game/boot/web_controller.h"
#include "game/profile/win_streak.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/room_manager.h"
#include "platform/services/publisher.h"

namespace meta {

using services::Publisher;

void ProfileSurroundings::OnUserDataChanged() {
    if (game::WebController* cloud = game::WebController::Instance()) cloud->OnUserDataChanged();
}

void ProfileSurroundings::OnTimeTracked(std::string_view, int) {
    game::UserData::AnalyticsGained(game::AnalyticsCall::TrackTime);
}

void ProfileSurroundings::ResetWinStreak() { game::UserData::WinStreakLevel = 0; }

void ProfileSurroundings::UpdateRoomUI() {
    if (RoomPort::Current()) RoomManager::Instance().Parts().scene.hud.UpdateRoomUI();
}

std::string ProfileSurroundings::GetDeviceCountry() { return Publisher::Here().DeviceCountry(); }
std::string ProfileSurroundings::GetDeviceModel() { return Publisher::Here().DeviceModel(); }

const game::ConversionData* ProfileSurroundings::GetConversionData() {
    const game::DeeplinksHandler* install = game::DeeplinksHandler::Instance();
    return install ? install->Data() : nullptr;
}

}  // namespace meta
