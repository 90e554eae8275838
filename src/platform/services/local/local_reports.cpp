/*
 * Passes reports on as notes and keeps the social start as a request.
 */
#include "platform/services/local/local_reports.h"

namespace services {

void LocalAnalytics::Start(const Settings& settings) { Note("start", {{"clientVersion", settings.clientVersion}}); }

void LocalCrashReports::AddLine(const std::string& text) { NoteText("line", text); }
void LocalCrashReports::SetKey(const std::string& key, const std::string& value) { Note("key", {{key, value}}); }
void LocalCrashReports::Report(const std::string& message) { NoteText("report", message); }

Request<> LocalSocial::Start() {
    Note("start");
    // Kept as well as returned, because IsStarted() asks it; another Start() puts a new one in its
    // place.
    start = Answer(next);
    return *start;
}

}  // namespace services
