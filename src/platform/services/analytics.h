#pragma once

#include <string>

#include "platform/services/named_values.h"
#include "platform/services/service.h"

namespace services {

struct AnalyticsEvent {
    std::string name;
    NamedValues parameters;
};

// Collects what players do, and sends it on by itself.
class Analytics : public Service<Analytics> {
public:
    struct Settings {
        std::string configuration;  // as the service's own JSON
        std::string clientVersion;
        double secondsBetweenUploads = 10;
    };

    virtual void Start(const Settings& settings) = 0;
    virtual void Record(const AnalyticsEvent& event) = 0;
};

}  // namespace services
