#pragma once

#include "framework/web/services/base_service.h"

namespace meta {

// Fetches the progress that the studio's server has kept from older builds. When it is further than this device, it
// takes the place of the player's profile, as soon as he does nothing that changes it.
class RestoreUserProgressService : public framework::BaseService {
public:
    using BaseService::BaseService;

    services::Request<> RestoreUserDataAsync();  // done when that is decided

private:
    platform::Routine Restore(services::Reply<> reply);
};

}  // namespace meta
