/*
 * Runs the chat window from opening to closing. ShowChat resets the flags, empties the rows and
 * opens the flow, then Tell puts in the history and lets the flow play what follows; the flow
 * calls back through ChatScreen when there is nothing left to play. HideAnim closes for good and
 * marks the rest of the dialog as shown, while OnBackClicked leaves without marking. The tween in
 * ending holds the one delayed step at a time, and isSwitchingRoom decides both the label of the
 * bottom button and whether closing leads to the next room.
 */
#include "meta/story/chat/dialog_window.h"

#include <fmt/core.h>

#include <utility>

#include "game/boot/analytics_calls.h"
#include "game/boot/game_events.h"
#include "game/boot/track_time_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/first_room_steps.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_port.h"
#include "meta/story/dialogs_manager.h"
#include "meta/story/stage_directions.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/pointer.h"
#include "platform/stage/texts.h"

namespace meta {

using game::DataManager;
using game::TrackTimeStateType;
namespace UserData = game::UserData;

namespace {

int PlayersRoom() { return UserData::CurrentRoomIndex(); }

}  // namespace

// ---- Opening and going on

void DialogWindow::ShowChat(int dialog, bool changeOffset) {
    // Reload comes through here too, with changeOffset false: everything is built again, but the
    // popup does not grow, the bars do not slide and the faces stay as they are.
    curDialog = dialog;
    isDialogSkipped = isSkipping = isSwitchingRoom = false;
    needToSkip = true;
    ending.Kill();
    UIManager::Instance().HideTooltip();
    UIManager::Instance().DespanwRoomMessages();
    PutRoomBehind(true);
    HearNarrator();
    crystalCounter->GetObject().SetActive(false);
    crystalCounter->SetCounter(UserData::CrystalsCount());

    // Read before Tell, since playing moves the story's position. SkipDialog needs the id at which
    // this opening began.
    const DialogsManager::Message next = DialogsManager::GetNextMessage();
    startMsgId = DialogsManager::GetCurrentMessageId();
    // With the player in room 3, a next message of room 4 turns the switch on and one of room 3
    // does not. Without a next message, IsLastRoom decides.
    if (next ? next->roomId > PlayersRoom() : DataManager::Instance().IsLastRoom(PlayersRoom()))
        EnableSwitchRoomFunctional();
    const RoomPort* room = RoomPort::Current();
    closeBtnRect->SetActive(room && !RoomHudPort::Current().IsRoomEvent() && !room->IsCloseButtonHiddenNext());

    ShowSpeaker(changeOffset);
    variantsPanel->HideAllObjects(true);
    rows.Open(*scrollerController);
    flow.Open(dialog);
    if (changeOffset) {
        // MoveBarsIn starts from where the bars are now, so a slide still running has to end
        // first, or its offset would be added to the new one.
        bars.Finish();
        BasePopup::BaseShowAnim();  // only its end is that of a growing popup
        views::LayOut();
    }
    Tell();
    // Asked after Tell, because the test looks at the last row and rows.Open has emptied the list.
    if (changeOffset && !IsTakenUpAgain()) MoveBarsIn();

    const int step = room ? room->GetTutorialStepId() : -1;
    if (step >= FirstRoomSteps::FirstWithoutClosing && step <= FirstRoomSteps::LastWithoutClosing) HideCloseButton();
    ActionBus::OnAction("chatOpened"_action);
    CountTimeFor(TrackTimeStateType::Dialogs);
}

// Finds the speaker by the dialog's title key. If the dialog or the speaker is unknown, title and
// faces are left untouched.
void DialogWindow::ShowSpeaker(bool changeOffset) {
    const game::DialogScriptableObject* info = DataManager::Instance().GetDialogInfoById(curDialog);
    const auto* speaker = info ? DataManager::Instance().GetDialogAuthorByName(info->titleLocalizedKey) : nullptr;
    if (!speaker) return;
    const std::string name =
        stage::Texts::Of(speaker->dialog_title_key.empty() ? speaker->authorNameKey : speaker->dialog_title_key);
    // The pattern is a translated text, known only when the game runs, hence fmt::runtime.
    titleLbl->SetText(fmt::format(fmt::runtime(stage::Texts::Of("dialog_popup_title"_text)), name));
    if (!changeOffset) return;
    characters->ResetToDefault();
    characters->Reset(*speaker, delayBeforeAnimation);
    for (const StageFace& face : FacesAt(DialogsManager::GetCurrentMessageId(), StageMoment::ChatBegins))
        characters->SetOwnMessageState(face.isOwn, face.emotion);
}

// Without a history the flow starts at once. Otherwise the old rows go in first, and the line for
// new messages only if a playable one follows; if none does, the end panel comes without delay.
void DialogWindow::Tell() {
    const std::vector<game::DBMessage> history = GetHistoryForDialog(curDialog);
    if (history.empty()) return flow.ShowNextMessage();
    rows.AddHistory(history);
    const bool goesOn = DialogsManager::ValidateMessage(DialogsManager::GetNextMessage(), curDialog);
    if (goesOn) rows.AddSystemMessage("new_msg_lbl"_text);
    scrollerController->JumpToEnd();
    if (goesOn)
        flow.ShowNextMessage();
    else
        ShowDialogEndedPanel(0);
}

bool DialogWindow::IsTakenUpAgain() const {
    return startMsgId == FirstQuestion || (rows.Last() && rows.Last()->id == LineBeforeFirstQuestion);
}

// Each bar is put outside by its height and moved back by the same amount, so it ends where it
// stood: the top one goes from y + 140 to y, the bottom one from y - 134 to y.
void DialogWindow::MoveBarsIn() {
    constexpr double Time = 0.7, TopHeight = 140, BottomHeight = 134;
    platform::Sequence coming;
    const auto bring = [&](Object& bar, double height) {
        bar.SetPosition(bar.Position() + Vector2{0, height});
        coming.Insert(delayBeforeAnimation,
                      platform::MoveBy(bar, {0, -height}).Over(Time).With(platform::Ease::OutCubic));
    };
    bring(*topPanelRect, TopHeight);
    bring(*bottomPanelRect, -BottomHeight);
    bars = coming.Play();
}

// His lines take the whole screen, and the chat goes on after them.
void DialogWindow::HearNarrator() {
    // Both handlers capture this window, so each way of closing ends the subscriptions. Otherwise
    // a later narrative would drive a chat that is gone.
    onNarrativeShown = NarrativeLines::OnShow.Subscribe([this] { platform::Fade(*bodyGroup, 0).Over(0).Play(); });
    onNarrativeHidden = NarrativeLines::OnHide.Subscribe([this] {
        bodyGroup->SetColor({});
        flow.ShowNextMessage();
    });
}

void DialogWindow::Update() {
    if (stage::Pointer::WentDown()) flow.Hurry();
}

// ---- Its buttons

void DialogWindow::ShowCloseButton() {
    if (!RoomHudPort::Current().IsRoomEvent()) closeBtnRect->SetActive(true);
}

void DialogWindow::HideCloseButton() {
    closeBtnRect->SetActive(false);
    ActionBus::OnAction("hideDialogCloseBtn"_action);
}

void DialogWindow::ShowNewRoomButton() {
    variantsPanel->ShowCloseBtn(true, "dialog_new_room_btn"_text);
    EnableSwitchRoomFunctional();
}

void DialogWindow::EnableSwitchRoomFunctional() {
    // ShowChat clears this flag, so it must be set after that reset. OnBottomCloseClicked uses it
    // up.
    isSwitchingRoom = true;
    ActionBus::OnAction("roomSwitchEnabled"_action);
}

// ---- The end

void DialogWindow::ShowDialogEndedPanel(double interval) {
    // The label is chosen when the delay is over, so a room switch enabled in the meantime still
    // counts. A new call takes the place of the delay held here.
    ending = platform::After(interval, [this] {
        ShowCloseButton();
        variantsPanel->ShowBottomMessage(isSwitchingRoom ? "dialog_new_room_btn"_text : "dialog_end_btn"_text, true,
                                         false);
    });
}

void DialogWindow::ShowEndDialogPanel() {
    // Unlike ShowDialogEndedPanel, this leaves the close button as it is.
    ending = platform::After(1, [this] {
        variantsPanel->ShowBottomMessage(isSwitchingRoom ? "dialog_new_room_btn"_text : "dialog_end_btn"_text, true,
                                         false);
    });
}

// ---- Skipping and closing

void DialogWindow::SkipDialog() {
    // Runs once per opening, as only ShowChat clears isSkipping. It is reached from the skip
    // button and also from HideAnim.
    if (std::exchange(isSkipping, true)) return;
    isDialogSkipped = true;
    const bool isLeaving = MarkRestAsShown(curDialog, startMsgId, flow.Answers());
    // HideAnim clears needToSkip before it calls, so the work ends here with the marking and does
    // not close a second time.
    if (!std::exchange(needToSkip, false)) return;  // it is closing already
    if (isLeaving) {
        EnableSwitchRoomFunctional();
        if (PlayersRoom() != 0) return OnBottomCloseClicked();
        if (RoomPort* room = RoomPort::Current()) room->OnFirstRoomSkipped();
    } else {
        const RoomPort* room = RoomPort::Current();
        // Only the last talk of the tutorial in room 0 stays open; elsewhere skipping closes the
        // window.
        if (PlayersRoom() != 0 || !room || room->GetTutorialStepId() != FirstRoomSteps::LastTalk) return HideAnim();
    }
    flow.KillWriting();
    // Reload shows the lines just marked as history. It also kills ending, so the end panel can be
    // asked for only after it.
    ending = platform::After(0.6, [this] {
        Reload();
        HideCloseButton();
        ShowDialogEndedPanel(0);
    });
}

void DialogWindow::OnBottomCloseClicked() {
    if (IsClosing()) return;
    if (std::exchange(isSwitchingRoom, false))
        HideAnim(GoToNextRoom);
    else
        HideAnim();
    UserData::InsertNewMessage(curDialog);
}

void DialogWindow::HideAnim(Callback onComplete) {
    if (IsClosing()) return;
    // TidyUp waits for Close to call it, while the flow and the delayed panel are stopped at once,
    // before the rest is marked as shown.
    Close([this, onComplete = std::move(onComplete)] { TidyUp(onComplete); });
    flow.Stop();
    ending.Kill();
    if (std::exchange(needToSkip, false)) SkipDialog();
    onNarrativeShown.End();
    onNarrativeHidden.End();
}

void DialogWindow::TidyUp(const Callback& onComplete) {
    PutRoomBehind(false);
    CountTimeFor(TrackTimeStateType::Meta);
    UIManager::CreateDialogsWindow.Call("Reload");
    // Stop keeps this answer; only opening the flow clears it. A chat that played nothing new
    // sends no analytics and no answers.
    if (flow.HasShownAny()) {
        const std::string dialog = UserData::PlayersRoom().Text();
        UserData::SendEventDialogFinished(dialog, isDialogSkipped);
        UserData::AnalyticsGained(game::AnalyticsCall::OnDialogFinished,
                                  {game::sections::DialogInfo(dialog, isDialogSkipped)});
        DialogsManager::SendCachedDialogAnswers();
    }
    if (onComplete) onComplete();
    TidyUpAfterStory();
}

// It only steps aside: what was not read yet comes again.
void DialogWindow::OnBackClicked() {
    // Neither SkipDialog nor TidyUp is called here, so the unread rest is not marked and no
    // finished dialog is reported.
    if (IsClosing()) return;
    Close([] {
        PutRoomBehind(false);
        if (RoomPort* room = RoomPort::Current()) room->ShowIterationButtons();
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::DialogPopup, true);
    });
    flow.Stop();
    ending.Kill();
    onNarrativeShown.End();
    onNarrativeHidden.End();
    ActionBus::OnAction("onDialogClosed"_action);
}

void DialogWindow::Disabled() {
    flow.Stop();
    rows.Close();
    ending.Kill();
    onNarrativeShown.End();
    onNarrativeHidden.End();
}

}  // namespace meta
