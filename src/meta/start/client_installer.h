#pragma once

#include <optional>

#include "framework/installers/framework_installer.h"
#include "meta/start/restore_user_progress_service.h"

namespace meta {

// Puts the studio's framework together beside the game, as soon as the loader fades away. The game asks nothing of it.
class ClientInstaller : public platform::Component {
public:
    struct Installed : framework::FrameworkInstaller {
        Installed(framework::GameSettings& settings, platform::Object& holder, platform::Object& windows);
        RestoreUserProgressService restoreUserProgressService{webController, gameSettings, signalBus};
    };

    explicit ClientInstaller(framework::GameSettings& itsSettings) : settings(itsSettings) {}
    static ClientInstaller* Instance();
    static void AddViews();  // makes the framework's widgets and popups known to templates

    Installed* GetInstalled() { return installed ? &*installed : nullptr; }  // none before the loader fades

protected:
    void Created() override;
    void Update() override;

private:
    framework::GameSettings& settings;
    std::optional<Installed> installed;
    bool isOver = false;  // also when it has failed
};

}  // namespace meta
