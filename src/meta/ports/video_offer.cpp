/*
 * Links a video offer to the ad port: it can be watched when the port has a video and the profile
 * still allows the placement, and VideoChanges has the offer looked at again when that may have
 * changed.
 */
#include "meta/ports/video_offer.h"

#include "game/profile/ad_limits.h"
#include "meta/ports/ad_video_port.h"
#include "platform/log.h"

namespace meta {

namespace UserData = game::UserData;

bool VideoOffer::CanBeWatched() const {
    return AdVideoPort::Current().CanShowVideo() && UserData::IsAvailableReward(placement);
}

bool VideoOffer::IsAvailable() const { return CanBeWatched() && UserData::IsAdsAvailable(); }

void VideoOffer::Watch(std::function<void()> onRewarded) const {
    // Asked again because the video may have gone since the offer was drawn; onRewarded is then
    // not called.
    if (!CanBeWatched()) return platform::LogInfo("Reward isn't available anymore");
    AdVideoPort::Current().ShowVideo(
        [onRewarded = std::move(onRewarded)](const AdVideoPort::Result& result) {
            if (result.IsRewarded()) onRewarded();
        },
        placement);
}

void VideoChanges::Follow(const std::function<void()>& look) {
    onFinished = AdVideoPort::VideoShowingFinished.Subscribe([look](const AdVideoPort::Result&) { look(); });
    onAvailable = AdVideoPort::VideoAvailabilityStatusChanged.Subscribe([look](bool) { look(); });
    look();
}

}  // namespace meta
