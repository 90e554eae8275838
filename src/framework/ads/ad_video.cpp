/*
 * Shows one rewarded video at a time and reports how it ended. AdVideoManager subscribes to the
 * network's events, which set static flags; the routine Show, started by ShowVideo, watches those
 * flags step by step until the video is gone and its result is known or given up. Tell then hands
 * the result to the caller's handler and to the VideoShowingFinished event. ShowVideo needs Init
 * first, because the routine runs on the manager.
 */
#include "framework/ads/ad_video.h"

#include "platform/clock.h"
#include "platform/log.h"
#include "platform/object.h"
#include "platform/services/videos.h"
#include "platform/stage/screen.h"

namespace framework {
namespace {

using services::Videos;

template <typename... Args>
void Note(fmt::format_string<Args...> text, Args&&... args) {
    if (AdVideo::IsDebugLogEnabled) platform::LogInfo(text, std::forward<Args>(args)...);
}

}  // namespace

void AdVideoManager::Created() {
    Videos& network = Videos::Here();
    onAvailable = network.AvailabilityChanged.Subscribe(&AdVideo::OnAvailabilityChanged);
    // Closing ends only the first wait in Show; the result may still follow, so isWaitingForResult
    // stays as it is.
    onClosed = network.Closed.Subscribe([] { AdVideo::isShowingVideo = false; });
    onRewarded = network.Rewarded.Subscribe(&AdVideo::OnRewarded);
    onFailed = network.ShowFailed.Subscribe(&AdVideo::OnShowFailed);
    onPaused = stage::Screen::Paused().Subscribe([] { Videos::Here().Pause(true); });
    onResumed = stage::Screen::Resumed().Subscribe([] { Videos::Here().Pause(false); });
}

void AdVideoManager::Destroyed() {
    // These are static and outlast the component; a task left here would keep CanShowVideo false.
    AdVideo::isVideoAvailable = AdVideo::isShowingVideo = AdVideo::isWaitingForResult = false;
    AdVideo::showVideoTask = {};
}

void AdVideo::Init(const std::string& appKey, platform::Object& owner) {
    manager = owner.Add<AdVideoManager>();
    Videos::Here().Start(appKey);
    Videos::Here().CheckIntegration();
    Note("AdVideo initialized.");
}

// ---- What the network tells

void AdVideo::OnAvailabilityChanged(bool isAvailable) {
    isVideoAvailable = isAvailable;
    VideoAvailabilityStatusChanged.Raise(isAvailable);
}

void AdVideo::OnRewarded(const std::string& placement) {
    Note("Video for placement {}: rewarded", placement);
    EndWith(Status::Rewarded);
}

void AdVideo::OnShowFailed(const std::string& reason) {
    Note("Video for placement error: {}", reason);
    EndWith(Status::Failed);
}

void AdVideo::EndWith(Status status) {
    // Clearing both flags lets Show pass both its waits, even if the result comes before the video
    // is closed.
    isShowingVideo = isWaitingForResult = false;
    showShowResult.Status = status;
}

void AdVideo::Tell(const FinishHandler& onFinish) {
    const ShowResult result = showShowResult;  // a handler may show the next video, which resets showShowResult
    if (onFinish) onFinish(result);
    VideoShowingFinished.Raise(result);
}

// ---- One showing

bool AdVideo::ShowVideo(const std::string& placement, StartHandler onStart, FinishHandler onFinish) {
    if (!CanShowVideo() || !manager) return false;
    showShowResult = {placement, Status::NotReady};
    showVideoTask = manager->Start(Show(placement, std::move(onStart), std::move(onFinish)));
    return true;
}

platform::Routine AdVideo::Show(std::string placement, StartHandler onStart, FinishHandler onFinish) {
    constexpr double LongestWait = 3;
    // Set before the network is asked, so that a failure it reports within the call is not
    // overwritten.
    isShowingVideo = isWaitingForResult = true;
    Videos::Here().Show(placement);
    if (onStart) onStart();
    while (isShowingVideo) co_await platform::NextStep();
    // With steps of 0.5 seconds a missing result is awaited for six steps, then counts as Failed.
    for (double waited = 0; isWaitingForResult && waited < LongestWait; waited += platform::Clock::Delta())
        co_await platform::NextStep();
    if (isWaitingForResult) {
        Note("Video for placement {}: timeout done", placement.empty() ? "DefaultRewardedVideo" : placement);
        EndWith(Status::Failed);
    }
    // Cleared before Tell, or CanShowVideo would refuse a handler that shows the next video.
    showVideoTask = {};
    Tell(onFinish);
}

void AdVideo::SimulateVideoShowingResult(const std::string& placement, const StartHandler& onStart,
                                         const FinishHandler& onFinish, Status status) {
    if (IsDebugLogEnabled) platform::LogWarning("The video for placement {} is simulated", placement);
    if (onStart) onStart();
    if (status == Status::Rewarded)
        OnRewarded(placement);
    else
        OnShowFailed("simulated error");
    // EndWith set only the status, so the placement is filled in here; a simulated NotReady, which
    // went through OnShowFailed, also gets its own status back.
    showShowResult = {placement, status};
    Tell(onFinish);
}

}  // namespace framework
