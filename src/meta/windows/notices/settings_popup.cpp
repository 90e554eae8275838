/*
 * Prepares the settings popup and answers its buttons. Show decides which buttons there are, has
 * both sliders take their stored volumes and folds the info line away, so that each opening starts
 * from the same state. OnInfoClicked then flips that line, and OnContactUsClicked opens a mail to
 * the address from the launch settings.
 */
#include "meta/windows/notices/settings_popup.h"

#include "game/settings/game_settings.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/notices/support_line.h"
#include "platform/stage/links.h"

namespace meta {
namespace {

constexpr double ClosedInfoHeight = 184;
constexpr double OpenInfoHeight = 270;

const std::string& SupportAddress() { return game::GameSettings::SharedManager().launch.supportAddress; }

}  // namespace

void SettingsPopup::Show(SettingsOpenPoint openFrom) {
    match3Buttons->SetActive(openFrom == SettingsOpenPoint::match3);
    contactButton->SetActive(!SupportAddress().empty());
    sound->TakeStored();
    music->TakeStored();
    // Comes after both buttons are set, as it reads their flags; with neither of them the footer
    // goes too.
    footerRect->GetObject().SetActive(match3Buttons->IsActiveSelf() || contactButton->IsActiveSelf());
    isInfoOpened = false;
    footerRect->size.y = ClosedInfoHeight;
    userIdText->GetObject().SetActive(false);
    userIdText->SetText(SupportLine());
    SetOpenPosition(RoomHudPort::Current().SettingsButtonPlace());
    CalculatePivot();
    BaseShowAnim();
}

void SettingsPopup::OnInfoClicked() {
    isInfoOpened = !isInfoOpened;
    userIdText->GetObject().SetActive(isInfoOpened);
    // The text switches at once, while the footer takes half a second to reach 270 or 184.
    platform::ChangeTo([this] { return footerRect->size.y; }, isInfoOpened ? OpenInfoHeight : ClosedInfoHeight,
                       [this](double height) { footerRect->size.y = height; })
        .Over(0.5)
        .SetTarget(*this)
        .Play();
}

void SettingsPopup::OnContactUsClicked() {
    stage::Links::Open("mailto:" + SupportAddress() + "?subject=" + stage::Links::AsText(game::GameSettings::UserID()));
}

}  // namespace meta
