#pragma once

#include <string>

#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

// The publisher's own service. It knows the device, and collects the publisher's figures.
class Publisher : public Service<Publisher> {
public:
    struct Settings {
        std::string applicationId;
        std::string applicationSecret;
        std::string trackerId;
        bool isDebug = false;
        bool forwardsMetrics = true;  // to the tracker
    };

    virtual void Start(const Settings& settings) = 0;

    virtual Request<std::string> DeviceId() = 0;  // for advertising; it may never come
    virtual std::string DeviceCountry() = 0;      // as in "DE"; empty when it is unknown, as is the model
    virtual std::string DeviceModel() = 0;

    virtual void SetUserId(const std::string& id) = 0;
    virtual void RecordMetric(const std::string& name, int value) = 0;
};

}  // namespace services
