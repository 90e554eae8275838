/*
 * Checks how analytics calls are written, kept and sent. Fire raises a signal; the fixture notes
 * the call's text and hands the signal to Analytics, which stores it in a database file. From
 * there calls are sent in packs, and a stored call is deleted once its delivery is reported. Calls
 * made before the player has logged in are kept as well and get the player's identity later.
 */
#include "framework/analytics/analytics.h"

#include <fstream>

#include "framework_test.h"

namespace framework {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::SizeIs;

class FrameworkAnalytics : public FrameworkTest {
protected:
    FrameworkAnalytics() {
        signals.DeclareSignal<AnalyticsCallGeneratedSignal>();
        // The signal has to be declared before it is subscribed to. The text is noted first, so
        // calls holds what was raised, to compare with what was stored.
        onCall = signals.Subscribe<AnalyticsCallGeneratedSignal>([this](const AnalyticsCallGeneratedSignal& signal) {
            calls.push_back(signal.Call.Text());
            analytics.OnCallGenerated(signal);
        });
        analytics.Initialize();
    }
    // Not part of the constructor, so tests can fire calls while nobody is known yet.
    void LogIn() {
        settings.UseServer = true;
        settings.ServerToken = "token";
        profile.ServerId = "player 7";
        profile.SetAdvertisingIdentifier("phone 7");
    }
    std::vector<std::string> Cached() const {
        std::vector<std::string> records;
        for (const BDAnalytic& row : analytics.Cached(1000)) records.push_back(row.analytic);
        return records;
    }

    GameSettings settings;
    WebController& web = holder.Add<WebController>(settings, profile, signals);
    // Built from the members above it, which is why they must be declared first. onCall comes last
    // and is thus destroyed before the calls and analytics that its handler uses.
    Analytics analytics{signals, web, profile, settings};
    std::vector<std::string> calls;
    platform::Subscription onCall;
};

TEST_F(FrameworkAnalytics, TellWhoPlaysAndHowFarTheyAre) {
    profile.AddCoins(30, game::TAnalyticsResourceFlowPlace::Shop);
    // A timestamp of -1 means now, while the 7 further down is written as given. Index 4 is
    // reported as level number 5, since players count from one.
    Analytics::Fire(
        game::AnalyticsCall::LevelStart, -1,
        {Analytics::M3Base({.index = 4, .attempt = 2, .realAttempt = 1}), Analytics::M3RunMethod(true, false)});
    EXPECT_THAT(calls.at(0), testing::StartsWith(R"({"call":"match3","timestamp":)" +
                                                 std::to_string(TimeManager::TsUtc()) + R"(,"platform":"")"));
    EXPECT_THAT(calls.at(0),
                HasSubstr(R"("abLevels":0,"type":"start","userData":{"resources":{"live":5,"coin":30,"crystal":750,)"));
    EXPECT_THAT(calls.at(0),
                testing::EndsWith(R"("match3":{"m3LevelKind":"Main","m3LevelNumber":5,"m3AttemptNumber":2,)"
                                  R"("m3RealAttemptNumber":1,"m3LevelsBundleVersion":1},)"
                                  R"("m3RunMethod":{"m3RunIsFree":true,"m3RunIsRestart":false},"BADCALL_LLACDAB":0})"));
    Analytics::Fire(game::AnalyticsCall::TrackTime, 7);
    EXPECT_THAT(calls.at(1), testing::StartsWith(R"({"call":null,"timestamp":7,)"));
}

TEST_F(FrameworkAnalytics, LearnLaterWhoItWas) {
    for (int i = 0; i < 65; ++i) Analytics::Fire(game::AnalyticsCall::SessionStarted);
    storage::Database file(folder / "data/LocalStorage/Databases/analytics.db");
    // This change must come before the trigger, which makes every later UPDATE of the table fail.
    file.Run("UPDATE BDAnalytic SET analytic = 'BADCALL_LLACDAB, and no JSON' WHERE id = 3");
    file.Run("CREATE TRIGGER full BEFORE UPDATE ON BDAnalytic BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
    LogIn();
    analytics.OnSendDataRequested();
    Play(0.1);
    // The failed rewrite leaves the record as it was, so the next request can try again.
    EXPECT_THAT(Cached().at(0), HasSubstr("BADCALL"));
    file.Run("DROP TRIGGER full");
    analytics.OnSendDataRequested();
    Play(0.1);
    const std::vector<std::string> records = Cached();
    EXPECT_THAT(records, SizeIs(65));
    // A record that cannot be read as JSON stays untouched and does not hold up the others: the
    // first and the last, on either side of it, both get their identity.
    EXPECT_EQ(records.at(2), "BADCALL_LLACDAB, and no JSON");
    for (const std::size_t row : {0U, 64U}) {
        EXPECT_THAT(records.at(row), Not(HasSubstr("BADCALL")));
        EXPECT_THAT(records.at(row), HasSubstr(R"("AdsId":"phone 7")"));
        EXPECT_THAT(records.at(row), testing::EndsWith(R"("login":"player 7"})"));
    }
}

TEST_F(FrameworkAnalytics, BeginAnewWhereTheirFileIsDamaged) {
    const std::filesystem::path file = folder / "data/LocalStorage/Databases/analytics.db";
    // Replaces the database with text that is no database. The temporary stream closes at the end
    // of this statement, so the file is complete before it is opened again.
    std::ofstream(file) << std::string(5000, 'x');
    GameSettings others;
    const Analytics again(signals, web, profile, others);
    EXPECT_THAT(again.Cached(5), SizeIs(0));
    EXPECT_THAT(log, testing::Contains(HasSubstr("damaged")));
}

TEST_F(FrameworkAnalytics, GoInPacks) {
    settings.AnalyticsPackSize = 2;
    for (int i = 0; i < 3; ++i) Analytics::Fire(game::AnalyticsCall::SessionStarted);
    const api::AnalyticReportRequest report = analytics.SendAnalytics();
    // Three calls with a pack size of 2: the oldest two go out and the third waits.
    EXPECT_THAT(*report.Events, ElementsAre(calls.at(0), calls.at(1)));
    EXPECT_EQ(report.ReportId->size(), 44U);
    EXPECT_NE(report.ReportId, analytics.SendAnalytics().ReportId);
    EXPECT_THAT(Cached(), SizeIs(3)) << "until they are known to have arrived";
    // Success is reported for the two rows that were sent, and just those are removed.
    analytics.OnAnalyticsSendSuccess(analytics.Cached(2));
    EXPECT_THAT(Cached(), ElementsAre(calls.at(2)));
}

}  // namespace
}  // namespace framework
