/*
 * Passes a log and its stack to the crash reporter, with the player's server id if there is one.
 */
#include "game/boot/crash_log.h"

#include "game/settings/player_port.h"
#include "platform/services/crash_reports.h"

namespace game {

void LogToCrashReporter(const std::string& log, const std::string& stack, bool isException) {
    services::CrashReports& reports = services::CrashReports::Here();
    const std::string serverId = PlayerPort::Current().ServerId();
    // The keys are set before the message goes out, so that a report can carry them.
    if (!serverId.empty()) reports.SetKey("serverId", serverId);
    reports.SetKey("log", log);
    reports.SetKey("stack", stack);
    const std::string message = "Log: " + log + " Stack:" + stack;
    isException ? reports.Report(message) : reports.AddLine(message);
}

}  // namespace game
