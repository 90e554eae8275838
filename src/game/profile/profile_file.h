#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/databases/user_data_service.h"
#include "game/records/user_progress_model.h"

namespace game {

// Reads a profile that may be damaged or come from another version. Only the values that can't be understood are left
// out; then, and when there is no profile in it at all, the document is kept beside the database as it was. Throws when
// that is impossible.
std::optional<UserProgressModel> ReadOrPutAside(const std::string& document, std::string_view complaint);

// Keeps a document beside the database as it is. Throws when that is impossible.
void PutAside(const std::string& document);

// Where the profile lies: its row in "UserData.db", and a second copy for the day when that can't be read. An
// unreadable row is put aside before it is written over.
class ProfileFile {
public:
    // Both answer none when there is no profile to be read.
    std::optional<UserProgressModel> Read();
    std::optional<UserProgressModel> ReadCopy();

    bool Write(const UserProgressModel& profile);  // whether the disk has it
    bool HasFailed() const { return isReported; }  // and the log says why
    bool IsAnotherTryDue() const;
    void Reopen();
    void Close(const UserProgressModel* unsaved);  // waits longer than Write() for a file that is busy

    BDUserData* Row() { return row ? &*row : nullptr; }  // none until the database could be read
    const BDUserData* Row() const { return row ? &*row : nullptr; }
    bool IsOnDisk() const { return row && isOnDisk; }  // not in a database that only stands in for the player's

private:
    void Open();
    void Store();
    void KeepCopy();
    void Report(const std::exception& error);

    std::optional<BDUserData> row;
    int opening = 0;  // Opening() of the database that the row belongs to
    bool isOnDisk = false;
    int busyTries = 0;
    bool isReported = false;  // the log says that the profile can't be saved
    double nextTry = 0;
    double nextCopy = 0;
    bool isCopyOld = false;
};

}  // namespace game
