#pragma once

#include <string>

namespace game {

// Tells the crash reporter what went wrong and whom it concerns: as a report of its own, or as a line of the next one.
void LogToCrashReporter(const std::string& log, const std::string& stack, bool isException);

}  // namespace game
