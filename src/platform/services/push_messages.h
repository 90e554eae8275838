#pragma once

#include <string>

#include "platform/event.h"
#include "platform/services/service.h"

namespace services {

// Gives the device an address for messages from the studio.
class PushMessages : public Service<PushMessages> {
public:
    virtual void Start() = 0;
    virtual std::string Token() = 0;  // empty until it has come

    platform::Event<const std::string&> TokenReceived;  // again whenever it changes
};

}  // namespace services
