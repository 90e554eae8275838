#include "game/profile/profile_store.h"

#include <stdexcept>
#include <utility>

#include "game/databases/db_manager.h"
#include "game/databases/shipped_versions.h"
#include "game/profile/attribution.h"
#include "game/profile/identity.h"
#include "game/profile/paid_time.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/story_progress.h"
#include "game/profile/test_groups.h"
#include "game/records/profile_document.h"
#include "game/settings/game_settings.h"
#include "platform/files.h"
#include "platform/frame_loop.h"

namespace game {
namespace {

ProfileStore* current = nullptr;

std::string OrElse(std::string text, const char* otherwise) { return text.empty() ? otherwise : text; }

}  // namespace

ProfileStore::ProfileStore(ProfileHost& surroundings)
    : host(surroundings), beforeDraw(platform::FrameLoop::At(platform::FramePhase::BeforeDraw).Subscribe([this] {
          if (isAsked || (isBehind && file.IsAnotherTryDue())) Write();
      })) {
    current = this;
    Connect();
}

ProfileStore::~ProfileStore() {
    const bool isUnsaved = isBehind && canSave;
    if (isUnsaved) LookForDisk();
    file.Close(isUnsaved ? tree.get() : nullptr);
    if (current == this) current = nullptr;
}

ProfileStore* ProfileStore::Current() { return current; }

void ProfileStore::Load() {
    Write();
    canSave = true;  // SetUserDataSaveState may have left it paused
    std::optional<UserProgressModel> found = file.Read();
    const bool isAhead = tree && (!found || (isBehind && isReal));  // of what the disk has, as when that was full
    isReal = file.IsOnDisk() || found || (isAhead && isReal);
    isBehind = isAhead || !found;
    if (isAhead)
        found = ReadProfile(WriteProfile(*tree));
    else if (!found)
        found = file.ReadCopy();
    Hold(std::move(found).value_or(UserProgressModel()));

    UserData::DataMigration();
    if (UserData::Country().empty()) UserData::Country = OrElse(host.GetDeviceCountry(), UserData::DefaultCountry);
    if (UserData::Device().empty()) UserData::Device = OrElse(host.GetDeviceModel(), UserData::DefaultDevice);
    if (UserData::PolicyAcceptDate() == -1)
        UserData::ConfigABTests();
    else
        UserData::CloseABTests();
    UserData::TakeConversionData();
    if (GameSettings::NoodToRepairDialogs) TakeOverStoryRepair();
}

// CheckVersions asks for the repair at every start until the version is kept. That has to wait until the disk knows of
// the repair.
void ProfileStore::TakeOverStoryRepair() {
    UserData::NeedToRestoreDialogs = true;
    if (!Write()) return;
    KeepDialogsVersion();
    GameSettings::NoodToRepairDialogs = false;
}

void ProfileStore::Hold(UserProgressModel model) {
    if (tree) replaced.push_back(std::move(tree));
    tree = std::make_unique<UserProgressModel>(std::move(model));
}

void ProfileStore::Save() {
    if (!tree) return;
    isBehind = true;
    if (!canSave) return;
    FollowClock(*tree, GameSettings::Timestamp());  // comes first, as it reads the date of the last save
    tree->general.lastChangeDate = GameSettings::Timestamp();
    isAsked = true;
}

void ProfileStore::SetCanSave(bool isSaving) {
    canSave = isSaving;
    if (canSave) Save();
}

void ProfileStore::Replace(UserProgressModel model) {
    // The story's database stays the same, so a repair that is due stays due.
    if (tree) model.general.needToRestoreDialogs |= tree->general.needToRestoreDialogs;
    model.progress.isLevelStarted = false;  // the copy may have been made during a level
    Hold(std::move(model));
    isBehind = !file.Write(*tree);
}

void ProfileStore::BeginAnew() {
    Hold({});
    Save();
}

bool ProfileStore::Write() {
    if (isBehind && canSave) {
        if (file.IsAnotherTryDue()) LookForDisk();
        isBehind = !file.Write(*tree);
        // Also when the disk is full: then the cloud has the only copy.
        if (std::exchange(isAsked, false) && isReal) host.OnUserDataChanged();
    }
    return isReal && !isBehind;
}

// The disk may be there again. A profile that only stands in for the player's own must not be written over that one.
// Where the disk has none yet, as when it was full at the first start, the stand-in becomes the player's own.
void ProfileStore::LookForDisk() {
    std::error_code isAway;
    if (!file.Row() || file.IsOnDisk() || !std::filesystem::is_directory(platform::Files::DataFolder(), isAway)) return;
    if (!isReal && !DBManager::Instance().userDataDB->CanBeginOnDisk()) return;
    file.Reopen();
    isReal |= file.IsOnDisk();
}

void ProfileStore::SetServerId(const std::string& id) { ChangeRow(&BDUserData::serverId, id); }
void ProfileStore::SetLoginIdentifier(const std::string& id) { ChangeRow(&BDUserData::idfa, id); }

void ProfileStore::ChangeRow(std::string BDUserData::*column, const std::string& value) {
    if (file.Row() && std::exchange(file.Row()->*column, value) != value) Save();
}

std::string ProfileStore::AdvertisingId() const { return tree ? UserData::AdvertisingIdentifier() : ""; }
UserLevelsABTests ProfileStore::LevelsGroup() const { return UserData::GetUserLevelABTest(); }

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
