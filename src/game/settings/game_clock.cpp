/*
 * Rounds the wall clock down to whole seconds: 1.9 gives 1.
 */
#include "game/settings/game_clock.h"

#include "platform/wall_clock.h"

namespace game {

std::int64_t PlainTimestamp() {
    return std::chrono::floor<std::chrono::seconds>(platform::WallClock::Now()).time_since_epoch().count();
}

}  // namespace game
