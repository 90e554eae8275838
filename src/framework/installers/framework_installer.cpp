/*
 * Builds the parts of the framework around one signal bus. The constructor adds the components to
 * the two objects, then gives the popup manager the bus, declares the signals and starts what
 * needs a first call.
 */
#include "framework/installers/framework_installer.h"

#include "framework/ads/ad_video.h"
#include "framework/popups/popup_signals.h"

namespace framework {
namespace {

template <typename... Signals>
void Declare(SignalBus& bus) {
    (bus.DeclareSignal<Signals>(), ...);
}

}  // namespace

// The web controller can take userData and signalBus here, as the class declares both before it
// and they are already built.
FrameworkInstaller::FrameworkInstaller(GameSettings& settings, platform::Object& holder, platform::Object& windows)
    : gameSettings(settings),
      audioManager(holder.Add<AudioManager>()),
      popupManager(windows.Add<PopupManager>()),
      uiManager(holder.Add<UiManager>()),
      webController(holder.Add<WebController>(gameSettings, userData, signalBus)) {
    popupManager.Construct(signalBus);
    Declare<UserDataChangedSignal, CloseAllPopupsSignal, SendDataToServerSignal, AnalyticsCallGeneratedSignal,
            SessionExpiredSignal, ServerRequestPerformedSignal, ServerApiErrorSignal, UpdateAddressablesSignal>(
        signalBus);
    if (!gameSettings.AdVideoKey.empty()) AdVideo::Init(gameSettings.AdVideoKey, holder);
    TimeManager::Initialize(platform::WallClock::Now(), holder);
    analytics.Initialize();
}

}  // namespace framework
