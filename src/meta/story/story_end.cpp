/*
 * Does the shared work around the story's windows: it hides the room behind them, numbers answers
 * for analytics, marks unread messages as shown and brings the player onward after closing. Room
 * and choice count are read from the user data at each call, so the functions act on the room the
 * player is in at that moment. AnswerCount carries the question number from one message to the
 * next, so Ask has to come before Answer.
 */
#include "meta/story/story_end.h"

#include <fmt/core.h>

#include "game/boot/track_time_manager.h"
#include "game/databases/db_manager.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/ports/season_port.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

int PlayersRoom() { return UserData::CurrentRoomIndex(); }
int PlayersChoices() { return UserData::GetIterationCountForRoom(PlayersRoom()); }

}  // namespace

void PutRoomBehind(bool isBehind) {
    UIManager::Instance().SetUIVisibility(!isBehind);
    // There may be no room at the time; the interface is switched all the same.
    if (RoomPort* room = RoomPort::Current()) room->SetMetaBlurState(isBehind);
}

void CountTimeFor(game::TrackTimeStateType screen) {
    if (auto* times = game::TrackTimeManager::Instance()) times->ChangeState(screen);
}

void AnswerCount::Answer(const game::DBMessage& question, int number) const {
    if (!question.hasAnswers) return;
    // The key is made of room, choices and question number: the second question in room 3 after
    // one choice is "3_1_2".
    UserData::AddDialogAnswer(fmt::format("{}_{}_{}", PlayersRoom(), PlayersChoices(), questions), number, question.id,
                              PlayersRoom() < 0);
}

void AnswerCount::Skip(const game::DBMessage& question) {
    constexpr int Skipped = 10;
    // Counted first, so that the skipped question gets its own number and not that of the one
    // before.
    Ask(question);
    Answer(question, Skipped);
}

bool MarkRestAsShown(int dialog, int fromMessage, AnswerCount& answers) {
    // Lives until the function returns, so it spans all the changes made below.
    const game::SavePause together;
    const int choices = PlayersChoices();
    const DialogsManager::Message next = DialogsManager::GetNextMessageFromDialog(dialog, choices, fromMessage);
    for (const game::DBMessage& message :
         game::DBManager::Instance().dialogsDB->GetAllMessagesForDialog(dialog, PlayersRoom(), choices)) {
        // Asked before the last message id moves on, so that it tells how things stood until now.
        // Messages that were shown already aren't counted as skipped.
        const bool isNew = !DialogsManager::IsShown(message);
        UserData::UpdateLastMessageIdForDialog(dialog, message.id);
        ActionBus::OnAction("messageReceived"_action, {message.id});
        if (isNew) answers.Skip(message);
    }
    // With no message left, -1 is stored as the next id.
    DialogsManager::SetNextMessageId(next ? next->id : -1);
    UserData::InsertNewMessage(dialog);
    return !next || next->roomId != PlayersRoom();
}

void GoToNextRoom() {
    ActionBus::OnAction("roomChanged"_action);
    // Room 0 leads nowhere from here, and another room has to have its picture in the feed before
    // the next one is offered.
    if (PlayersRoom() == 0 || !UserData::IsInstagramPostExist(PlayersRoom())) return;
    if (game::DataManager::Instance().IsLastRoom(PlayersRoom()))
        UIManager::CreateComingSoonPopup();
    else
        UIManager::CreateSelectRoomWindow(-1, true);
}

void TidyUpAfterStory() {
    const int room = PlayersRoom(), choices = PlayersChoices();
    // Decided once at the start: the queue above the popup and the popup itself must go by the
    // same answer, whatever the steps between them change.
    const bool isDeliveryDue = !UserData::IsRestoreDeliveryTutorialCompleted() && UserData::IsDeliveryTutorialTime();
    // When the delivery is due, no window that has waited comes before its popup.
    WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::DialogPopup, !isDeliveryDue);
    RoomPort* port = RoomPort::Current();
    // Room 0 is left out of the report on choices, but its buttons are still shown below.
    if (port && room != 0) port->OnIterationMaked(choices);
    DialogsManager::Instance().CheckNextMessageId();
    if (port) port->ShowIterationButtons();
    ActionBus::OnAction("onDialogClosed"_action);
    SeasonPort::Current().OnDialogClosed();

    if (!isDeliveryDue) return;
    // Set before the popup is made, so a later closing of the story doesn't bring it again.
    UserData::IsRestoreDeliveryTutorialCompleted = true;
    UIManager::CreateDeliveryPopup();
}

}  // namespace meta
