/*
 * Plays videos as mere waits and raises the events that a real one would. SetAvailable and Start
 * tell what is on offer, and Show ends either in ShowFailed or in Closed, with Rewarded if the
 * video was watched.
 */
#include "platform/services/local/local_videos.h"

#include "platform/log.h"

namespace services {
namespace {

constexpr double Length = 1;

}  // namespace

void LocalVideos::Start(const std::string&) {
    Note("start");
    isStarted = true;
    TellAvailability();
}

void LocalVideos::SetAvailable(bool isNowAvailable) {
    isAvailable = isNowAvailable;
    // Before the start nothing is told; Start() then tells the state as it stands.
    if (isStarted) TellAvailability();
}

void LocalVideos::TellAvailability() {
    After(0, [this] { AvailabilityChanged.Raise(isAvailable); });
}

void LocalVideos::Show(const std::string& placement) {
    Note("show", {{"placement", placement}});
    if (!isAvailable || !IsOnline() || next.fails || next.value == Result::Failed) {
        After(0, [this] { ShowFailed.Raise("The video can't be shown"); });
        return;
    }
    // The outcome is settled when the video begins. With a delay of 0 the reward comes just before
    // Closed; with 3 the video closes after 1 second and the reward follows at 4.
    After(Length, [this, placement, isWatched = next.value == Result::Watched, late = next.delay] {
        const auto reward = [this, placement] { Rewarded.Raise(placement); };
        if (isWatched && late <= 0) reward();
        Closed.Raise();
        if (isWatched && late > 0) After(late, reward);
    });
}

void LocalVideos::Pause(bool isPaused) { Note("pause", {{"isPaused", isPaused}}); }

void LocalVideos::CheckIntegration() {
    Note("check integration");
    platform::LogInfo("Videos are {}, {}", isStarted ? "started" : "not started",
                      isAvailable ? "available" : "not available");
}

}  // namespace services
