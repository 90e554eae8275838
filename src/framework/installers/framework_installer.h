#pragma once

#include "framework/analytics/analytics.h"
#include "framework/audio/audio_manager.h"
#include "framework/elements/ui_manager.h"
#include "framework/popups/popup_manager.h"
#include "framework/web/services/addressables_service.h"
#include "framework/web/services/authentication_service.h"
#include "framework/web/services/data_services.h"

namespace framework {

// Everything that the framework consists of, once each, in the order in which one needs another. None of it asks the
// studio's server for anything until it is told to.
struct FrameworkInstaller {
    // All that works by itself lives on the holder, which has to stay switched on. Popups open in the layer of windows.
    FrameworkInstaller(GameSettings& settings, platform::Object& holder, platform::Object& windows);
    FrameworkInstaller(const FrameworkInstaller&) = delete;
    FrameworkInstaller& operator=(const FrameworkInstaller&) = delete;

    GameSettings& gameSettings;
    SignalBus signalBus;
    AudioManager& audioManager;
    PopupManager& popupManager;
    UiManager& uiManager;
    client::UserData userData{signalBus, std::make_unique<ProfileV1>()};
    WebController& webController;
    TimeService timeService{webController, gameSettings, signalBus};
    ServerUserDataService serverUserDataService{webController, gameSettings, signalBus};
    AddressablesService addressablesService{webController, gameSettings, signalBus};
    AuthenticationService authenticationService{webController, gameSettings, signalBus, userData};
    PrizeService prizeService{webController, gameSettings, signalBus};
    Analytics analytics{signalBus, webController, userData, gameSettings};
};

}  // namespace framework
