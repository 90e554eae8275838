#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/databases/user_data_service.h"
#include "game/records/user_progress_model.h"

namespace game {

// Reads a profile that others have written. What can't be understood costs only itself; then, and when there is no
// profile in it at all, the document is kept beside the database as it was. Throws when that is impossible.
std::optional<UserProgressModel> ReadOrPutAside(const std::string& document, std::string_view complaint);

// Keeps a document beside the database as it is. Throws when that is impossible.
void PutAside(const std::string& document);

// Where the profile lies: its row in "UserData.db", and a second copy for the day when that can't be read. What can't
// be read is put aside, never written over.
class ProfileFile {
public:
    // Both look into the files as they are open now, and answer none when there is no profile to be read.
    std::optional<UserProgressModel> Read();
    std::optional<UserProgressModel> ReadCopy();

    bool Write(const UserProgressModel& profile);  // whether the disk has it
    bool HasFailed() const { return isReported; }  // so that the player knows
    bool IsAnotherTryDue() const;
    void Reopen();
    void Close(const UserProgressModel* unsaved);  // for the last time, and with more patience

    BDUserData* Row() { return row ? &*row : nullptr; }  // none while nothing may be written
    const BDUserData* Row() const { return row ? &*row : nullptr; }
    bool IsOnDisk() const { return row && isOnDisk; }  // or in a database that only stands in for the player's

private:
    void Open();
    void Store();
    void KeepCopy();
    void Report(const std::exception& error);

    std::optional<BDUserData> row;
    int opening = 0;  // of the file that the row belongs to
    bool isOnDisk = false;
    int busyTries = 0;
    bool isReported = false;  // the player knows that it can't be saved
    double nextTry = 0;
    double nextCopy = 0;
    bool isCopyOld = false;
};

}  // namespace game
