#include "meta/windows/windows.h"

#include "meta/windows/app_loader_screen.h"
#include "meta/windows/development_logger.h"
#include "meta/windows/loading_screen.h"
#include "meta/windows/notices.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/welcome_dialog.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<AppLoaderScreen> =
    std::tuple{JsonMember{"hintChangeDelay", &AppLoaderScreen::hintChangeDelay}};

template <>
constexpr auto platform::JsonMembers<LoadingScreen> =
    std::tuple{JsonMember{"hideTimingMultiplier", &LoadingScreen::hideTimingMultiplier}};

template <>
constexpr auto platform::JsonMembers<LoadingScreenPart> = std::tuple{
    JsonMember{"showTime", &LoadingScreenPart::showTime},
    JsonMember{"colorTime", &LoadingScreenPart::colorTime},
};

void meta::AddWindows() {
    platform::ComponentTypes::Add<AppLoaderScreen, LoadingScreen, LoadingScreenPart, WelcomeDialog, DevelopmentLogger,
                                  UpdateAppWindow, RestoreProgressWindow, NoInternetPopup, AttentionPopup>();
    UIManager::CreateUpdateAppWindow.Is<UpdateAppWindow>(&UpdateAppWindow::Show);
    UIManager::CreateRestoreProgressWindow.Is<RestoreProgressWindow>(&RestoreProgressWindow::Show);
    UIManager::CreateNoInternetPopup.Is<NoInternetPopup>(&NoInternetPopup::Show);
    UIManager::CreateAttentionPopup.Is<AttentionPopup>(&AttentionPopup::Show);
}
