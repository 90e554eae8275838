#include "game/boot/analytics_calls.h"

#include "game/profile/identity.h"
#include "game/profile/user_data.h"

namespace game {

void UserData::AnalyticsGained(AnalyticsCall) {
    if (!NeedToLoadOldUserData && LoadedProfile()) CallsGenerated = CallsGenerated() + 1;
}

}  // namespace game
