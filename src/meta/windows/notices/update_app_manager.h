#pragma once

#include "platform/component.h"
#include "platform/services/updates.h"

namespace meta {

// Asks the store whether there is a newer game that it may put in place at once, and has it do so when the player wants
// it. It asks until the store has answered, and updates until the new game has taken over.
class UpdateAppManager : public platform::Component {
public:
    static UpdateAppManager& Instance();  // makes itself when there is none

    void StartCheckAvailableUpdates();
    void StartUpdate();

protected:
    void Created() override;

private:
    platform::Routine Check();
    platform::Routine AskForUpdate();

    services::UpdateInfo updateInfo;
    platform::Running checkUpdateCor, updateCor;
};

}  // namespace meta
