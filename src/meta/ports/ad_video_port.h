#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "meta/ports/open_port.h"
#include "platform/event.h"

namespace meta {

// Videos that reward who watches them. As long as nobody shows any, none can be watched.
class AdVideoPort : public OpenPort<AdVideoPort> {
public:
    using Placement = game::AdVideoCfg::PlacementType;

    static inline platform::Event<Placement> VideoShowingFinished;  // whatever came of it

    virtual void Init() {}  // with each level
    virtual bool CanShowVideo() const { return false; }
    virtual bool ShowVideo(std::function<void(bool isRewarded)> /*onFinished*/, Placement /*placement*/) {
        return false;
    }
};

}  // namespace meta
