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
}

ProfileStore::~ProfileStore() {
    Write();
    if (current == this) current = nullptr;
}

ProfileStore* ProfileStore::Current() { return current; }

void ProfileStore::Config() {
    Write();
    canSaveUserData = true;  // an error may have left it paused
    Load();
    PreBoosters::DataMigration(*tree);
    if (Identity::Country().empty()) Identity::Country = OrElse(host.GetDeviceCountry(), Identity::DefaultCountry);
    if (Identity::Device().empty()) Identity::Device = OrElse(host.GetDeviceModel(), Identity::DefaultDevice);
    if (Identity::PolicyAcceptDate() == -1)
        TestGroups::ConfigABTests();
    else
        TestGroups::CloseABTests();
    Attribution::TakeConversionData();
}

void ProfileStore::Load() {
    try {
        if (!isBehind || !row) {  // what the disk did not take is ahead of what lies there
            isBehind = false;
            row = UserFile().GetUserData();
        }
        if (!row) row.emplace();
        if (ReadRow()) return;
        Replace({});
        isBehind = !Store();
    } catch (const std::exception& error) {
        LogError("The profile can't be read, so nothing that happens now will be kept: {}", error.what());
        row.reset();
        Replace({});
    }
}

// False when a new profile has to begin in this row.
bool ProfileStore::ReadRow() {
    if (row->userdata.empty()) return false;
    try {
        Replace(ReadProfile(row->userdata));
        return true;
    } catch (const platform::JsonError& error) {
        platform::LogWarning("The profile is damaged and a new one begins: {}", error.what());
        PutAside(row->userdata);
        return false;
    }
}

void ProfileStore::Replace(UserProgressModel model) {
    if (tree) replaced.push_back(std::move(tree));
    tree = std::make_unique<UserProgressModel>(std::move(model));
}

void ProfileStore::OnUserDataChanged() {
    if (!canSaveUserData || !tree) return;
    tree->general.lastChangeDate = GameSettings::Timestamp();
    isBehind = isAsked = true;
}

void ProfileStore::SetUserDataSaveState(bool canSave) {
    Write();
    canSaveUserData = canSave;
    OnUserDataChanged();
}

void ProfileStore::SetCustomUserData(UserProgressModel model) {
    Replace(std::move(model));
    isBehind = !Store();
}

void ProfileStore::ResetUserData() {
    Replace({});
    OnUserDataChanged();
}

void ProfileStore::Write() {
    if (!isBehind || !canSaveUserData) return;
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

UserProgressModel* LoadedProfile() { return current ? current->Tree() : nullptr; }

UserProgressModel& Profile() {
    if (!LoadedProfile()) throw std::logic_error("The profile is not loaded yet");
    return *LoadedProfile();
}

void SaveProfile() {
    if (current) current->OnUserDataChanged();
}

SavePause::SavePause() : wasSaving(current && current->CanSave()) {
    if (wasSaving) current->SetUserDataSaveState(false);
}

SavePause::~SavePause() {
    if (wasSaving && current) current->SetUserDataSaveState(true);
}

}  // namespace game
