/*
 * Reads the profile's row, stores it again and refreshes a second copy at most about once a minute
 * while playing. Read() must succeed in getting the row before Write() stores anything, and the
 * row is tied to one opening of the database. Failures while writing are not thrown to the caller:
 * Write() answers false and sets the time of the next try.
 */
#include "game/profile/profile_file.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "game/databases/db_manager.h"
#include "game/records/profile_document.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/log.h"

namespace game {
namespace {

using platform::LogWarning;

constexpr double secondsBetweenTries = 5;
constexpr double secondsBetweenCopies = 60;

// Another program that uses the file is soon done with it. Read() and Close() wait for that; a frame hardly does, and
// tries again later.
constexpr double secondsWhileBusy = 0.25;
// At four tries a second, a busy file is reported after about 5 seconds.
constexpr int mostBusyTries = 20;
constexpr std::chrono::milliseconds longestWait(5);
constexpr std::chrono::seconds longestFirstAndLastWait(2);

UserDataService& Service() { return *DBManager::Instance().userDataDB; }

// Every start meets the same damaged document again until something is saved over it. One copy is enough.
bool IsAside(const std::string& document) {
    const std::filesystem::directory_iterator files(platform::Files::DataFolder());
    return std::ranges::any_of(files, [&](const std::filesystem::directory_entry& file) {
        // The size is compared before the content, so that files of another length needn't be
        // read.
        return file.path().filename().string().starts_with("UserData.damaged-") && file.is_regular_file() &&
               file.file_size() == document.size() && platform::Files::Read(file) == document;
    });
}

}  // namespace

void PutAside(const std::string& document) {
    if (IsAside(document)) return;
    const std::filesystem::path place = storage::DatabaseFiles::PlaceAside("UserData", ".json");
    platform::Files::Write(place, document, platform::Files::Readers::OwnerOnly);
    LogWarning("The profile as it was is kept in {}", place.string());
}

// An empty document is simply no profile and isn't kept. An error from PutAside() goes on to the
// caller.
std::optional<UserProgressModel> ReadOrPutAside(const std::string& document, std::string_view complaint) {
    if (document.empty()) return std::nullopt;
    try {
        platform::JsonFaults leftOut;
        UserProgressModel profile = ReadProfile(document, leftOut);
        for (const auto& faults : {leftOut.unknownKeys, leftOut.wrongValues})
            for (const std::string& fault : faults) LogWarning("Left out of the profile: {}", fault);
        if (!leftOut.unknownKeys.empty() || !leftOut.wrongValues.empty()) PutAside(document);
        return profile;
    } catch (const platform::JsonError& error) {
        LogWarning("{}: {}", complaint, error.what());
        PutAside(document);
        return std::nullopt;
    }
}

std::optional<UserProgressModel> ProfileFile::Read() {
    row.reset();
    Open();
    std::optional<UserProgressModel> profile;
    Service().File().WaitAtMost(longestFirstAndLastWait);
    try {
        BDUserData found = Service().GetUserData().value_or(BDUserData());
        profile = ReadOrPutAside(found.userdata, "The profile is damaged");
        // Set only after the document was understood or put aside. If that throws, the row stays
        // empty and Write() refuses, so the unreadable document isn't written over.
        row = std::move(found);
        // Without a readable profile the second copy is left alone, as it may be the only good
        // one.
        if (profile) KeepCopy();
    } catch (const std::exception& error) {
        platform::LogError("The profile can't be read, so nothing that happens now will be kept: {}", error.what());
    }
    Service().File().WaitAtMost(longestWait);
    return profile;
}

std::optional<UserProgressModel> ProfileFile::ReadCopy() {
    try {
        const std::optional<BDUserData> copy = Service().GetCopy();
        if (!copy) return std::nullopt;
        platform::JsonFaults leftOut;
        UserProgressModel profile = ReadProfile(copy->userdata, leftOut);
        if (row && row->serverId.empty()) row->serverId = copy->serverId;
        LogWarning("The profile goes on from its second copy");
        return profile;
    } catch (const std::exception& error) {
        LogWarning("The second copy of the profile can't be read: {}", error.what());
        return std::nullopt;
    }
}

bool ProfileFile::Write(const UserProgressModel& profile) {
    // Set before anything can fail, so a refused or failed try also waits 5 seconds. A busy file
    // shortens that to 0.25 below.
    if (IsAnotherTryDue()) nextTry = platform::Clock::RealNow() + secondsBetweenTries;
    if (!row || Service().Opening() != opening) return false;  // nobody has looked yet what lies there
    row->userdata = WriteProfile(profile);
    try {
        Store();
        busyTries = 0;
        isReported = false;
        isCopyOld = true;
        if (platform::Clock::RealNow() >= nextCopy) KeepCopy();
        // Storing can succeed in a database that doesn't last; the answer is still false then.
        return isOnDisk;
    } catch (const storage::BusyDatabase& error) {
        if (++busyTries > mostBusyTries) Report(error);
        nextTry = platform::Clock::RealNow() + secondsWhileBusy;
    } catch (const std::exception& error) {
        Report(error);
    }
    return false;
}

// When no row is updated, one is inserted if there is none, its id is taken over, and a second
// update brings in the other columns. A busy file is left to Write(); after other errors on the
// disk the database is reopened and the store repeated once.
void ProfileFile::Store() {
    const auto store = [this] {
        UserDataService& file = Service();
        if (file.UpdateUserData(*row)) return;
        if (!file.GetUserData()) file.InsertUserData(row->userdata);
        row->id = file.GetUserData()->id;
        file.UpdateUserData(*row);
    };
    try {
        store();
    } catch (const storage::BusyDatabase&) {
        throw;
    } catch (const std::exception&) {
        if (!isOnDisk) throw;
        Reopen();
        store();
    }
}

// The database may have been damaged or taken away while it was open. It is repaired when it is opened anew.
void ProfileFile::Reopen() {
    // Open() then notes the new opening, without which Write() would refuse the row.
    DBManager::Instance().userDataDB.Close();
    Open();
}

void ProfileFile::Open() {
    opening = Service().Opening();
    isOnDisk = Service().IsLasting();
    Service().File().WaitAtMost(longestWait);
}

void ProfileFile::KeepCopy() {
    if (!isOnDisk) return;
    // Moved on before the try, so a failing copy isn't attempted again with each save. isCopyOld
    // stays set then, and Close() tries once more.
    nextCopy = platform::Clock::RealNow() + secondsBetweenCopies;
    try {
        Service().KeepCopy(*row);
        isCopyOld = false;
    } catch (const std::exception& error) {
        LogWarning("There is no second copy of the profile: {}", error.what());
    }
}

void ProfileFile::Close(const UserProgressModel* unsaved) {
    if (unsaved) {
        Service().File().WaitAtMost(longestFirstAndLastWait);
        Write(*unsaved);
    }
    // Catches up on saves made since the last copy.
    if (isCopyOld) KeepCopy();
}

// Logs the first failure only; a successful Write() clears the flag, so later trouble is logged
// again.
void ProfileFile::Report(const std::exception& error) {
    if (!std::exchange(isReported, true)) platform::LogError("The profile can't be saved: {}", error.what());
}

bool ProfileFile::IsAnotherTryDue() const { return platform::Clock::RealNow() >= nextTry; }

}  // namespace game
