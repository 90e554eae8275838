#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "platform/event.h"

namespace meta {

// A video that a window offers. Its placement may be used so many times a day.
struct VideoOffer {
    game::AdVideoCfg::PlacementType placement;

    bool CanBeWatched() const;                           // now
    bool IsAvailable() const;                            // the same, but not for beginners or on old devices
    void Watch(std::function<void()> onRewarded) const;  // calls onRewarded only when it was watched to its end
};

// For who shows whether there is a video. `look` is called at once, whenever a video has ended, and when there is one
// again or none any more.
class VideoChanges {
public:
    void Follow(const std::function<void()>& look);
    void Stop() { onFinished.End(), onAvailable.End(); }

private:
    platform::Subscription onFinished, onAvailable;
};

}  // namespace meta
