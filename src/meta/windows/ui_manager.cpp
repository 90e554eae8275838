/*
 * Keeps the curtain and the edit circle between calls, so that a later call can reuse, replace or
 * remove what an earlier one opened. Both, like the welcome window, are spawned from the UI pool
 * under WindowsParent(). The room is reached through RoomPort, and without one the zoom calls do
 * nothing.
 */
#include "meta/windows/ui_manager.h"

#include <algorithm>

#include "game/settings/game_settings.h"
#include "meta/ports/room_port.h"
#include "meta/windows/entrance/app_loader_screen.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "ui/popups/base_popup.h"

namespace meta {
namespace {

constexpr double HighestEditCircle = 270;

platform::Ref<UIManager> shared;

}  // namespace

UIManager& UIManager::Instance() { return shared ? *shared : Object::Make("UIManager").Add<UIManager>(); }

void UIManager::Created() { shared = *this; }

// A developer holds the left Shift key to see things five times as fast.
void UIManager::Update() {
    if (!RoomPort::Current() || !game::GameSettings::UseCheats()) return;
    if (stage::Keys::WentDown("Left Shift")) platform::Clock::SetScale(5);
    if (stage::Keys::WentUp("Left Shift")) platform::Clock::SetScale(1);
}

bool UIManager::HasPlayerOpenedAny() {
    return WindowsParent().FindBelow<ui::BasePopup>() || CreateRoomItemVariantsPanel.Current() ||
           CreateSideMenu.Current();
}

// ---- The curtain

LoadingScreen& UIManager::CreateLoadingScreen() {
    if (!curLoadingScreen)
        curLoadingScreen = UIPool().Spawn<LoadingScreen>("Loading Screen"_template, &WindowsParent());
    // Windows spawned since the curtain closed would come after it among the siblings, so a reused
    // one is moved to the end again.
    ShowLoadingScreenLastSibling();
    return *curLoadingScreen;
}

double UIManager::HideLoadingScreen(Callback onWindowHided) {
    // The field is emptied before the curtain opens: a second call finds none, answers 0 and drops
    // its callback uncalled, while CreateLoadingScreen() spawns a new one.
    const auto opening = std::exchange(curLoadingScreen, {});
    return opening ? opening->Hide(std::move(onWindowHided)) : 0;
}

void UIManager::ShowLoadingScreenLastSibling() {
    if (curLoadingScreen) curLoadingScreen->GetObject().SetPlaceAmongSiblings(Object::Last);
}

// ---- The welcome window

WelcomeDialog& UIManager::CreateWelcomeWindow() {
    return *UIPool().Spawn<WelcomeDialog>("Welcome Window"_template, &WindowsParent());
}

WelcomeDialog& UIManager::CreateDownloadHandlerWindow() {
    if (AppLoaderScreen* loader = AppLoaderScreen::Instance()) loader->LetWindowsOver();
    return CreateWelcomeWindow();
}

// ---- Others

void UIManager::HideSettingsPopup() {
    CreateMetaSettings.Hide();
    CreateM3Settings.Hide();
}

void UIManager::HideLevelWindows() {
    CreateM3Settings.Hide();
    CreateBuyBoosterPopup.Hide();
    CreateBoosterHelpPopup.Hide();
}

Spawned<> UIManager::CreateEditProgressCircle(Object& detector, Callback stopHold) {
    if (curEditCircle) {
        // Read before the circle is despawned. If it was seen, the call ends with the old hold
        // stopped, the circle removed and nothing returned; one that is there but inactive makes
        // way for a new circle.
        const bool wasSeen = curEditCircle->IsActive();
        if (curDetector) stopHoldOfDetector();
        RemoveEditProgressCircle();
        if (wasSeen) return {};
    }
    curDetector = detector;
    stopHoldOfDetector = std::move(stopHold);
    curEditCircle = UIPool().Spawn("Edit Mode Progress Circle"_template, &WindowsParent());
    if (!curEditCircle) return {};
    const Vector2 finger = WindowsParent().ToLocal(stage::Pointer::Position());
    // With the offset of 50, a finger at y 100 puts the circle at 150, while one at 240 puts it at
    // 270 instead of 290.
    curEditCircle->SetPosition({finger.x, std::min(finger.y + editCircleOffset, HighestEditCircle)});
    return curEditCircle;
}

void UIManager::RemoveEditProgressCircle() {
    if (curEditCircle) UIPool().Despawn(*curEditCircle);
}

void UIManager::ZoomCameraToCenter(double time) {
    if (RoomPort* room = RoomPort::Current()) room->ZoomCameraToCenter(time);
}

void UIManager::UnzoomCameraToCenter() {
    if (RoomPort* room = RoomPort::Current()) room->UnzoomCameraToCenter();
}

}  // namespace meta
