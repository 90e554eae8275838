/*
 * Joins a popup of the framework with the game's entrance to the room. Show clears the state and
 * hides the room's buttons; DownloadDependencies logs in first where that is needed; EnterRoom
 * starts the room's tutorial and hides the popup. The hide animation ends by applying cached
 * rewards, if asked for, and raising Hidden.
 */
#include "meta/start/welcome_popup.h"

#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/ports/start_port.h"
#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::GameSettings;

void WelcomePopup::Show(const framework::ShowWelcomePopupSignal& signal) {
    Reset();
    HideRoomButtons();
    SignalPopup::Show(signal);
}

// It is there at once, and lets the room shine through.
void WelcomePopup::RunShowAnimation() {
    group->SetColor({});
    group->SetTakesTouch(true);
    contentHolder->SetScale(1);
}

void WelcomePopup::RunHideAnimation() {
    FadeInRoomButtons();
    group->SetTakesTouch(false);  // from now on touches reach the room
    platform::Fade(*group, 0)
        .Over(FadeTime)
        .OnComplete([this] {
            // Read when the fade has ended, not when it begins, and the rewards are applied before
            // Hidden tells others that the popup is gone.
            if (needToApplyRewards)
                RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, false);
            Hidden.Raise();
        })
        .Play();
}

void WelcomePopup::EnterRoom() {
    // May be null; the popup then still hides and the music still starts.
    RoomPort* room = RoomPort::Current();
    if (room) {
        room->ConfigureIterationButtons();
        room->StartTutorial();
        ActionBus::OnAction("welcomeDialogClosed"_action);
        room->SetRoomEntered(true);
    }
    Hide();
    ui::SoundManager::Instance().PlayMetaMusic();
    ui::SoundManager::Instance().PlaySound("Screen unlock"_sound);
    // Comes after Hide and after SetRoomEntered, unlike StartTutorial above.
    if (room) room->CheckTutorials();
    SeasonPort::Current().RestoreProgress();
}

void WelcomePopup::DownloadDependencies() {
    StartPort* start = StartPort::Current();
    // All three are needed: a valid token with an empty download address still leads to a login.
    const bool isLoggedIn = GameSettings::HasAccessToken() && !GameSettings::AccessTokenIsExpired() &&
                            !GameSettings::AdressablesDownloadUrl.empty();
    if (isLoggedIn || !start) return RoomEntrance::DownloadDependencies();
    OfferChoice(false);
    // The login may answer after the popup has gone, so the callbacks test this reference instead
    // of using `this`.
    const platform::Ref popup(*this);
    start->LogIn(
        [popup] {
            // Names the base class on purpose: a plain call would come back to the override here
            // and check the login again.
            if (popup) popup->RoomEntrance::DownloadDependencies();
        },
        [popup] {
            if (popup) popup->TellFailure();
        });
}

}  // namespace meta
