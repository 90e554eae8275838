/*
 * Covers the room with one window that shows either the slider into it or a card in the slider's
 * place. Drawing the slider to its end runs OnContinueClicked(), which enters the room and starts
 * the fade. A download runs as a routine and answers its waiter through the reply made in
 * ShowDownloadHandler(). Both ways close through Hide(), which destroys the window once it has
 * faded.
 */
#include "meta/windows/welcome_dialog.h"

#include <fmt/core.h>

#include <utility>

#include "game/boot/track_time_manager.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/ports/seasonal_event_port.h"
#include "meta/ports/start_port.h"
#include "meta/sounds/sound_manager.h"
#include "platform/asked_names.h"
#include "platform/scenes.h"
#include "platform/services/content.h"
#include "platform/stage/links.h"

namespace meta {
namespace {

using game::GameSettings;
namespace UserData = game::UserData;

constexpr double DarkestVeil = 0.2;
constexpr double BackTime = 0.2;  // seconds

void Switch(const Part<>& part, bool isOn) {
    if (part) part->SetActive(isOn);
}

bool MustUpdate() {
    const StartPort* start = StartPort::Current();
    return start && start->NeedToUpdateGame();
}

// Without a loaded profile this answers true, so the policy part stays hidden; with one, a date of
// -1 means not yet accepted.
bool HasAcceptedPolicy() { return !game::LoadedProfile() || UserData::PolicyAcceptDate() != -1; }

void EnterRoom(RoomPort& room) {
    room.ConfigureIterationButtons();
    room.ShowIterationButtons();
    room.CheckRoomZoom();
    room.StartTutorial();
    ActionBus::OnAction("welcomeDialogClosed");
    room.SetRoomEntered(true);
}

}  // namespace

void WelcomeDialog::Started() {
    onMoved = btnSlider->Moved.Subscribe([this](double value) { OnSliderValueChanged(value); });
    onLetGo = btnSlider->LetGo.Subscribe([this](double value) { SliderDragOnEndDrag(value); });
    // A card may have been shown before this runs, and SetUp() would switch the policy part on
    // again over it.
    if (!isCard) SetUp();
}

void WelcomeDialog::SetUp() {
    Switch(policyAcceptObj, !HasAcceptedPolicy());
    if (blockGameHolder && MustUpdate()) ShowCard(blockGameHolder);
}

void WelcomeDialog::ShowCard(const Part<>& card) {
    isCard = true;
    // The card may itself be one of these, as blockGameHolder is, so it is switched on only after
    // them.
    for (const Part<>* other : {&title, &policyAcceptObj, &blockGameHolder}) Switch(*other, false);
    btnSlider->GetObject().SetActive(false);
    card->SetActive(true);
}

// ---- The way into the room

void WelcomeDialog::OnSliderValueChanged(double value) {
    wayBack.Kill();
    // The veil thins as the slider moves: 0.2 at the start, 0.1 half way, 0 at the end.
    blackBG->SetColor({0, 0, 0, static_cast<float>(DarkestVeil * (1 - value))});
}

void WelcomeDialog::SliderDragOnEndDrag(double value) {
    if (value >= 1) return OnContinueClicked();
    // Let go at 0.6, the slider runs back to 0 while the veil darkens from 0.08 to 0.2 in the same
    // time.
    wayBack = platform::Change(value, 0, [this](double now) { btnSlider->SetValue(now); }).Over(BackTime).Play();
    platform::Fade(*blackBG, DarkestVeil).Over(BackTime).Play();
}

void WelcomeDialog::OnContinueClicked() {
    // Cleared before anything else, so a second call can't enter the room again or count another
    // session.
    if (!std::exchange(canClick, false)) return;
    if (policyAcceptObj && !HasAcceptedPolicy()) AcceptPolicy();
    RoomPort* room = RoomPort::Current();
    if (room) EnterRoom(*room);
    Hide();
    SoundManager::Instance().PlayMetaMusic();
    SoundManager::Instance().PlaySound("Screen unlock"_sound);
    if (room) room->CheckTutorials();
    if (auto* time = game::TrackTimeManager::Instance()) time->ChangeState(game::TrackTimeStateType::Meta);
    SeasonalEventPort::Current().RestoreProgress();
    if (room) room->OnRoomEntered();
}

void WelcomeDialog::AcceptPolicy() {
    // Lives until the function returns, so all the changes below fall within the one pause.
    const game::SavePause together;
    UserData::PolicyAcceptDate = GameSettings::Timestamp();
    UserData::PolicyAcceptBuildVersion = GameSettings::GameVersion().Text();
    UserData::IncSessionsCount();
    UserData::SendLevelStartEvent(game::M3LevelKind::Main, -99, 0);
}

void WelcomeDialog::Hide() {
    platform::Fade(*group, 0)
        .Over(0.5)
        .OnComplete([this] {
            // The flag is read when the fade is over, not when Hide() is called, and the rewards
            // come before the window is destroyed.
            if (RoomPort* room = RoomPort::Current(); room && needToApplyRewards) room->ApplyCachedRewards();
            GetObject().Destroy();
        })
        .Play();
}

// ---- What the room lacks

services::Request<> WelcomeDialog::ShowDownloadHandler(const std::string& spriteName) {
    curSpriteName = spriteName;
    ShowCard(downloadParent);
    // The reply must exist before the download starts, since DownloadCor() answers through it.
    downloaded.emplace();
    DownloadDependencies();
    return downloaded->Asked();
}

void WelcomeDialog::DownloadDependencies() {
    IsDownloadShowed = true;
    reDownloadBtn->SetActive(false);
    changeRoomBtn->SetActive(false);
    downloadDescText->SetKey("download_window_desc"_text);
    Start(DownloadCor());
}

platform::Routine WelcomeDialog::DownloadCor() {
    const services::Request<> download = services::Content::Here().Download(curSpriteName);
    while (!download.IsDone()) {
        TellDownload(download.Progress());
        co_await platform::NextStep();
    }
    if (!download.HasSucceeded()) {
        // A failed attempt leaves the reply open: the waiter hears nothing until another attempt
        // succeeds or OnReturnToRoomClicked() fails it.
        downloadDescText->SetKey("download_window_error"_text);
        reDownloadBtn->SetActive(true);
        changeRoomBtn->SetActive(true);
        co_return;
    }
    downloadText->SetText("100%");
    const platform::Tween filling = platform::ChangeTo([this] { return downloadSlider->GetFill(); }, 1,
                                                       [this](double part) { downloadSlider->SetFill(part); });
    filling.Over(1).Play();
    co_await filling;
    needToApplyRewards = false;
    Hide();
    // The waiter goes on while the window is still fading, but not before the bar has taken its
    // second to fill.
    downloaded->Give({});
}

void WelcomeDialog::TellDownload(double part) {
    downloadSlider->SetFill(part);
    // The cast cuts the fraction off, so 0.996 still shows 99%.
    downloadText->SetText(fmt::format("{}%", static_cast<int>(part * 100)));
}

void WelcomeDialog::OnReturnToRoomClicked() {
    // Both buttons go first, so that no new download starts once the reply has failed.
    changeRoomBtn->SetActive(false);
    reDownloadBtn->SetActive(false);
    downloaded->Fail("the player has gone to another room");
    RoomPort* room = RoomPort::Current();
    if (!room) return Hide();
    // The window may be gone by the time the room calls back, so the lambda holds a Ref and checks
    // it.
    room->ReturnToPrevRoom([window = platform::Ref(*this)] {
        if (window) window->Hide();
    });
}

// ---- What keeps the player out

void WelcomeDialog::OnUpdateClicked() {
    stage::Links::Open("market://details?id=" + GameSettings::SharedManager().launch.packageId);
}

void WelcomeDialog::ShowError(const std::string& error, const std::string& debugInfo) {
    ShowCard(errorHolder);
    errorText->SetText(error);
    debugInfoText->SetText(debugInfo);
}

void WelcomeDialog::OnRestartFromErrorClicked() { platform::Scenes::Load("StartupScene"); }

}  // namespace meta
