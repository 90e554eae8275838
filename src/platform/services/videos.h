#pragma once

#include <string>

#include "platform/event.h"
#include "platform/services/service.h"

namespace services {

// Advertising videos that reward the player who watches them.
class Videos : public Service<Videos> {
public:
    virtual void Start(const std::string& applicationKey) = 0;
    virtual void Show(const std::string& placement) = 0;  // empty: without a placement
    virtual void Pause(bool isPaused) = 0;                // the game is put away, or comes back
    virtual void CheckIntegration() = 0;                  // its findings go to the log

    platform::Event<bool> AvailabilityChanged;
    platform::Event<> Closed;
    platform::Event<const std::string&> Rewarded;    // with the placement; it may come before Closed or after it
    platform::Event<const std::string&> ShowFailed;  // with the reason
};

}  // namespace services
