/*
 * Runs the sun slider and the download card for the window that derives from it. Dragging changes
 * veil, light and note; letting go at the end leads through OnContinueClicked to EnterRoom, and
 * earlier the sun rolls back. ShowDownloadHandler puts the card in place of the slider and answers
 * with a request, which DownloadCor fulfils or OnReturnToRoomClicked fails. The deriving window
 * supplies EnterRoom and Close.
 */
#include "meta/windows/entrance/room_entrance.h"

#include <fmt/core.h>

#include <utility>

#include "game/profile/room_progress.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/services/content.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

constexpr float DarkestVeil = 0.2F;
constexpr double BackTime = 0.2;  // seconds

}  // namespace

void RoomEntrance::HearSlider() {
    onMoved = btnSlider->Moved.Subscribe([this](double value) {
        // The player has taken the sun again, so the roll back must not pull against the finger.
        wayBack.Kill();
        Chime(value);
        OnSliderValueChanged(value);
    });
    onLetGo = btnSlider->LetGo.Subscribe([this](double value) {
        platform::LogInfo("End Drag");
        platform::LogInfo("Pointer Up");
        SliderDragOnEndDrag(value);
    });
}

void RoomEntrance::Reset() {
    canClick = needToApplyRewards = true;
    isCard = false;
    way->SetActive(true);
    downloadParent->SetActive(false);
    btnSlider->SetValue(0);
    OnSliderValueChanged(0);
}

void RoomEntrance::ShowCard(platform::Object& card) {
    isCard = true;
    way->SetActive(false);
    // Comes before the card is switched on, since the card may be this very one.
    downloadParent->SetActive(false);
    card.SetActive(true);
}

void RoomEntrance::HideRoomButtons() {
    Object* room = UIManager::Instance().UIRoomParent();
    // Without a room roomButtons stays empty, and the methods that bring the buttons back do
    // nothing.
    if (!room) return;
    auto* known = room->Find<stage::Group>();
    roomButtons = known ? *known : room->Add<stage::Group>();
    roomButtons->SetColor({1, 1, 1, 0});
}

void RoomEntrance::FadeInRoomButtons() {
    if (roomButtons) platform::Fade(*roomButtons, 1).Over(FadeTime).Play();
}

void RoomEntrance::ShowRoomButtons() {
    if (roomButtons) roomButtons->SetColor({});
}

// ---- The way into the room

// The farther the sun, the higher its note.
void RoomEntrance::Chime(double value) {
    constexpr double Highest = 8;
    // Cuts the value into steps: 0 gives note 1, 0.5 gives 4 and 1 gives 8. A note sounds when the
    // step changes, not on each move.
    const int note = 1 + static_cast<int>(value * (Highest - 1));
    if (std::exchange(lastNote, note) != note)
        ui::SoundManager::Instance().PlaySound(platform::Numbered("element_select_{1..19}"_sound, note));
}

// The farther the sun, the lighter the room.
void RoomEntrance::OnSliderValueChanged(double value) {
    const auto part = static_cast<float>(value);
    // At 0.25 the veil has an alpha of 0.15 and the sunlight one of 0.25.
    blackBG->SetColor({0, 0, 0, DarkestVeil * (1 - part)});
    // Sunlight and sunlightPlace are parts of the same name, so one check serves both.
    if (!sunlight) return;
    sunlightPlace->anchor.x = value;
    stage::Color light = sunlight->GetColor();
    light.a = part;
    sunlight->SetColor(light);
}

void RoomEntrance::SliderDragOnEndDrag(double value) {
    if (!canClick) return;  // the finger was still on it when the window went
    if (value >= 1) return OnContinueClicked();
    const auto rollBack = [this](double now) {
        btnSlider->SetValue(now);
        OnSliderValueChanged(now);
    };
    wayBack = platform::Change(value, 0, rollBack).Over(BackTime).SetTarget(window).Play();
}

void RoomEntrance::OnContinueClicked() {
    if (!IsAtTheDoor()) return;
    // Cleared before EnterRoom, so a second call ends at the check above.
    canClick = false;
    EnterRoom();
}

// ---- What the room lacks

services::Request<> RoomEntrance::ShowDownloadHandler(const std::string& spriteName) {
    curSpriteName = spriteName;
    ShowCard(*downloadParent);
    // The answer must exist before the download starts, because the routine gives it at its end.
    downloaded.emplace();
    DownloadDependencies();
    return downloaded->Asked();
}

void RoomEntrance::DownloadDependencies() {
    OfferChoice(false);
    downloadDescText->SetKey("download_window_desc"_text);
    // The button for another try comes here too. It uses the same picture name and the same
    // answer, so whoever waits does not notice a failed try.
    window.Start(DownloadCor());
}

platform::Routine RoomEntrance::DownloadCor() {
    const services::Request<> download = services::Content::Here().Download(curSpriteName);
    while (!download.IsDone()) {
        TellDownload(download.Progress());
        co_await platform::NextStep();
    }
    if (!download.HasSucceeded()) {
        TellFailure();
        co_return;
    }
    downloadText->SetText("100%");
    const platform::Tween filling = platform::ChangeTo([this] { return downloadSlider->GetFill(); }, 1,
                                                       [this](double part) { downloadSlider->SetFill(part); });
    filling.Over(1).SetTarget(window).Play();
    // Lets the bar be seen full before the window closes.
    co_await filling;
    // WelcomeDialog reads this at the end of its fade and then leaves out the cached rewards.
    needToApplyRewards = false;
    // Close must not destroy the window at once, as the answer is still given from it afterwards.
    Close();
    downloaded->Give({});
}

void RoomEntrance::TellDownload(double part) {
    downloadSlider->SetFill(part);
    // Cuts off rather than rounds: 0.996 shows 99%.
    downloadText->SetText(fmt::format("{}%", static_cast<int>(part * 100)));
}

void RoomEntrance::TellFailure() {
    downloadDescText->SetKey("download_window_error"_text);
    OfferChoice(true);
}

void RoomEntrance::OfferChoice(bool isOffered) {
    // HasDownloadFailed goes by this button, so hiding it also takes back the failure.
    reDownloadBtn->SetActive(isOffered);
    changeRoomBtn->SetActive(isOffered);
}

void RoomEntrance::OnReturnToRoomClicked() {
    RoomPort* room = RoomPort::Current();
    // Without an earlier room this only opens the coming-soon popup.
    if (room && game::UserData::CurrentRoomIndex() <= 0) return room->ReturnToPrevRoom({});
    OfferChoice(false);
    // Whoever waits is told before the change of room begins.
    downloaded->Fail("the player has gone to another room");
    if (!room) return Close();
    // The window may be gone when the answer comes, so the reference is asked before this object
    // is touched.
    room->ReturnToPrevRoom([this, open = platform::Ref(window)] {
        if (open) Close();
    });
}

}  // namespace meta
