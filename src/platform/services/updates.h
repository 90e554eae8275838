#pragma once

#include "platform/named_enum.h"
#include "platform/services/request.h"
#include "platform/services/service.h"

namespace services {

NAMED_ENUM(UpdateResult, Updated, Cancelled, Failed);

struct UpdateInfo {
    bool isAvailable = false;
    bool isImmediateAllowed = false;  // the store may take over the screen at once
};

// The store's updates of the game itself.
class Updates : public Service<Updates> {
public:
    virtual Request<UpdateInfo> Look() = 0;
    virtual Request<UpdateResult> UpdateNow(const UpdateInfo& info) = 0;  // downloaded packs may go to make room
};

}  // namespace services
