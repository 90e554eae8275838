/*
 * Update asks the StartupManager on the same object whether the application is loaded and, once it
 * is, builds Installed a single time inside this component. The constructor of Installed then adds
 * the game's signals and the welcome popup to the framework's own parts. Instance gives null until
 * Created has run, and GetInstalled gives null until Update has built the installer.
 */
#include "meta/start/client_installer.h"

#include "framework/components.h"
#include "framework/popups/popup_signals.h"
#include "game/settings/game_settings.h"
#include "meta/start/startup_manager.h"
#include "meta/start/welcome_popup.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

namespace meta {
namespace {

platform::Ref<ClientInstaller> shared;

}  // namespace

ClientInstaller* ClientInstaller::Instance() { return shared.Get(); }

void ClientInstaller::AddViews() {
    framework::AddWidgets();
    platform::ComponentTypes::Add<WelcomePopup>();
}

void ClientInstaller::Created() { shared = *this; }

void ClientInstaller::Update() {
    if (isOver || !GetObject().Find<StartupManager>()->IsApplicationLoaded()) return;
    // Set before the work below, so an exception there is not followed by another attempt in each
    // later frame; installed then stays empty.
    isOver = true;
    // StartupManager::Started has read this version by the time the application is loaded, and the
    // installer receives settings that already hold it.
    settings.GameVersion = game::GameSettings::GameVersion();
    installed.emplace(settings, GetObject(), UIManager::Instance().WindowsParent());
}

ClientInstaller::Installed::Installed(framework::GameSettings& theSettings, platform::Object& holder,
                                      platform::Object& windows)
    : FrameworkInstaller(theSettings, holder, windows) {
    signalBus.DeclareSignal<framework::GameLoadingProgressChangedSignal>();
    signalBus.DeclareSignal<framework::GameLoadedSignal>();
    popupManager.Know<WelcomePopup>("Welcome Popup");
    popupManager.DeclareShowPopUpSignal<framework::ShowWelcomePopupSignal, WelcomePopup>();
    signalBus.DeclareSignal<framework::UserProgressRestoredSignal>();
    signalBus.DeclareSignal<framework::RestoreUserProgressSignal>();
    signalBus.DeclareSignal<framework::SendAnalyticsToServerSignal>();
    // Stands last, so the signals above are declared before the token check begins.
    if (authenticationService.HasToken()) authenticationService.StartTokenCheck();  // the game has started anew
}

}  // namespace meta
