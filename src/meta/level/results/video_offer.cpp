/*
 * Tells whether a popup may offer a video at its placement, and plays it. Watch asks the port and
 * the reward limit again, since either may have changed after the button was shown, and passes on
 * only a rewarded ending.
 */
#include "meta/level/results/video_offer.h"

#include "game/profile/ad_limits.h"
#include "meta/ports/ad_video_port.h"
#include "platform/log.h"

namespace meta {

namespace UserData = game::UserData;

bool VideoOffer::IsAvailable() const {
    return AdVideoPort::Current().CanShowVideo() && UserData::IsAvailableReward(placement) &&
           UserData::IsAdsAvailable();
}

void VideoOffer::Watch(std::function<void()> onRewarded) const {
    if (!AdVideoPort::Current().CanShowVideo() || !UserData::IsAvailableReward(placement))
        return platform::LogInfo("Reward isn't available anymore");
    AdVideoPort::Current().ShowVideo(
        [onRewarded = std::move(onRewarded)](bool isRewarded) {
            if (isRewarded) onRewarded();
        },
        placement);
}

}  // namespace meta
