#include "game/profile/profile_store.h"

#include <fmt/chrono.h>

#include <stdexcept>

#include "game/databases/db_manager.h"
#include "game/profile/attribution.h"
#include "game/profile/identity.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/profile_document.h"
#include "game/profile/test_groups.h"
#include "game/settings/game_settings.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/json_error.h"
#include "platform/log.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

using platform::LogError;

ProfileStore* current = nullptr;

UserDataService& UserFile() { return *DBManager::Instance().userDataDB; }

std::string OrElse(std::string text, const char* otherwise) { return text.empty() ? otherwise : text; }

void PutAside(const std::string& document) {
    const auto now = std::chrono::floor<std::chrono::seconds>(platform::WallClock::Now());
    const auto file = platform::Files::DataFolder() / fmt::format("UserData.damaged-{:%Y%m%dT%H%M%S}.json", now);
    platform::Files::Write(file, document, platform::Files::Readers::OwnerOnly);
    platform::LogWarning("The old profile is kept in {}", file.string());
}

}  // namespace

ProfileStore::ProfileStore(ProfileHost& surroundings)
    : host(surroundings), beforeDraw(platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] {
          if (isAsked) Write();
      })) {
    current = this;
    Connect();
}

ProfileStore::~ProfileStore() {
    Write();
    if (current == this) current = nullptr;
}

ProfileStore* ProfileStore::Current() { return current; }

void ProfileStore::Load() {
    Write();
    canSave = true;  // an error may have left it paused
    Read();
    UserData::DataMigration();
    if (UserData::Country().empty()) UserData::Country = OrElse(host.GetDeviceCountry(), UserData::DefaultCountry);
    if (UserData::Device().empty()) UserData::Device = OrElse(host.GetDeviceModel(), UserData::DefaultDevice);
    if (UserData::PolicyAcceptDate() == -1)
        UserData::ConfigABTests();
    else
        UserData::CloseABTests();
    UserData::TakeConversionData();
}

void ProfileStore::Read() {
    try {
        if (!isBehind || !row) {  // what the disk did not take is ahead of what lies there
            isBehind = false;
            row = UserFile().GetUserData();
        }
        if (!row) row.emplace();
        if (ReadRow()) return;
        Hold({});
        isBehind = !Store();
    } catch (const std::exception& error) {
        LogError("The profile can't be read, so nothing that happens now will be kept: {}", error.what());
        row.reset();
        Hold({});
    }
}

// False when a new profile has to begin in this row.
bool ProfileStore::ReadRow() {
    if (row->userdata.empty()) return false;
    try {
        Hold(ReadProfile(row->userdata));
        return true;
    } catch (const platform::JsonError& error) {
        platform::LogWarning("The profile is damaged and a new one begins: {}", error.what());
        PutAside(row->userdata);
        return false;
    }
}

void ProfileStore::Hold(UserProgressModel model) {
    if (tree) replaced.push_back(std::move(tree));
    tree = std::make_unique<UserProgressModel>(std::move(model));
}

void ProfileStore::Save() {
    if (!canSave || !tree) return;
    tree->general.lastChangeDate = GameSettings::Timestamp();
    isBehind = isAsked = true;
}

void ProfileStore::SetCanSave(bool isSaving) {
    Write();
    canSave = isSaving;
    Save();
}

void ProfileStore::Replace(UserProgressModel model) {
    Hold(std::move(model));
    isBehind = !Store();
}

void ProfileStore::BeginAnew() {
    Hold({});
    Save();
}

void ProfileStore::Write() {
    if (!isBehind || !canSave) return;
    isAsked = false;
    isBehind = !Store();
    host.OnUserDataChanged();  // also when the disk is full: then the cloud has the only copy
}

bool ProfileStore::Store() {
    if (!row) return false;
    row->userdata = WriteProfile(*tree);
    try {
        if (!UserFile().UpdateUserData(*row)) {
            UserFile().InsertUserData(row->userdata);
            row->id = UserFile().GetUserData()->id;
            UserFile().UpdateUserData(*row);
        }
        isFailing = false;
    } catch (const std::exception& error) {
        if (!std::exchange(isFailing, true)) LogError("The profile can't be saved: {}", error.what());
    }
    return !isFailing;
}

void ProfileStore::SetServerId(const std::string& id) {
    if (!row || row->serverId == id) return;
    row->serverId = id;
    Save();
}

std::string ProfileStore::AdvertisingId() const { return UserData::AdvertisingIdentifier(); }
UserLevelsABTests ProfileStore::LevelsGroup() const { return UserData::GetUserLevelABTest(); }

bool ProfileStore::SaveNow() {
    Write();
    return !isBehind;
}

const UserProgressModel* LoadedProfile() { return current ? current->Tree() : nullptr; }
const UserProgressModel& Profile() { return ChangeProfileWithoutSaving(); }

UserProgressModel& ChangeProfile() {
    UserProgressModel& profile = ChangeProfileWithoutSaving();
    current->Save();
    return profile;
}

UserProgressModel& ChangeProfileWithoutSaving() {
    if (!LoadedProfile()) throw std::logic_error("The profile is not loaded yet");
    return *current->Tree();
}

}  // namespace game
