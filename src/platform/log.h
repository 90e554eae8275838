#pragma once

#include <fmt/core.h>

#include <string>
#include <string_view>

#include "platform/event.h"

namespace platform {

enum class LogLevel { Info, Warning, Error };

struct LogLine {
    LogLevel level;
    std::string text;
};

// Lines go to standard error and to the listeners. An error line says that the player has to know.
class Log {
public:
    static Event<const LogLine&>& Written();
    static void Write(LogLevel level, std::string text);
};

// What is being read or made: its name stands before every line that is written while this lives.
class LogPlace {
public:
    explicit LogPlace(std::string_view name);  // which must last as long; an empty one adds nothing
    ~LogPlace();
    LogPlace(const LogPlace&) = delete;
};

template <typename... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    Log::Write(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}

template <typename... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    Log::Write(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}

template <typename... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    Log::Write(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

}  // namespace platform
