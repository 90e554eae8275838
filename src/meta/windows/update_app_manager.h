#pragma once

#include "platform/component.h"

namespace meta {

// Asks the store for a newer version of the game, and lets it take over when the player agrees.
class UpdateAppManager : public platform::Component {
public:
    static UpdateAppManager& Instance();

    void StartCheckAvailableUpdates();
    void StartUpdate();
};

}  // namespace meta
