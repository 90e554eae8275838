/*
 * Turns what is reported to analytics, crash reports and the social service into notes. Only the
 * social service keeps state, which is the request of its latest Start().
 */
#pragma once

#include <string>

#include "platform/services/analytics.h"
#include "platform/services/crash_reports.h"
#include "platform/services/local/stand_in.h"
#include "platform/services/social.h"

namespace services {

// What the game reports to the three services below is told through Asked(), and goes nowhere else.
class LocalAnalytics : public Analytics, public StandIn {
public:
    LocalAnalytics() : StandIn("analytics") {}

    void Start(const Settings& settings) override;
    // The event's name becomes the call and its parameters become the JSON data.
    void Record(const AnalyticsEvent& event) override { Note(event.name, event.parameters); }
};

class LocalCrashReports : public CrashReports, public StandIn {
public:
    LocalCrashReports() : StandIn("crashes") {}

    void AddLine(const std::string& text) override;
    void SetKey(const std::string& key, const std::string& value) override;
    void Report(const std::string& message) override;
};

class LocalSocial : public Social, public StandIn {
public:
    LocalSocial() : StandIn("social") {}

    Request<> Start() override;
    // False before Start(), while its answer is still to come, and after it has failed, as it does
    // without a network.
    bool IsStarted() override { return start && start->HasSucceeded(); }
    void Activate() override { Note("activate"); }
    void Log(const std::string& event, int value) override { Note(event, {{"value", value}}); }

    NextAnswer<> next;

private:
    std::optional<Request<>> start;
};

}  // namespace services
