#include "platform/log.h"

#include <array>
#include <cstdio>
#include <utility>
#include <vector>

#include "platform/quiet_log.h"

namespace platform {
namespace {

thread_local std::vector<std::string_view> places;
int quietLogs = 0;

}  // namespace

LogPlace::LogPlace(std::string_view name) { places.push_back(name); }
LogPlace::~LogPlace() { places.pop_back(); }

QuietLog::QuietLog() { ++quietLogs; }
QuietLog::~QuietLog() { --quietLogs; }

Event<const LogLine&>& Log::Written() {
    static auto* written = new Event<const LogLine&>;  // static things that go may still log
    return *written;
}

void Log::Write(LogLevel level, std::string text) {
    for (auto place = places.rbegin(); place != places.rend(); ++place)
        if (!place->empty()) text.insert(0, fmt::format("{}: ", *place));
    static constexpr std::array names = {"info", "warning", "error"};
    const std::string line = fmt::format("{}: {}\n", names[static_cast<std::size_t>(level)], text);
    if (quietLogs == 0 || level != LogLevel::Info)
        std::fwrite(line.data(), 1, line.size(), stderr);  // not checked: the game goes on when the disk is full
    static bool isTelling = false;
    if (std::exchange(isTelling, true)) return;  // a listener that fails or logs must not hear itself without end
    Written().Raise({level, std::move(text)});
    isTelling = false;
}

void LogException(const std::exception_ptr& error) {
    static auto* last = new std::exception_ptr;  // it comes again from each routine that waited for what threw it
    if (error == std::exchange(*last, error)) return;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        LogError("{}", known.what());
    } catch (...) {
        LogError("an unknown exception");
    }
}

}  // namespace platform
