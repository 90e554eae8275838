#pragma once

#include <cstdint>

#include "game/calls/analytics_call.h"
#include "game/calls/sections.h"
#include "platform/event.h"

namespace game::UserData {

// A call of the studio's analytics, with what is special about it. It reaches nobody outside; the number of calls is
// told with all other analytics. None is made while the copy in the cloud may still replace the profile.
void AnalyticsGained(AnalyticsCall call, const CallSections& about = {});
inline platform::Event<const CallObject&> CallGenerated;  // for those who want to see them

CallObject GenerateCall(AnalyticsCall call, std::int64_t timestamp, const CallSections& about);  // -1 is now

// What the sections ask about the player.
sections::Level PlayersAttempt(M3LevelKind kind, int levelIndex);
sections::Room PlayersRoom();

}  // namespace game::UserData
