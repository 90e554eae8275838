#pragma once

#include <optional>
#include <string>
#include <vector>

#include "storage/data_service.h"
#include "storage/database_files.h"

namespace game {

// The player's profile on this device.
struct BDUserData {
    int id = 0;
    std::string userdata;  // the whole profile as a document
    std::string serverId;  // the player's id at the backend
    std::string idfa;      // the advertising id of the last login
    std::string currentReportId;
};

// An analytics call that an older way of sending has left.
struct BDAnalytic {
    int id = 0;
    std::string userdata;
    std::string analytic;
    int accountId = 0;  // the row of the profile that made it
};

// "UserData.db", made on this device.
class UserDataService : public storage::DataService {
public:
    explicit UserDataService(const std::string& fileName);

    bool IsLasting() const { return isLasting; }  // false: it stands in for a file that can't be used
    int Opening() const { return opening; }       // another number each time that a file is opened

    bool CanBeginOnDisk() const;  // there is room, and nobody has kept a profile there yet

    // A second copy of a profile that could be read, for the day when the first one can't.
    void KeepCopy(const BDUserData& row);
    std::optional<BDUserData> GetCopy() const;

    void CreateUserDataTables();
    void DropUserDataTables();
    void ResetUserDataTables();

    std::optional<BDUserData> GetUserData();
    bool InsertUserData(const std::string& json);
    bool UpdateUserData(const BDUserData& row);  // false when the row is not there

    // The level editor keeps no analytics: there these do nothing.
    void InsertAnalyticArray(const std::vector<std::string>& texts);
    std::vector<BDAnalytic> GetAnalytics(int count = 0);  // 0: all
    std::vector<BDAnalytic> GetAnalyticsForRepair();
    void UpdateAnalytic(const std::vector<BDAnalytic>& rows);
    void DeleteAnalytic(const std::vector<BDAnalytic>& rows);
    void DeleteAllAnalytic();

private:
    UserDataService(const std::string& fileName, storage::DatabaseFiles::Own opened);

    static inline int openings = 0;
    const int opening = ++openings;
    const bool isLasting;
    const std::filesystem::path place, copy;
};

}  // namespace game
