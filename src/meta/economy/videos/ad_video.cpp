/*
 * Shows one rewarded video at a time and tells the asker how it ended. Init turns the network's
 * events into a few flags; the routine Show waits on these flags step by step, first for the video
 * to close, then for its reward. The result is gathered in showingResult and raised once at the
 * end. Init must have run, and the network must have reported a video, before ShowVideo accepts
 * anything.
 */
#include "meta/economy/videos/ad_video.h"

#include <utility>

#include "game/boot/analytics_calls.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "meta/economy/videos/video_screen.h"
#include "platform/clock.h"
#include "platform/log.h"
#include "platform/services/videos.h"
#include "platform/stage/screen.h"

namespace meta {

using game::AnalyticsCall;
using game::GameSettings;
using services::Videos;
using stage::Screen;
namespace UserData = game::UserData;

namespace {

constexpr std::pair<AdVideoPort::Placement, const char*> Names[]{
    {AdVideoPort::Placement::Default, "DefaultRewardedVideo"},
    {AdVideoPort::Placement::PreLoose, "pre_lose"},
    {AdVideoPort::Placement::Win, "win"},
    {AdVideoPort::Placement::OutOfLives, "out_of_lives"},
    {AdVideoPort::Placement::Daily, "daily"},
    {AdVideoPort::Placement::OfferPopup, "offer_popup"}};

}  // namespace

std::string AdVideo::GetPlacementName(Placement placement) {
    for (const auto& [known, name] : Names)
        if (known == placement) return name;
    // Reached by a placement that has no row in the table above.
    return "Unknown placement";
}

AdVideo::AdVideo()
    : onPaused(Screen::Paused().Subscribe([] { Videos::Here().Pause(true); })),
      onResumed(Screen::Resumed().Subscribe([] { Videos::Here().Pause(false); })) {
    Connect();
}

void AdVideo::Init() {
    // For the level designer the network never starts, so no video becomes available and ShowVideo
    // keeps refusing.
    if (isInited || GameSettings::IsLevelDesigner()) return;
    Videos& network = Videos::Here();
    // The subscriptions come before Start, so nothing the network reports while starting is
    // missed.
    onAvailable = network.AvailabilityChanged.Subscribe([this](bool isAvailable) {
        isVideoAvailable = isAvailable;
        VideoAvailabilityStatusChanged.Raise(isAvailable);
    });
    // Closing says nothing about the reward, so isWaitingForResult stays set and Show goes on to
    // wait for it.
    onClosed = network.Closed.Subscribe([this] { isShowingVideo = false; });
    onRewarded = network.Rewarded.Subscribe([this](const std::string& placement) {
        platform::LogInfo("Video for placement {}: rewarded", placement);
        EndWith(ResultStatus::Rewarded);
    });
    onFailed = network.ShowFailed.Subscribe([this](const std::string& reason) {
        platform::LogInfo("Video for placement error: {}", reason);
        EndWith(ResultStatus::Failed);
    });
    network.Start(GameSettings::SharedManager().installation.adVideoKey);
    platform::LogInfo("AdVideo inited.");
    isInited = true;
}

void AdVideo::EndWith(ResultStatus status) {
    // Both waits end here: a reward or a failure that arrives before the closing also releases the
    // first loop.
    isShowingVideo = isWaitingForResult = false;
    showingResult.status = status;
}

bool AdVideo::ShowVideo(std::function<void(const Result&)> cbFinish, Placement placement) {
    // After a refusal cbFinish is never called, so the caller must look at the returned value.
    if (!CanShowVideo()) return false;
    showVideoTask = platform::StartTask(Show(std::move(cbFinish), placement));
    return true;
}

// The arguments are taken by value because the routine goes on long after its caller's own have
// gone.
platform::Routine AdVideo::Show(std::function<void(const Result&)> cbFinish, Placement placement) {
    const std::string name = GetPlacementName(placement);
    // The subscription lives as long as this routine, so the asker hears of this video and not of
    // later ones.
    const platform::Subscription onFinished = VideoShowingFinished.Subscribe(std::move(cbFinish));
    isShowingVideo = isWaitingForResult = true;
    showingResult = {.status = ResultStatus::NotReady, .placementType = placement};
    UserData::NeedToRegisterNotifications = false;
    UserData::AnalyticsGained(AnalyticsCall::RewardVideoStart, {game::sections::RewardVideo(name)});
    {
        // The block takes the screen down as soon as the video is over, so it doesn't cover the
        // game while the reward is awaited.
        const VideoScreen screen;
        Videos::Here().Show(name);
        while (isShowingVideo) co_await platform::NextStep();
    }
    co_await WaitForReward(name);

    showVideoTask = {};  // who hears of the end may ask for the next one
    UserData::NeedToRegisterNotifications = true;
    UserData::AnalyticsGained(AnalyticsCall::RewardVideoFinished,
                              {game::sections::RewardVideo(name, static_cast<int>(showingResult.status))});
    // A copy is raised, as a listener that starts the next video resets showingResult while others
    // are still being told.
    VideoShowingFinished.Raise(Result(showingResult));
}

// It may still come when the video has closed.
platform::Routine AdVideo::WaitForReward(std::string placementName) {
    constexpr double Longest = 3;
    // After a reward or a failure the flag is already down and the loop doesn't run at all.
    // Otherwise it adds up the time of each step until 3 is reached, and silence counts as a
    // failure.
    for (double waited = 0; isWaitingForResult && waited < Longest; waited += platform::Clock::Delta())
        co_await platform::NextStep();
    if (!isWaitingForResult) co_return;
    platform::LogInfo("Video for placement {}: timeout done", placementName);
    EndWith(ResultStatus::Failed);
}

}  // namespace meta
