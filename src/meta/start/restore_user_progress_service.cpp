#include "meta/start/restore_user_progress_service.h"

#include "framework/web/api/data_records.h"
#include "game/boot/web_controller.h"
#include "game/databases/db_manager.h"
#include "game/databases/shipped_versions.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/records/profile_document.h"
#include "platform/log.h"

namespace meta {

using framework::api::AttributeReadResponse;
using game::RoomModel;
namespace UserData = game::UserData;

namespace {

// Each comparison counts as soon as it is made, whatever comes after it.
void Compare(const game::UserProgressModel& remote, bool& isAhead) {
    isAhead = remote.progress.levelIndex > UserData::GetLevelIndex();
    const int room = remote.rooms.currentRoomIndex, here = UserData::CurrentRoomIndex();
    if (room > here) isAhead = true;
    if (room != here || remote.rooms.roomItems.empty()) return;
    const RoomModel* there = game::FindRecord(remote.rooms.roomItems, &RoomModel::roomIndex, room);
    if (!there) throw std::runtime_error("it lacks its own room");
    isAhead |= static_cast<int>(there->selectedItems.size()) > UserData::GetIterationCountForRoom(here);
}

}  // namespace

services::Request<> RestoreUserProgressService::RestoreUserDataAsync() {
    return Get<AttributeReadResponse>("/v3/attribute", [this](const AttributeReadResponse* answer) {
        if (answer) Decide(answer->AttributeJson.value_or(""));
        return services::Done();
    });
}

void RestoreUserProgressService::Decide(const std::string& json) {
    game::UserProgressModel remote;
    bool isAhead = false;
    try {
        if (!json.empty()) {
            remote = game::ReadProfile(json);
            Compare(remote, isAhead);
        }
    } catch (const std::exception& error) {
        platform::LogWarning("Can't load old userdata: {}", error.what());
    }
    if (!isAhead || !gameSettings.UseRestoreProgress) {
        UserData::NeedToLoadOldUserData = false;
        return;
    }
    game::ForgetDialogsVersion();
    UserData::SetCustomUserData(std::move(remote));
    UserData::UserDataRestored = true;
    game::DBManager::Instance().userDataDB->DeleteAllAnalytic();
    game::WebController::Instance()->onRestored();
    signalBus.Fire<framework::UserProgressRestoredSignal>();
}

}  // namespace meta
