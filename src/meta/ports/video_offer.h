#pragma once

#include <functional>

#include "game/settings/vocabulary.h"

namespace meta {

// A video that a window offers, at its own place, which may be used so many times a day.
struct VideoOffer {
    game::AdVideoCfg::PlacementType placement;

    bool CanBeWatched() const;                           // now
    bool IsAvailable() const;                            // and to this player
    void Watch(std::function<void()> onRewarded) const;  // nobody hears of one that was not watched to its end
};

}  // namespace meta
