#pragma once

#include <string>

#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

// The social network hears that the game is played, and what happens in it.
class Social : public Service<Social> {
public:
    virtual Request<> Start() = 0;
    virtual bool IsStarted() = 0;
    virtual void Activate() = 0;
    virtual void Log(const std::string& event, int value) = 0;
};

}  // namespace services
