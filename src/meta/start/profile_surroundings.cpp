/*
 * Forwards the profile's notices to the cloud, the events and the analytics, and looks up what the
 * profile asks about the device, the install and the videos. It keeps nothing itself: the parts it
 * needs are found at the moment of the call. The profile outlives the scene, so a call may come
 * while some of those parts do not exist.
 */
#include "meta/start/profile_surroundings.h"

#include "game/boot/analytics_calls.h"
#include "game/boot/deeplinks_handler.h"
#include "game/boot/game_events.h"
#include "game/boot/web_controller.h"
#include "game/profile/win_streak.h"
#include "meta/ports/ad_video_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/room_manager.h"
#include "platform/services/publisher.h"

namespace meta {

using game::AnalyticsCall;
using services::Publisher;
namespace UserData = game::UserData;

void ProfileSurroundings::OnUserDataChanged() {
    // Without a WebController, as before the startup scene is made, the change is not passed on
    // from here.
    if (game::WebController* cloud = game::WebController::Instance()) cloud->OnUserDataChanged();
}

void ProfileSurroundings::OnSessionStarted() {
    UserData::SendEventSessionStarted();
    UserData::AnalyticsGained(AnalyticsCall::SessionStarted);
}

void ProfileSurroundings::OnLevelStarted(game::M3LevelKind kind, int levelIndex, int realAttempt) {
    UserData::SendEventLevelStart({kind, levelIndex, realAttempt});
}

void ProfileSurroundings::OnResourceGained(const game::ResourceGain& gain) {
    // A gain is reported twice, as a game event and as an analytics call with its own section;
    // OnResourceSpent does the same for spending.
    UserData::SendEventResourceGet(gain);
    UserData::AnalyticsGained(AnalyticsCall::ResourcesGet, {game::sections::ResourcesGet(gain)});
}

void ProfileSurroundings::OnResourceSpent(const game::ResourceSpending& spending) {
    UserData::SendEventResourceSpend(spending);
    UserData::AnalyticsGained(AnalyticsCall::ResourcesSpend, {game::sections::ResourcesSpend(spending)});
}

void ProfileSurroundings::OnTimeTracked(std::string_view screen, int seconds) {
    UserData::AnalyticsGained(AnalyticsCall::TrackTime, {game::sections::TimeTrack(screen, seconds)});
}

void ProfileSurroundings::ResetWinStreak() { UserData::WinStreakLevel = 0; }

void ProfileSurroundings::UpdateRoomUI() {
    // The port is asked first, because RoomManager::Instance gives a reference and so has no way
    // to say that there is no room.
    if (RoomPort::Current()) RoomManager::Instance().Parts().scene.hud.UpdateRoomUI();
}

std::string ProfileSurroundings::GetDeviceCountry() { return Publisher::Here().DeviceCountry(); }
std::string ProfileSurroundings::GetDeviceModel() { return Publisher::Here().DeviceModel(); }

const game::ConversionData* ProfileSurroundings::GetConversionData() {
    const game::DeeplinksHandler* install = game::DeeplinksHandler::Instance();
    // Callers have to expect null: there may be no DeeplinksHandler yet.
    return install ? install->Data() : nullptr;
}

bool ProfileSurroundings::CanShowVideo() { return AdVideoPort::Current().CanShowVideo(); }

}  // namespace meta
