/*
 * Declares a static front for showing rewarded videos and the component that connects it to the ad
 * network. Callers ask CanShowVideo, call ShowVideo and learn the outcome from their finish
 * handler or from VideoShowingFinished. The private flags are shared by the network's callbacks,
 * which write them, and the routine Show, which waits on them.
 */
#pragma once

#include <functional>
#include <string>

#include "platform/component.h"
#include "platform/event.h"
#include "platform/named_enum.h"

namespace framework {

// The framework's own way to rewarded videos. The game shows its videos by meta::AdVideo.
class AdVideo {
public:
    // NotReady is what a result holds while its video runs; a real showing ends as Rewarded or
    // Failed.
    NAMED_MEMBER_ENUM(Status, NotReady = 0, Rewarded = 1, Failed = 2);
    struct ShowResult {
        std::string Placement;
        AdVideo::Status Status;
    };
    using StartHandler = std::function<void()>;
    using FinishHandler = std::function<void(const ShowResult&)>;

    static void Init(const std::string& appKey, platform::Object& owner);
    static bool IsVideoAvailable() { return isVideoAvailable; }
    // The task is held from the start of a showing until just before its result is told, so a
    // second video is refused meanwhile.
    static bool CanShowVideo() { return isVideoAvailable && !showVideoTask; }
    // When it returns false, neither handler is called.
    static bool ShowVideo(const std::string& placement, StartHandler onStart, FinishHandler onFinish);

    // As if a video had ended with that result, for developers.
    static void SimulateVideoShowingSuccess(const std::string& placement, const StartHandler& onStart,
                                            const FinishHandler& onFinish) {
        SimulateVideoShowingResult(placement, onStart, onFinish, Status::Rewarded);
    }
    static void SimulateVideoShowingFailed(const std::string& placement, const StartHandler& onStart,
                                           const FinishHandler& onFinish) {
        SimulateVideoShowingResult(placement, onStart, onFinish, Status::Failed);
    }
    // Runs both handlers before it returns, and needs neither an available video nor the manager.
    static void SimulateVideoShowingResult(const std::string& placement, const StartHandler& onStart,
                                           const FinishHandler& onFinish, Status status);

    static inline bool IsDebugLogEnabled = false;
    static inline platform::Event<bool> VideoAvailabilityStatusChanged;
    static inline platform::Event<const ShowResult&> VideoShowingFinished;

private:
    friend class AdVideoManager;
    static platform::Routine Show(std::string placement, StartHandler onStart, FinishHandler onFinish);
    static void OnAvailabilityChanged(bool isAvailable);
    static void OnRewarded(const std::string& placement);
    static void OnShowFailed(const std::string& reason);
    static void EndWith(Status status);
    static void Tell(const FinishHandler& onFinish);

    static inline bool isVideoAvailable = false;
    static inline bool isShowingVideo = false;
    // May stay true after isShowingVideo has turned false, while a closed video's result is still
    // due.
    static inline bool isWaitingForResult = false;
    static inline platform::Running showVideoTask;
    static inline platform::Ref<class AdVideoManager> manager;
    // Shared by successive showings; Tell therefore passes on a copy.
    static inline ShowResult showShowResult{};
};

// Runs AdVideo's routines and hears what the ad network tells, as long as its object lives.
class AdVideoManager : public platform::Component {
protected:
    void Created() override;
    void Destroyed() override;

private:
    platform::Subscription onAvailable, onClosed, onRewarded, onFailed, onPaused, onResumed;
};

}  // namespace framework
