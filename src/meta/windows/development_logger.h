#pragma once

#include <string>
#include <vector>

#include "platform/component.h"
#include "platform/event.h"
#include "platform/log.h"

namespace meta {

// Tells the crash reporter what the log says. The first error of a run is reported as a fault, and the player gets a
// window with a way out.
class DevelopmentLogger : public platform::Component {
public:
    static DevelopmentLogger* Instance();

    static void LogToCrashReporter(const std::string& log, const std::string& stack, bool isException);
    void ShowError();
};

}  // namespace meta
