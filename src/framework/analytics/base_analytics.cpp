/*
 * Assembles analytics calls, stores them in a local database and packs them into reports. Fire
 * builds a call and raises a signal; OnCallGenerated stores the signal's call and sets needToSend.
 * The first request to send that finds the server reachable starts a repair of the calls marked as
 * made without it, and no pack is built from a request until that repair has finished. Rows leave
 * the database only when OnAnalyticsSendSuccess names them.
 */
#include "framework/analytics/base_analytics.h"

#include <fmt/chrono.h>

#include "framework/core/local_storage/local_storage.h"
#include "game/settings/unique_id.h"
#include "platform/files.h"
#include "platform/log.h"
#include "platform/wall_clock.h"
#include "storage/database_files.h"

template <>
constexpr auto platform::JsonMembers<framework::BDAnalytic> = std::tuple{
    JsonMember{"id", &framework::BDAnalytic::id},
    JsonMember{"userdata", &framework::BDAnalytic::userdata},
    JsonMember{"analytic", &framework::BDAnalytic::analytic},
    JsonMember{"accountId", &framework::BDAnalytic::accountId},
};

namespace framework {
namespace {

using platform::LogWarning;

// A damaged file is put aside. Where no file can be opened, the calls wait in memory.
AnalyticsDbConnector OpenCache() {
    const std::filesystem::path file = DbConnector::GetDbFilePath("analytics").string() + ".db";
    try {
        try {
            const auto cache = LocalStorage::GetDbConnectorByName("analytics");
            // Damage found here leads to the inner handler, while other errors go straight to the
            // outer one and so to memory.
            cache->Connection().Check();
            return AnalyticsDbConnector(cache);
        } catch (const storage::DamagedDatabase& damage) {
            const auto aside =
                storage::DatabaseFiles::PlaceAside(file.lexically_relative(platform::Files::DataFolder()));
            LogWarning("The calls of analytics that wait are damaged, and kept in {}: {}", aside.string(),
                       damage.what());
            // The file must be out of the way before the name is opened again. If the move fails,
            // its exception reaches the outer handler and the calls wait in memory.
            rename(file, aside);
            return AnalyticsDbConnector(LocalStorage::GetDbConnectorByName("analytics"));
        }
    } catch (const std::exception& error) {
        LogWarning("The calls of analytics wait only until the program ends: {}", error.what());
        return AnalyticsDbConnector(std::make_shared<DbConnector>(DbConnector::InMemory()));
    }
}

}  // namespace

void AnalyticsDbConnector::Insert(const std::vector<std::string>& records, const std::string& profile) {
    std::vector<BDAnalytic> rows;
    // Every record of one insertion gets the same profile; id is given as 0 and accountId keeps
    // its default.
    for (const std::string& record : records) rows.push_back({0, profile, record});
    DbTableConnector::Insert(rows);
}

BaseAnalytics::BaseAnalytics(SignalBus& bus, WebController& web, UserData& itsUserData, GameSettings& itsSettings)
    : signalBus(bus), webController(web), gameSettings(itsSettings), userData(itsUserData), dbConnector(OpenCache()) {}

void BaseAnalytics::Fire(game::CallNames names, std::int64_t timestamp, const game::CallSections& sections) {
    game::CallObject call = CreateCallBase(names, timestamp);
    const game::CallSection player = UserDataSection();
    call.Set(player.key, player.object);
    for (const game::CallSection& section : sections) call.Set(section.key, section.object);
    // The key alone is the mark: OnSendDataRequested searches the stored text for it, and its
    // value is not looked at.
    if (webController.CannotSendDataToServer()) call.Set(BadUserDataMark, 0);
    // Nothing is stored here; that happens in OnCallGenerated, which takes the call from the
    // signal.
    signalBus.Fire<AnalyticsCallGeneratedSignal>({call});
}

void BaseAnalytics::OnCallGenerated(const AnalyticsCallGeneratedSignal& signal) {
    dbConnector.Insert({signal.Call.Text()}, userData.Serialize());
    needToSend = true;
}

std::vector<BDAnalytic> BaseAnalytics::Cached(int most) const { return dbConnector.Fetch(most); }

// ---- On their way

void BaseAnalytics::OnSendDataRequested() {
    if (webController.CannotSendDataToServer()) return;
    // The flag falls before the repair starts, so later requests don't start a second one; a
    // failed repair raises it again.
    if (std::exchange(firstSendingToServer, false)) {
        const auto isMarked = [](const BDAnalytic& row) {
            return row.analytic.find(BadUserDataMark) != row.analytic.npos;
        };
        RepairCachedAnalyticsAsync(dbConnector.Fetch(isMarked));
    }
    // New calls may be stored during a repair, but they wait until it is over.
    if (needToSend && !analyticsAreRepairing && analyticsIsRepaired) SendAnalytics();
}

api::AnalyticReportRequest BaseAnalytics::SendAnalytics() {
    needToSend = false;
    api::AnalyticReportRequest report;
    report.ReportId = GetAnalyticsUniqueID();
    // Events is optional and must exist before it is filled; an empty cache thus gives an empty
    // list.
    report.Events.emplace();
    for (BDAnalytic& row : Cached(gameSettings.AnalyticsPackSize)) report.Events->push_back(std::move(row.analytic));
    return report;
}

void BaseAnalytics::OnAnalyticsSendSuccess(const std::vector<BDAnalytic>& sent) {
    dbConnector.Delete(sent);
    // With 120 rows stored and 50 of them sent, 70 remain and the next pack is built; at 0 the
    // chain ends.
    if (dbConnector.Count() == 0) return;
    needToSend = true;
    SendAnalytics();
}

std::string BaseAnalytics::GetAnalyticsUniqueID() {
    // Cut to whole seconds, so that the formatted time has no fraction.
    const auto now = std::chrono::floor<std::chrono::seconds>(platform::WallClock::Now());
    return game::HashText(fmt::format("{}_{:%F %T}", game::NewGuid(), now));
}

// ---- What was made without a server

services::Request<> BaseAnalytics::RepairCachedAnalyticsAsync(std::vector<BDAnalytic> rows) {
    const services::Reply<> reply;
    // Set before the start, because Repair may run to its end without a pause and clear it.
    analyticsAreRepairing = true;
    StartOrFail(webController, Repair(std::move(rows), reply), [this, reply](std::string why) {
        analyticsAreRepairing = false;
        firstSendingToServer = true;  // the next request tries again
        reply.Fail(std::move(why));
    });
    return reply.Asked();
}

std::optional<BDAnalytic> BaseAnalytics::Repaired(BDAnalytic row) {
    try {
        row.analytic = DoRepair(row.analytic);
        return row;
    } catch (const std::exception& error) {
        platform::LogWarning("A call of analytics can't be repaired and stays as it is: {}", error.what());
        // The caller then leaves this row out of the update, so its stored text keeps the mark and
        // the others go on.
        return std::nullopt;
    }
}

platform::Routine BaseAnalytics::Repair(std::vector<BDAnalytic> rows, services::Reply<> reply) {
    // Spreads the work over frames: 1000 repairable rows pause after 30, 60 and so on up to 990,
    // and are written as 900 and then 100.
    constexpr std::size_t RowsInFrame = 30, RowsAtOnce = 900;
    std::vector<BDAnalytic> repaired;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (const std::optional<BDAnalytic> row = Repaired(rows[i])) repaired.push_back(*row);
        if ((i + 1) % RowsInFrame == 0) co_await platform::NextStep();
        // Emptied as it is written, so no row is updated twice. If the repair fails later, the
        // retry fetches only rows that are still marked.
        if ((i + 1) % RowsAtOnce == 0) dbConnector.Update(std::exchange(repaired, {}));
    }
    dbConnector.Update(repaired);
    // Calls left from an earlier run are due as well, even if no new one has been made.
    analyticsIsRepaired = needToSend = true;
    analyticsAreRepairing = false;
    reply.Give({});
}

}  // namespace framework
