#pragma once

#include <string>

#include "platform/services/service.h"

namespace services {

// Tells the developers what went wrong, and what came before it.
class CrashReports : public Service<CrashReports> {
public:
    virtual void AddLine(const std::string& text) = 0;
    virtual void SetKey(const std::string& key, const std::string& value) = 0;
    virtual void Report(const std::string& message) = 0;  // a fault that the game survives
};

}  // namespace services
