#pragma once

#include <functional>
#include <string>

#include "meta/ports/ad_video_port.h"
#include "platform/routine.h"

namespace meta {

// Has the ad network show its videos. It lives as long as the program: whoever asked for a video may have closed when
// its reward comes.
class AdVideo : public AdVideoPort {
public:
    AdVideo();

    void Init() override;  // starts the network, once
    bool IsVideoAvailable() const { return isVideoAvailable; }
    bool CanShowVideo() const override { return isVideoAvailable && !showVideoTask; }
    bool ShowVideo(std::function<void(const Result&)> cbFinish, Placement placement) override;
    const Result& LastShowingStatus() const { return showingResult; }

    static std::string GetPlacementName(Placement placement);  // as the network knows it

private:
    platform::Routine Show(std::function<void(const Result&)> cbFinish, Placement placement);
    platform::Routine WaitForReward(std::string placementName);
    void EndWith(ResultStatus status);

    bool isInited = false;
    bool isVideoAvailable = false;
    bool isShowingVideo = false;
    bool isWaitingForResult = false;
    platform::Running showVideoTask;
    Result showingResult;
    platform::Subscription onAvailable, onClosed, onRewarded, onFailed, onPaused, onResumed;
};

}  // namespace meta
