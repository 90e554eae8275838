#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/local_storage/db_table_connector.h"
#include "framework/core/signals.h"
#include "framework/web/api/data_records.h"
#include "framework/web/web_controller.h"
#include "game/calls/analytics_call.h"
#include "game/calls/call_object.h"

namespace framework {

// A call of analytics that waits to be sent, with the profile as it was when the call was made.
struct BDAnalytic {
    static constexpr const char* TableName = "BDAnalytic";
    int id = 0;
    std::string userdata;
    std::string analytic;
    int accountId = 0;
};

class AnalyticsDbConnector : public DbTableConnector<BDAnalytic> {
public:
    using DbTableConnector::DbTableConnector;
    using DbTableConnector::Insert;
    void Insert(const std::vector<std::string>& records, const std::string& profile);
};

// Puts the calls of analytics together and keeps them until the server can have them. One that was made without a
// server is marked, and learns later who the player is.
class BaseAnalytics {
public:
    static constexpr const char* BadUserDataMark = "BADCALL_LLACDAB";

    BaseAnalytics(SignalBus& bus, WebController& web, UserData& itsUserData, GameSettings& itsSettings);
    virtual ~BaseAnalytics() = default;

    virtual void Fire(game::CallNames names, std::int64_t timestamp, const game::CallSections& sections);
    void OnCallGenerated(const AnalyticsCallGeneratedSignal& signal);
    void OnSendDataRequested();
    void OnAnalyticsSendSuccess(const std::vector<BDAnalytic>& sent);

    services::Request<> RepairCachedAnalyticsAsync(std::vector<BDAnalytic> rows);
    api::AnalyticReportRequest SendAnalytics();  // the next pack; its calls stay until it is known to have arrived

    static std::string GetAnalyticsUniqueID();
    std::vector<BDAnalytic> Cached(int most) const;  // those that wait longest

protected:
    virtual game::CallObject CreateCallBase(game::CallNames names, std::int64_t timestamp) = 0;
    virtual game::CallSection UserDataSection() = 0;
    virtual std::string DoRepair(const std::string& record) = 0;  // throws when it is no JSON

    SignalBus& signalBus;
    WebController& webController;
    GameSettings& gameSettings;

private:
    platform::Routine Repair(std::vector<BDAnalytic> rows, services::Reply<> reply);
    std::optional<BDAnalytic> Repaired(BDAnalytic row);

    UserData& userData;
    AnalyticsDbConnector dbConnector;
    bool firstSendingToServer = true;
    bool needToSend = false;
    bool analyticsAreRepairing = false;
    bool analyticsIsRepaired = false;
};

}  // namespace framework
