/*
 * Leads the welcome window from its start to its fade. Started listens to the slider and sets up
 * the door unless a card is already up, and Update puts the update card there when the game is too
 * old. RoomEntrance calls EnterRoom once the sun is across; that tells the room and the other
 * ports and starts Close. Close fades the window, applies the cached rewards unless
 * needToApplyRewards was cleared, and destroys it.
 */
#include "meta/windows/entrance/welcome_dialog.h"

#include "game/boot/track_time_manager.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/ports/start_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/scenes.h"
#include "platform/stage/links.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

using game::GameSettings;
namespace UserData = game::UserData;

bool MustUpdate() {
    const StartPort* start = StartPort::Current();
    return start && start->NeedToUpdateGame();
}

// Without a loaded profile the policy counts as accepted; with one, a date of -1 means it is not.
bool HasAcceptedPolicy() { return !game::LoadedProfile() || UserData::PolicyAcceptDate() != -1; }

}  // namespace

void WelcomeDialog::Started() {
    HearSlider();
    // A download or a fault may have put up its card before this runs; then the room's buttons are
    // not hidden.
    if (!isCard) SetUp();
}

void WelcomeDialog::SetUp() {
    HideRoomButtons();
    if (policyAcceptObj) policyAcceptObj->SetActive(!HasAcceptedPolicy());
    // Checks at once, so that an update already known to be needed does not wait for the next
    // frame.
    Update();
}

// That the game is too old may become known at any moment. What it fails to download may no longer be there for it.
void WelcomeDialog::Update() {
    // A download that still runs is not interrupted; the update card waits until it has failed.
    if (blockGameHolder && (IsAtTheDoor() || HasDownloadFailed()) && MustUpdate()) ShowCard(*blockGameHolder);
}

void WelcomeDialog::EnterRoom() {
    // Set before the ports are called, so that what they set off can already ask IsLeaving.
    leaving = *this;
    // Drawing the sun across counts as consent where the window has the policy part.
    if (policyAcceptObj && !HasAcceptedPolicy()) AcceptPolicy();
    RoomPort* room = RoomPort::Current();
    if (room) {
        room->ConfigureIterationButtons();
        room->ShowIterationButtons();
        room->CheckRoomZoom();
        room->StartTutorial();
        ActionBus::OnAction("welcomeDialogClosed"_action);
        room->SetRoomEntered(true);
    }
    FadeInRoomButtons();
    Close();
    ui::SoundManager::Instance().PlayMetaMusic();
    ui::SoundManager::Instance().PlaySound("Screen unlock"_sound);
    // Comes after Close has begun, when the window no longer takes the touches.
    if (room) room->CheckTutorials();
    if (auto* time = game::TrackTimeManager::Instance()) time->ChangeState(game::TrackTimeStateType::Meta);
    SeasonPort::Current().RestoreProgress();
    if (room) room->OnRoomEntered();
}

void WelcomeDialog::AcceptPolicy() {
    // Lives to the end of the method, so all the changes below fall under one pause.
    const game::SavePause together;
    UserData::PolicyAcceptDate = GameSettings::Timestamp();
    UserData::PolicyAcceptBuildVersion = GameSettings::GameVersion().Text();
    UserData::IncSessionsCount();
    UserData::SendLevelStartEvent(game::M3LevelKind::Main, -99, 0);
}

void WelcomeDialog::DownloadDependencies() {
    // Also set on another try, since the button reaches this override.
    IsDownloadShowed = true;
    RoomEntrance::DownloadDependencies();
}

void WelcomeDialog::Close() {
    group->SetTakesTouch(false);  // from now on what lies behind gets the touches
    platform::Fade(*group, 0)
        .Over(FadeTime)
        .OnStep([this] { GetObject().SetPlaceAmongSiblings(Object::Last); })  // in front of what opens meanwhile
        .OnComplete([this] {
            // Read when the fade is over, not when Close is called.
            if (needToApplyRewards)
                RewardsPort::Current().ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, true);
            // Leads to Destroyed, which shows the room's buttons even if nobody has faded them in.
            GetObject().Destroy();
        })
        .Play();
}

// ---- Updates and faults

void WelcomeDialog::OnUpdateClicked() {
    // This is the address scheme of Android's store app, which opens the page of the package.
    stage::Links::Open("market://details?id=" + GameSettings::SharedManager().launch.packageId);
}

// It comes at any moment. Until it can be read, a finger still means what lies behind it.
void WelcomeDialog::ShowError(const std::string& error, const std::string& debugInfo) {
    ShowCard(*errorHolder);
    errorText->SetText(error);
    debugInfoText->SetText(debugInfo);
    group->SetTakesTouch(false);
    // The window may be fully visible already, so it is made clear before it fades in.
    group->SetColor({1, 1, 1, 0});
    platform::Fade(*group, 1).Over(FadeTime).OnComplete([this] { group->SetTakesTouch(true); }).Play();
}

void WelcomeDialog::OnRestartFromErrorClicked() { platform::Scenes::Load("StartupScene"); }

void WelcomeDialog::OnGoOnFromErrorClicked() {
    // EnterRoom is skipped on this way out: the room is not told that the player is in, and no
    // cached rewards are applied.
    needToApplyRewards = false;
    Close();
}

}  // namespace meta
