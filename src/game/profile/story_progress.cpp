/*
 * Keeps the story's traces in the profile: the messages shown in each dialog, the variants
 * selected and the answers given. Shown messages serve as the guard against repeats, so removing
 * their ids lets them be recorded again. Some changes are left for the next save, and the
 * functions for answers by dialog id do nothing before the profile is loaded.
 */
#include "game/profile/story_progress.h"

#include <algorithm>

namespace game {
namespace {

// Stands among the message ids of a dialog to mark that it was closed.
constexpr int closedMark = -100;

const DialogProgressModel* Find(int dialogId) {
    return FindRecord(Profile().dialogs.dialogs, &DialogProgressModel::dialogId, dialogId);
}

}  // namespace

void UserData::UpdateLastMessageIdForDialog(int dialogId, int messageId) {
    // A repeated message changes nothing, so the dialog's last message doesn't move back to an
    // earlier one.
    if (IsMessageAlreadyShowed(dialogId, messageId)) return;
    DialogProgressModel& dialog =
        EnsureRecord(ChangeProfile().dialogs.dialogs, &DialogProgressModel::dialogId, dialogId);
    dialog.lastDialogMessageId = messageId;
    dialog.sendedMessages.push_back(messageId);
}

int UserData::GetLastMessageIdForDialog(int dialogId) {
    const DialogProgressModel* dialog = Find(dialogId);
    return dialog ? dialog->lastDialogMessageId : -1;
}

bool UserData::IsMessageAlreadyShowed(int dialogId, int messageId) {
    const DialogProgressModel* dialog = Find(dialogId);
    return dialog && std::ranges::count(dialog->sendedMessages, messageId) > 0;
}

void UserData::InsertNewMessage(int dialogId) {
    DialogProgressModel* dialog = FindRecord(ChangeProfile().dialogs.dialogs, &DialogProgressModel::dialogId, dialogId);
    if (!dialog) return;
    // Erasing first keeps a single mark, at the end: 5, -100, 6 becomes 5, 6, -100.
    std::erase(dialog->sendedMessages, closedMark);
    dialog->sendedMessages.push_back(closedMark);
}

// Goes by id across all dialogs: from 10 on, a list of 8, 10, 12 becomes 8. The last message id of
// each dialog stays as it is.
void UserData::RemoveAlreadyShowedMessages(int startMessageId) {
    for (DialogProgressModel& dialog : ChangeProfile().dialogs.dialogs)
        std::erase_if(dialog.sendedMessages, [=](int id) { return id >= startMessageId; });
}

void UserData::RemoveAllDataForDialog(int dialogId) {
    // Without this check, an unknown dialog would still cause a save.
    if (!Find(dialogId)) return;
    ChangeProfile().dialogs.dialogs.remove_if(
        [=](const DialogProgressModel& dialog) { return dialog.dialogId == dialogId; });
}

void UserData::InsertSelectedMessage(int messageId, int variant) {
    ChangeProfile().dialogs.selectedVariants.push_back({messageId, variant});
}

int UserData::GetSelectedMessageForIndex(int messageId) {
    const DialogSelectedMessage* chosen =
        FindRecord(Profile().dialogs.selectedVariants, &DialogSelectedMessage::messageId, messageId);
    return chosen ? chosen->selectedVariant : -1;
}

void UserData::AddDialogAnswer(const std::string& dialogId, int answerId, int messageId, bool addMessageById) {
    if (!LoadedProfile()) return;
    // An answer kept by message replaces the earlier one, while the one kept by dialogId below
    // stays as first given. If that one exists already, nothing here asks for a save.
    if (addMessageById) ChangeProfileWithoutSaving().dialogs.dialogAnswersById.Ensure(messageId) = answerId;
    if (!Profile().dialogs.dialogAnswers.Has(dialogId))
        ChangeProfile().dialogs.dialogAnswers.Ensure(dialogId) = answerId;
}

int UserData::GetDialogAnswerByMessageId(int messageId) {
    return Profile().dialogs.dialogAnswersById.Get(messageId, -1);
}

const platform::OrderedMap<std::string, int>* UserData::GetDialogAnswers() {
    return LoadedProfile() ? &Profile().dialogs.dialogAnswers : nullptr;
}

void UserData::RemoveDialogAnswer(const std::string& dialogId) {
    // The load is checked first because GetDialogAnswers() gives null before it.
    if (LoadedProfile() && GetDialogAnswers()->Has(dialogId)) ChangeProfile().dialogs.dialogAnswers.Remove(dialogId);
}

void UserData::ClearDialogAnswers() {
    if (LoadedProfile()) ChangeProfileWithoutSaving().dialogs.dialogAnswers.clear();
}

void UserData::RemoveAllAnswersByMessageIds() { ChangeProfile().dialogs.dialogAnswersById.clear(); }

}  // namespace game
