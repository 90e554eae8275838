#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "meta/ports/open_port.h"
#include "platform/event.h"
#include "platform/named_enum.h"

namespace meta {

// Videos that reward who watches them, one at a time. As long as nobody shows any, none can be watched.
class AdVideoPort : public OpenPort<AdVideoPort> {
public:
    using Placement = game::AdVideoCfg::PlacementType;
    NAMED_MEMBER_ENUM(ResultStatus, DummyStarted = -2, Failed = -1, NotReady = 0, Rewarded = 1);
    struct Result {
        ResultStatus status = ResultStatus::NotReady;
        Placement placementType = Placement::Default;
        bool IsRewarded() const { return status == ResultStatus::Rewarded; }
    };

    static inline platform::Event<const Result&> VideoShowingFinished;   // whatever came of it
    static inline platform::Event<bool> VideoAvailabilityStatusChanged;  // there is one now, or none any more

    virtual void Init() {}                               // with each level
    virtual bool CanShowVideo() const { return false; }  // there is one, and none is shown

    // False when none can be shown; then nobody is told of an end. Who asked may be gone when a video ends.
    virtual bool ShowVideo(std::function<void(const Result&)> /*cbFinish*/, Placement /*placement*/) { return false; }
};

}  // namespace meta
