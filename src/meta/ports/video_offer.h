#pragma once

#include <functional>

#include "game/settings/vocabulary.h"
#include "platform/event.h"

namespace meta {

// A video that a window offers, at its own place, which may be used so many times a day.
struct VideoOffer {
    game::AdVideoCfg::PlacementType placement;

    bool CanBeWatched() const;                           // now
    bool IsAvailable() const;                            // and to this player
    void Watch(std::function<void()> onRewarded) const;  // nobody hears of one that was not watched to its end
};

// For who shows whether there is a video: has him look now, and whenever one has ended, or the first comes or the last
// goes.
class VideoChanges {
public:
    void Follow(const std::function<void()>& look);
    void Stop() { onFinished.End(), onAvailable.End(); }

private:
    platform::Subscription onFinished, onAvailable;
};

}  // namespace meta
