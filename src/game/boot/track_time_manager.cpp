/*
 * Adds up ticks while counting is on and a place is known, and reports the sum under that place's
 * name when the place changes or a report is asked for.
 */
#include "game/boot/track_time_manager.h"

#include <array>
#include <string_view>

#include "game/profile/profile_store.h"

namespace game {
namespace {

// Indexed by the number of the TrackTimeStateType, so the order has to follow Meta, Match3,
// Dialogs.
constexpr std::array<std::string_view, 3> screenNames = {"meta_duration", "match3_duration", "dialog_duration"};
constexpr double longestGlance = 1;  // seconds that nobody needs to hear of

}  // namespace

TrackTimeManager::TrackTimeManager(TimersManager& tick)
    : onTick(tick.OnTimerUpdate.Subscribe([this](double elapsed) {
          if (isActive && state) timer += elapsed;
      })) {
    current = this;
}

TrackTimeManager::~TrackTimeManager() {
    if (current == this) current = nullptr;
}

void TrackTimeManager::ChangeState(TrackTimeStateType type) {
    if (state == type || !platform::IsMember(type)) return;
    // Must come before the new state is set, or the time would be booked to the wrong place.
    SendCurrentState();
    state = type;
}

void TrackTimeManager::SendCurrentState() {
    if (state && timer > longestGlance)
        ProfileStore::Current()->Host().OnTimeTracked(screenNames.at(static_cast<std::size_t>(*state)),
                                                      static_cast<int>(timer));
    timer = 0;
}

}  // namespace game
