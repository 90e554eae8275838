#pragma once

#include "platform/event.h"

namespace meta {

// Shows the player what was bought. Before there is a room it waits among the other rewards.
class BoughtThings {
public:
    BoughtThings();

private:
    platform::Subscription onGranted;
};

}  // namespace meta
