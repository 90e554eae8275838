/*
 * Connects window classes with the names by which the rest of the program reaches them. AddWindows
 * registers the components for templates, then ties entries of the window table to a class and to
 * the call that shows it. The JsonMembers lists name the fields that can be read from data, and
 * VolumeWords adds a word that only volume sliders understand.
 */
#include "meta/windows/windows.h"

#include "meta/windows/entrance/app_loader_screen.h"
#include "meta/windows/entrance/loading_screen.h"
#include "meta/windows/entrance/welcome_dialog.h"
#include "meta/windows/hints/pointing_finger.h"
#include "meta/windows/hints/tooltip_dialog.h"
#include "meta/windows/hints/tutorial_panel.h"
#include "meta/windows/notices/development_logger.h"
#include "meta/windows/notices/notices.h"
#include "meta/windows/notices/settings_popup.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"
#include "ui/components.h"

using namespace meta;
using platform::JsonMember;

// These specialisations must stand before the first use of JsonMembers for their type, so they
// come ahead of AddWindows.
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

namespace {

constexpr platform::TemplateWord<VolumeSlider> VolumeWords[]{
    {"sets", [](auto& slider, auto& value) {
         // The text has to be the name of a member of Setting. The line after the check reads
         // named without another test, so it counts on Fail not coming back.
         const auto named = platform::MemberNamed<VolumeSlider::Setting>(value.Text());
         if (!named) value.Fail("sound or music");
         slider.setting = *named;
     }}};

}  // namespace

void meta::AddWindows() {
    ui::AddWidgets();
    platform::ComponentTypes::Add<AppLoaderScreen, LoadingScreen, LoadingScreenPart, WelcomeDialog, DevelopmentLogger,
                                  UpdateAppWindow, RestoreProgressWindow, NoInternetPopup, AttentionPopup,
                                  SettingsPopup, TooltipDialog, TutorialPanel, PointingFinger>();
    platform::ComponentTypes::Add<VolumeSlider>(VolumeWords);
    platform::ComponentTypes::Add<SettingsButton>();
    UIManager::CreateUpdateAppWindow.Is<UpdateAppWindow>(&UpdateAppWindow::Show);
    UIManager::CreateRestoreProgressWindow.Is<RestoreProgressWindow>(&RestoreProgressWindow::Show);
    UIManager::CreateNoInternetPopup.Is<NoInternetPopup>(&NoInternetPopup::Show);
    UIManager::CreateAttentionPopup.Is<AttentionPopup>(&AttentionPopup::Show);

    using OpenPoint = SettingsPopup::SettingsOpenPoint;
    // Both settings entries open the same class from the same view; the open point is what tells
    // the popup where it is.
    UIManager::CreateMetaSettings.Is<SettingsPopup>([](auto& popup) { popup.Show(OpenPoint::meta); });
    UIManager::CreateM3Settings.Is<SettingsPopup>([](auto& popup) { popup.Show(OpenPoint::match3); });

    UIManager::Tooltip.Is<TooltipDialog>(&TooltipDialog::Show);
    // Shares its class with Tooltip, but goes through ShowAt because its first argument is a
    // position.
    UIManager::TutorialTooltip.Is<TooltipDialog>(&TooltipDialog::ShowAt);
    UIManager::TutorialPanel.Is<TutorialPanel>(
        [](auto& panel, Object& unmaskRect, TutorialMaskType type, double startScale, double endScale) {
            // Two calls are needed here, so a lambda stands in for the single member function used
            // above. The mask is set up before its scaling starts.
            panel.Show(unmaskRect, type);
            panel.StartScaleSequence(startScale, endScale, 1);
        });
}
