#pragma once

#include <functional>

#include "game/settings/vocabulary.h"

namespace meta {

// A video that a popup of a level offers, at its own place.
struct VideoOffer {
    game::AdVideoCfg::PlacementType placement;

    bool IsAvailable() const;
    void Watch(std::function<void()> onRewarded) const;  // nobody hears of one that was not watched to its end
};

}  // namespace meta
