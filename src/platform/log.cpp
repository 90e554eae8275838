#include "platform/log.h"

#include <array>
#include <cstdio>

namespace platform {

Event<const LogLine&>& Log::Written() {
    static Event<const LogLine&> written;
    return written;
}

void Log::Write(LogLevel level, std::string text) {
    static constexpr std::array names = {"info", "warning", "error"};
    fmt::print(stderr, "{}: {}\n", names[static_cast<std::size_t>(level)], text);
    Written().Raise({level, std::move(text)});
}

void LogException(const std::exception& error) { LogError("{}", error.what()); }

void LogException(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        LogException(known);
    } catch (...) {
        LogError("an unknown exception");
    }
}

}  // namespace platform
