/*
 * Keeps the player's profile row and leftover analytics calls in a database of this device, with a
 * JSON copy of the profile beside it. Opening runs Prepare, which makes the tables and, after
 * damage, tries to carry the profile over from the old file. New analytics rows get the id of the
 * current profile, and reading them back selects by that id. Errors reach the caller, except in
 * the take-over and the disk trial.
 */
#include "game/databases/user_data_service.h"

#include "game/settings/game_settings.h"
#include "platform/files.h"
#include "platform/log.h"
#include "storage/table.h"

using game::BDAnalytic;
using game::BDUserData;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<BDUserData> = std::tuple{
    JsonMember{"id", &BDUserData::id},
    JsonMember{"userdata", &BDUserData::userdata},
    JsonMember{"serverId", &BDUserData::serverId},
    JsonMember{"idfa", &BDUserData::idfa},
    JsonMember{"currentReportId", &BDUserData::currentReportId},
};

template <>
constexpr auto platform::JsonMembers<BDAnalytic> = std::tuple{
    JsonMember{"id", &BDAnalytic::id},
    JsonMember{"userdata", &BDAnalytic::userdata},
    JsonMember{"analytic", &BDAnalytic::analytic},
    JsonMember{"accountId", &BDAnalytic::accountId},
};

namespace game {
namespace {

using platform::Files;

storage::Table<BDUserData> Profiles(storage::Database& file) { return {file, "BDUserData"}; }
storage::Table<BDAnalytic> Analytics(storage::Database& file) { return {file, "BDAnalytic"}; }

void CreateTables(storage::Database& file) {
    Profiles(file).Create();
    Analytics(file).Create();
}

// Damage seldom meets everything: a profile that can still be read goes on in the new file.
void TakeOver(const std::filesystem::path& damaged, storage::Database& file) {
    try {
        storage::Database old(damaged, storage::Database::Access::Read);
        const std::optional<BDUserData> profile = Profiles(old).First();
        if (!profile) return;
        Profiles(file).Insert(*profile);
        platform::LogWarning("The profile was found in the damaged file");
    } catch (const std::exception& error) {
        platform::LogWarning("The profile can't be read from {}: {}", damaged.string(), error.what());
    }
}

// Given to OpenOwn as a step of the opening. The tables come first because TakeOver inserts into
// them.
void Prepare(storage::Database& file, const std::filesystem::path& damaged) {
    CreateTables(file);
    if (!damaged.empty()) return TakeOver(damaged, file);
    // The row isn't used: reading it here brings out an error in the profile table while the file
    // is being opened, not at the first GetUserData.
    Profiles(file).First();
}

}  // namespace

UserDataService::UserDataService(const std::string& fileName)
    : UserDataService(fileName, storage::DatabaseFiles::OpenOwn(fileName, Prepare)) {}

// Only the file is moved out of opened, so isLasting can still be read after it. The path of the
// copy is made from place, which therefore has to be declared before it in the class.
UserDataService::UserDataService(const std::string& fileName, storage::DatabaseFiles::Own opened)
    : storage::DataService(std::move(opened.file)),
      isLasting(opened.isLasting),
      place(Files::DataFolder() / fileName),
      copy(place.string() + ".copy.json") {}

bool UserDataService::CanBeginOnDisk() const {
    try {
        if (exists(copy) || (exists(place) && !is_empty(place))) return false;  // a full disk leaves an empty file
        const Files::Path trial = place.string() + ".trial";
        // 65536 bytes are written and deleted again, to learn by trying whether the folder takes
        // data; an error on the way ends as false.
        Files::Write(trial, std::string(1 << 16, ' '));
        Files::Delete(trial);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

void UserDataService::KeepCopy(const BDUserData& row) {
    Files::Write(copy, platform::WriteJson(row, platform::JsonStyle::Whole), Files::Readers::OwnerOnly);
}

std::optional<BDUserData> UserDataService::GetCopy() const {
    const std::optional<std::string> text = Files::Read(copy);
    // An absent copy gives nullopt, but one that can't be parsed throws.
    if (!text) return std::nullopt;
    BDUserData row;
    platform::ReadJson(*text, row);
    return row;
}

void UserDataService::CreateUserDataTables() { CreateTables(File()); }
// Takes away the profiles alone; the analytics table stays, also through ResetUserDataTables.
void UserDataService::DropUserDataTables() { Profiles(File()).Drop(); }

void UserDataService::ResetUserDataTables() {
    DropUserDataTables();
    CreateUserDataTables();
}

std::optional<BDUserData> UserDataService::GetUserData() { return Profiles(File()).First(); }

bool UserDataService::InsertUserData(const std::string& json) {
    BDUserData row;
    row.userdata = json;
    Profiles(File()).Insert(row);
    return true;
}

bool UserDataService::UpdateUserData(const BDUserData& row) { return Profiles(File()).Update(row); }

void UserDataService::InsertAnalyticArray(const std::vector<std::string>& texts) {
    const std::optional<BDUserData> profile = GetUserData();
    if (GameSettings::IsLevelDesigner() || texts.empty() || !profile) return;
    BDAnalytic row;
    row.accountId = profile->id;
    // Written once before the loop, so all calls stored together carry the same state of the
    // profile.
    platform::WriteJsonText(row.userdata, profile->userdata);
    File().Together([&] {
        for (const std::string& text : texts) {
            row.analytic = text;
            Analytics(File()).Insert(row);
        }
    });
}

std::vector<BDAnalytic> UserDataService::GetAnalytics(int count) {
    const std::optional<BDUserData> profile = GetUserData();
    if (GameSettings::IsLevelDesigner() || !profile) return {};
    std::vector<BDAnalytic> rows = Analytics(File()).Select("accountId = ?", {std::int64_t{profile->id}});
    // Zero or a negative count keeps all rows. Of 5 rows, count 3 keeps the first 3 and count 10
    // all 5.
    if (count > 0 && rows.size() > static_cast<std::size_t>(count)) rows.resize(static_cast<std::size_t>(count));
    return rows;
}

std::vector<BDAnalytic> UserDataService::GetAnalyticsForRepair() {
    std::vector<BDAnalytic> rows = GetAnalytics();
    // Keeps the rows whose text contains the marker and drops the rest from the result; the table
    // isn't touched.
    std::erase_if(rows,
                  [](const BDAnalytic& row) { return row.analytic.find("BADCALL_LLACDAB") == std::string::npos; });
    return rows;
}

void UserDataService::UpdateAnalytic(const std::vector<BDAnalytic>& rows) {
    if (GameSettings::IsLevelDesigner()) return;
    File().Together([&] {
        for (const BDAnalytic& row : rows) Analytics(File()).Update(row);
    });
}

void UserDataService::DeleteAnalytic(const std::vector<BDAnalytic>& rows) {
    if (GameSettings::IsLevelDesigner()) return;
    File().Together([&] {
        for (const BDAnalytic& row : rows) Analytics(File()).Delete("id = ?", {std::int64_t{row.id}});
    });
}

void UserDataService::DeleteAllAnalytic() {
    if (!GameSettings::IsLevelDesigner()) Analytics(File()).Delete();
}

}  // namespace game
